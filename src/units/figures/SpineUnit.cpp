#include "units/figures/SpineUnit.h"

#include <array>

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/skeleton/SkeletonRenderer.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/figures/Footwork.h"
#include "units/records/InfoSkillUnitData.h"
#include "units/unit/ActionUnit.h"
#include "units/unit/BaseUnit.h"

REGISTER_COMPONENT(SpineUnit)
REGISTER_COMPONENT(SpineAnimUnitBasic)

namespace {
constexpr int kTrackOfGestures = 1;
constexpr float kHiddenOpacity = 0.4f;
constexpr engine::Color kRimOfBoss{1, 0.69f, 0.18f}, kRimOfOthers{0.169f, 0.114f, 0.227f};
constexpr float kWarningLingers = 0.3f;  // seconds, while what was let go is on its way
// Beyond these a run looks like standing still, or like a blur. The slowest are bosses, as heavy as they are
// tall.
constexpr float kSlowestPace = 0.35f, kFastestPace = 1.7f;
// Multiples of the golden section lie far from each other, whichever of them stand side by side.
constexpr float kPhaseOfEachKey = 0.618034f;

bool IsBoss(const InfoUnitData& info) {
    return info.isBoss || info.basedata.typeInBattle == TypeManager::TYPE_UNIT_IN_BATTLE_BOSS;
}

// Each unit enters a loop at a place of its own, or a crowd would breathe and march in step.
void PutOutOfStep(engine::TrackEntry& loop, int key) {
    float phase = std::fmod(float(key % 1000) * kPhaseOfEachKey, 1.f);
    if (loop.animation) loop.SetTrackTime((phase + float(key % 3)) * loop.animation->duration);
}
}  // namespace

void SpineUnit::AwakeActive() {
    skeletonAnimation = GetComponent<engine::SkeletonRenderer>();
    skeletonAnimation->advancesItself = false;
    Player().keyEvent.Add({this, &SpineUnit::CheckEvent});
    Player().completed.Add({this, &SpineUnit::Completed});
    mNormalNow = normal;
    EffectNormal();
    AnimationUnitBase::AwakeActive();
}

void SpineUnit::ResetPool() {
    mNormalNow = normal;
    mAfterStrike = nullptr;
    AnimationUnitBase::ResetPool();
    SetSkin(skin);
    // Or the next one would rise from this one's corpse.
    Player().Clear(0);
    Player().Clear(kTrackOfGestures);
}

engine::SkeletonPlayer& SpineUnit::Player() const { return skeletonAnimation->Player(); }

void SpineUnit::UpdateMe(float deltaTime) {
    AnimationUnitBase::UpdateMe(deltaTime);
    if (!Player().Current(0)) IdleActive();
    if (baseUnit->IsDead() && Player().Current(kTrackOfGestures)) Player().Clear(kTrackOfGestures);
    if (timeScale != 0) skeletonAnimation->Advance(deltaTime * timeScale * Pace());
}

// A run is played as fast as the unit goes, so that its feet grip the ground.
float SpineUnit::Pace() const {
    if (!IsPlaying(run)) return 1;
    const engine::SkeletonAnimation& animation = *Player().Current(0)->animation;
    float stride =
        animation.travel * skeletonAnimation->heightScale * GetObject()->Place().Direction({0, 1}).Length();
    if (stride <= 0) return 1;
    const float haste = baseUnit->footwork ? baseUnit->footwork->Haste() : 1;
    return std::clamp(baseUnit->motitionData.Speed() * haste * animation.duration / stride, kSlowestPace,
                      kFastestPace);
}

bool SpineUnit::IsPlaying(const std::string& animation) const {
    const engine::TrackEntry* entry = Player().Current(0);
    return entry && entry->animation && entry->Name() == animation;
}

void SpineUnit::Loop(const std::string& animation) {
    if (!IsPlaying(animation)) PutOutOfStep(Player().Set(0, animation, true), baseUnit->Key());
}

void SpineUnit::Flinch(const std::string& then) {
    Player().Set(0, hit, false);
    PutOutOfStep(Player().Queue(0, then, true), baseUnit->Key());
}

void SpineUnit::Strike(const std::string& animation, engine::Delegate<void()> then) {
    Player().Set(0, animation, false).mix = 0;
    mStrike = animation;
    mAfterStrike = std::move(then);
}

void SpineUnit::Gesture(const std::string& animation) {
    // From an empty track it fades in as it fades out.
    Player().SetEmpty(kTrackOfGestures);
    Player().Set(kTrackOfGestures, animation, false);
}

void SpineUnit::Completed(engine::TrackEntry& entry) {
    if (entry.track == kTrackOfGestures) Player().SetEmpty(kTrackOfGestures, Player().defaultMix);
    if (mAfterStrike && entry.Name() == mStrike) std::exchange(mAfterStrike, nullptr)();
}

void SpineUnit::CheckEvent(engine::TrackEntry&, const engine::SkeletonEvent& event) {
    if (event.name == eventNameAttack) ActiveAttack();
    if (event.name == eventNameSkill) ActiveSkill();
}

void SpineUnit::AppearActive() {
    if (!IsPlaying(appear)) Strike(appear, {this, &SpineUnit::EndAnimAppearActive});
}

void SpineUnit::DieActive(float) { Player().Set(0, die, false); }

void SpineUnit::SetSkin(const std::string& name) {
    Player().SetSkin(name);
    Player().ResetAttachments();
}

void SpineUnit::SetRank(int rank) {
    const bool isBoss = IsBoss(baseUnit->infoUnit);
    skeletonAnimation->outline = isBoss ? kRimOfBoss : kRimOfOthers;
    if (isBoss) {
        // Within a light rim only its own lines hold it together, so a stage's tint pales them less.
        constexpr float kShare = 0.4f;
        const engine::Color black = mNormalNow.black;
        SetColorNormal(true, mNormalNow.color, {black.r * kShare, black.g * kShare, black.b * kShare});
    }
    if (rank >= 2 && !skins.empty()) SetSkin(SkinAt(rank));
}

const std::string& SpineUnit::SkinAt(int rank) const {
    return rank >= 2 && !skins.empty() ? skins[std::min(size_t(rank / 2), skins.size() - 1)] : skin;
}

float SpineUnit::GrowthAsBoss(float height) {
    constexpr float kLeastHeightOfBoss = 3;  // twice a hero's
    return height > 0 ? std::max(kLeastHeightOfBoss / height, 1.f) : 1;
}

void SpineUnit::SetColorNormal(bool isChangeColor, engine::Color color, engine::Color black) {
    mNormalNow = isChangeColor ? Tint{color, black} : normal;
    EffectNormal();
}

void SpineUnit::Paint(const Tint& tint) {
    skeletonAnimation->color = tint.color;
    skeletonAnimation->darkTint = tint.black;
}

void SpineUnit::SetOpacity(float opacity) {
    skeletonAnimation->opacity = opacity;
    baseUnit->FadeShadow(opacity);
}

void SpineUnit::ActiveInvi() { SetOpacity(kHiddenOpacity); }

void SpineAnimUnitBasic::SetupInfo() {
    SpineUnit::SetupInfo();
    actionUnit->ReloadAction.Add({this, &SpineAnimUnitBasic::ReloadBullet});
    actionUnit->HealAction.Add({this, &SpineAnimUnitBasic::Heal});
}

void SpineAnimUnitBasic::AttackUnit(int idAttack, bool isOutDataMy, bool isUseSkillOnAttack,
                                    engine::Object* target) {
    SpineUnit::AttackUnit(idAttack, isOutDataMy, isUseSkillOnAttack, target);
    std::array attacks{&attack1, &attack2, &attack3};
    auto index = size_t(idAttack);
    // The table of added attacks is longer than any figure's own.
    if (isOutDataMy && index >= attacks.size()) index = 0;
    if (index >= attacks.size()) return LogUnknown("attack", idAttack);
    Strike(*attacks[index], {this, &SpineAnimUnitBasic::EndAnimAttackActive});
    Swing(baseUnit->otherHelp->AttackById(idAttack + 1, isOutDataMy));
}

void SpineAnimUnitBasic::SkillkUnit(const InfoSkillUnitData& infoSkill, BaseUnit* unit) {
    SpineUnit::SkillkUnit(infoSkill, unit);
    std::array skills{&skill1, &skill2, &skill3};
    auto index = size_t(infoSkill.indexAnimLink - 1);
    if (index >= skills.size()) return LogUnknown("attack", infoSkill.indexAnimLink);
    Strike(*skills[index], {this, &SpineAnimUnitBasic::EndAnimSkillActive});
    // A skill that another unit has handed over names an attack of that one's.
    const OtherHelpUnit& hands = *baseUnit->otherHelp;
    Swing(hands.triggerSkillInto ? hands.infoAttackUnitSkill : infoSkill.Attack());
    if (IsBoss(baseUnit->infoUnit)) Announce(infoSkill);
}

// Tells the feet when the blows of the animation that has just begun will fall.
void SpineAnimUnitBasic::Swing(const InfoBlow& attack) {
    const engine::TrackEntry* entry = Player().Current(0);
    if (!baseUnit->footwork || !entry || !entry->animation) return;
    float first = entry->animation->duration, last = 0;
    for (const auto& moment : entry->animation->events) {
        if (moment.event->name != eventNameAttack && moment.event->name != eventNameSkill) continue;
        first = std::min(first, moment.time);
        last = moment.time;
    }
    baseUnit->footwork->Swing(attack, first, last);
}

// A boss's skill that does not charge behind a warning of its own gets one for the length of its wind-up.
void SpineAnimUnitBasic::Announce(const InfoSkillUnitData& skill) {
    const engine::SkeletonAnimation* animation = Player().Current(0)->animation;
    InfoBlow blow = skill.Attack();
    if (!animation || blow.id == 0 || blow.typeHelpActiveAttack != TypeManager::HELP_ACTIVE_ATTACK_NONE)
        return;
    // Only a blow of its own hands falls in a box before it.
    const bool fallsInBox = skill.basedata.infoItemDrops.empty() && blow.idGun == 0;
    blow.typeHelpActiveAttack =
        fallsInBox ? TypeManager::HELP_ACTIVE_ATTACK_AREA : TypeManager::HELP_ACTIVE_ATTACK_WARNING_1;
    for (const auto& moment : animation->events)
        if (moment.event->name == eventNameSkill) blow.timeHelpActiveAttack = moment.time + kWarningLingers;
    baseUnit->ActiveHelpAttack(blow, {});
}

void SpineAnimUnitBasic::Heal() {
    if (!heal.empty()) Gesture(heal);
}

void SpineAnimUnitBasic::DieActive(float) {
    Player().Set(0, engine::LooksRandom::Range(0, 2) == 1 ? die : die2, false);
}

void SpineAnimUnitBasic::CheckEvent(engine::TrackEntry& entry, const engine::SkeletonEvent& event) {
    SpineUnit::CheckEvent(entry, event);
    if (event.name == eventNameEffect) ActiveEffect();
}

void SpineAnimUnitBasic::ReloadBullet() {
    if (reload.empty()) return IdleActive();
    Player().Set(0, reload, false);
    Player().Queue(0, idle, true);
}
