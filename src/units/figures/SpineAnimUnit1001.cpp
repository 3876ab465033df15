#include "units/figures/SpineAnimUnit1001.h"

#include "battle/camera/CameraShake.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "units/records/InfoSkillUnitData.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"

REGISTER_COMPONENT(SpineAnimUnit1001)
REGISTER_COMPONENT(SpineAnimUnit1001Basic)
REGISTER_COMPONENT(SpineAnimUnit1001_2)

namespace {
constexpr int kGunTrack = 1, kRageLink = 1;
constexpr engine::Vec3 kAimAboveFeet{0, 0.65f}, kPlaceOfDamage{1.26f, 1.14f};
constexpr float kRageSeconds = 5, kBetweenRageHits = 0.5f, kRageShake = 0.07f;
constexpr float kBetweenExplosions = 0.3f, kReachOfExplosions = 2.5f;

void ShowPartOfTruck(engine::Object* part, bool shown) {
    if (part) part->SetActive(shown);
}

void ExplodeOnTruck(engine::Vec3 place) {
    MainGamePlay::Instance->controlPoolsGP->CreateExplosionVehicle(place);
    MainGamePlay::Instance->cameraShake->ShakeCameraNormal();
}
}  // namespace

void SpineAnimUnit1001::SetupInfo() {
    SpineUnit::SetupInfo();
    ShowFan(false);
    ShowPartOfTruck(smoke1, false);
    ShowPartOfTruck(smoke2, false);
}

void SpineAnimUnit1001::ResetPool() {
    SpineUnit::ResetPool();
    EndRage();
    eCd.Stop();
    stateHit = 0;
    ShowPartOfTruck(smoke1, false);
    ShowPartOfTruck(smoke2, false);
    targetLock = nullptr;
    Player().Clear(kGunTrack);
}

void SpineAnimUnit1001::UpdateMe(float deltaTime) {
    if (targetLock && !targetLock->ActiveInHierarchy()) targetLock = nullptr;
    if (targetLock && objTarget) objTarget->SetPosition(targetLock->Position() + kAimAboveFeet);
    SpineUnit::UpdateMe(deltaTime);
}

void SpineAnimUnit1001::IdleActive() {
    if (!isActiveSkill) SpineUnit::IdleActive();
}

void SpineAnimUnit1001::ResetGun() {
    Player().SetAttachment("Gun", "1/Gun");
    Player().SetAttachment("gun/cartridge", "gun/cartridge4");
}

void SpineAnimUnit1001::AttackUnit(int idAttack, bool isOutDataMy, bool isUseSkillOnAttack,
                                   engine::Object* target) {
    SpineUnit::AttackUnit(idAttack, isOutDataMy, isUseSkillOnAttack, target);
    if (idAttack != 0) return LogUnknown("attack", idAttack);
    Fire(target);
}

void SpineAnimUnit1001::Fire(engine::Object* target) {
    targetLock = target;
    Player().Queue(kGunTrack, attackRange1, false);
}

void SpineAnimUnit1001::SkillkUnit(const InfoSkillUnitData& infoSkill, BaseUnit* unit) {
    SpineUnit::SkillkUnit(infoSkill, unit);
    if (infoSkill.indexAnimLink != kRageLink) return LogUnknown("attack", infoSkill.indexAnimLink);
    // The last shot would hold the gun still.
    Player().Clear(kGunTrack);
    StartRage();
}

void SpineAnimUnit1001::StartRage() { Player().Set(0, attackRage, false); }

void SpineAnimUnit1001::EndRage() {
    isActiveSkill = false;
    ShowFan(false);
}

void SpineAnimUnit1001::ShowFan(bool on) {
    MainGamePlay::Instance->ActiveFanSkill(on);
    ShowPartOfTruck(effectSkill, on);
    ShowPartOfTruck(effectSkill2, on);
}

void SpineAnimUnit1001::ShowHit() { Flinch(isActiveSkill ? attackRage : idle); }

// One hit brings it at most one stage further.
void SpineAnimUnit1001::HitUnit(float tileHp) {
    ShowHit();
    if (!(stateHit == 0 && tileHp < 1) && !(stateHit == 1 && tileHp < 0.5f)) return;
    ++stateHit;
    ShowPartOfTruck(stateHit == 1 ? smoke1 : smoke2, true);
    if (!nameSkin.empty()) SetSkin(nameSkin + "DMG_" + std::to_string(stateHit));
    ExplodeOnTruck(GetObject()->Position() + kPlaceOfDamage);
}

void SpineAnimUnit1001::DieActive(float) {
    EndRage();
    MainGamePlay::Instance->isDieVehicleAlly = true;
    Player().Clear(kGunTrack);
    Player().Set(0, die, true);
    eCd.StartLoop(kBetweenExplosions, kBetweenExplosions, {this, &SpineAnimUnit1001::ExplosionDie});
}

void SpineAnimUnit1001::ExplosionDie() {
    // Whatever still blazes when the player is told of his defeat hangs there frozen.
    if (skeletonAnimation->opacity < 1) return eCd.Stop();
    float x = engine::LooksRandom::Range(-kReachOfExplosions, kReachOfExplosions);
    float y = engine::LooksRandom::Range(0.f, kReachOfExplosions);
    ExplodeOnTruck(GetObject()->Position() + engine::Vec3{x, y});
    if (IsLoud()) MainGamePlay::Instance->SoundExplosionVehicle();
}

void SpineAnimUnit1001Basic::StartRage() {
    Player().Set(0, attackRage, true);
    isActiveSkill = true;
    eCtSkillActive.Start(kRageSeconds, {this, &SpineAnimUnit1001Basic::CompActiveSkill});
    eCtSkill.StartLoop(kBetweenRageHits, kBetweenRageHits, {this, &SpineAnimUnit1001Basic::ActiveSkillRage});
    MainGamePlay::Instance->cameraShake->SetShakeCamera(kRageSeconds, kRageShake);
    ActiveSkillRage();
    ShowFan(true);
}

void SpineAnimUnit1001Basic::ActiveSkillRage() { actionUnit->ActiveSkill(0); }

void SpineAnimUnit1001Basic::CompActiveSkill() {
    EndRage();
    // Unless it has won and driven off meanwhile.
    if (!baseUnit->motitionData.isActiveMoveTo) IdleActive();
}

void SpineAnimUnit1001Basic::EndRage() {
    eCtSkill.Stop();
    eCtSkillActive.Stop();
    SpineAnimUnit1001::EndRage();
}

void SpineAnimUnit1001_2::SetupInfo() {
    SpineAnimUnit1001::SetupInfo();
    skeletonGun1->Player().keyEvent.Add({this, &SpineAnimUnit1001_2::CheckEvent});
}

void SpineAnimUnit1001_2::Fire(engine::Object*) {
    skeletonGun1->Player().Set(0, attackRange1, false).mix = 0;
    if (!attack_1_out.empty()) skeletonGun1->Player().Queue(0, attack_1_out, false, 1);
}

void SpineAnimUnit1001_2::StartRage() {
    if (isActiveSkill) return;
    isActiveSkill = true;
    Strike(attackRage, {this, &SpineAnimUnit1001_2::CompAnimation_skill});
}

void SpineAnimUnit1001_2::CompAnimation_skill() {
    isActiveSkill = false;
    IdleActive();
    EndAnimSkillActive();
}

void SpineAnimUnit1001_2::ShowHit() {
    if (!isActiveSkill) Flinch(idle);
}
