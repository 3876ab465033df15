#include "battle/effects/ControlPoolsGP.h"
#include "battle/effects/Placing.h"
#include "battle/effects/PoolTemplates.h"
#include "battle/loop/MainGamePlay.h"
#include "engine/base/Log.h"
#include "model/Config.h"
#include "model/IDs.h"
#include "model/design/BattleTables.h"
#include "model/design/TypeManager.h"
#include "model/sound/SoundManager.h"
#include "units/effects/players/AnimPlay.h"
#include "units/effects/players/AnimSpineEffectPlay.h"
#include "units/effects/players/EffectAnimPlay.h"
#include "units/projectiles/BulletController.h"

using namespace Placing;

namespace {

// The hit of a bullet is drawn against the way that the bullet came.
void TurnAgainstBullet(engine::Object& hit, float angle, bool isRight) {
    Mirror(&hit, isRight);
    hit.SetLocalAngle(isRight ? angle - 180 : angle);
}

}  // namespace

void ControlPoolsGP::CreateDustEffect(Vec3 pos) { Take(mTemplates->mDustEffect, InFront(pos)); }

void ControlPoolsGP::ShowGroundDust(Vec3 pos) { Take(mTemplates->mGroundDust, InFront(pos, 0, 0.02f)); }

void ControlPoolsGP::ShowBulletHItArmor(Vec3 pos, bool /*isRight*/) {
    Take(mTemplates->mBulletHitArmor, InFront(pos + Scatter({-0.1f, 0.4f}, {0.1f, 0.8f}), 0, 0.02f));
}

void ControlPoolsGP::ShowExplosion1(Vec3 pos, Vec3 shift) {
    Take(mTemplates->mExplosion1, InFront(pos + shift, 1.1f));
    ShowSmallFire1(pos, 1);
}

void ControlPoolsGP::ShowExplosionPoisonFly(Vec3 pos) {
    Take(mTemplates->mExplosionPoisonFly, InFront(pos));
    SoundManager::PlayInBattle(IDs::SOUND_CB_EXPLOSION_POISON);
}

void ControlPoolsGP::ShowPoisonExplosion(Vec3 pos) { Take(mTemplates->mPoisonExplosion, InFront(pos, 1.1f)); }

void ControlPoolsGP::ShowExplosionBox(Vec3 pos) { Take(mTemplates->mExplosionBox, InFront(pos, 0, 0.02f)); }

void ControlPoolsGP::ShowArrowSkillU41(Vec3 pos) { Take(mTemplates->mArrowSkillU41, InFront(pos)); }

void ControlPoolsGP::ShowEffectXH(Vec3 pos, float height) {
    constexpr float kHeightAsDrawn = 1.4f;
    const float scale = height / kHeightAsDrawn;
    if (auto* hill = ActiveSpineAnimEffect(mTemplates->mEffectXH, InFront(pos), 0, true))
        hill->SetScale({scale, scale});
}

void ControlPoolsGP::CreateSkillNitroExplosion(Vec3 pos) {
    Take(mTemplates->mNitroSkillExplosion, InFront(pos, 1));
}

void ControlPoolsGP::CreateExplosionVehicle(Vec3 pos) {
    Take(mTemplates->mExplosionVehicle, InFront({pos.x, pos.y, pos.y}));
}

void ControlPoolsGP::ShowBlood(Vec3 pos, bool isRight) {
    if (!Config::isOnBlood) return ShowBulletHItArmor(pos, false);
    Vec3 aside = Scatter({0.3f * Forward(isRight), 0.1f}, {0.5f * Forward(isRight), 0.5f});
    if (auto* blood = Take(mTemplates->mBlood, InFront(pos + aside, 0, 0.01f)))
        Mirror(blood->GetObject(), isRight);
}

void ControlPoolsGP::ShowHitBlood(Vec3 pos, int typeAttack, bool isRight) {
    if (!Config::isOnBlood) return ShowBulletHItArmor(pos, false);
    bool isBlow = typeAttack == TypeManager::ATTACK_TYPE_MELEE ||
                  typeAttack == TypeManager::ATTACK_TYPE_MELEE_KNOCKBACK;
    if (!isBlow && typeAttack != TypeManager::ATTACK_TYPE_RANGE) return;
    Vec3 place = InFront(pos + Scatter({-0.2f, 0.2f}, {0.2f, 0.6f}));
    Mirror(Take(isBlow ? mTemplates->mHitBloodMelee : mTemplates->mHitBloodRange, place), isRight);
}

void ControlPoolsGP::ShowHitBloodCrit(Vec3 pos, int /*typeAttack*/, bool isRight) {
    if (!Config::isOnBlood) return ShowBulletHItArmor(pos, false);
    pos.x += engine::LooksRandom::Range(0.2f, 0.7f) * Forward(isRight);
    Mirror(Take(mTemplates->mBloodCrit, InFront(pos)), isRight);
}

BulletController* ControlPoolsGP::SpawnBullet(int pId) {
    const auto& bullets = mTemplates->mBuiltInBulletController;
    return pId >= 1 && pId <= int(bullets.size()) ? Take(bullets[size_t(pId - 1)], {}) : nullptr;
}

void ControlPoolsGP::ShowBulletHit(int idBullet, bool isCrit, Vec3 pos, float angle, bool isRight) {
    constexpr int kHeavyBullet = 19;
    constexpr std::array kInTurn{&PoolTemplates::mBulletHit1, &PoolTemplates::mBulletHit2,
                                 &PoolTemplates::mBulletHit3};
    auto which = isCrit ? &PoolTemplates::mBulletHit5Crit : &PoolTemplates::mBulletHit4;
    if (!isCrit && idBullet != kHeavyBullet) {
        countHitBullet = (countHitBullet + 1) % int(kInTurn.size());
        which = kInTurn[size_t(countHitBullet)];
    }
    if (auto* flash = Take(mTemplates->*which, InFront(pos)))
        TurnAgainstBullet(*flash->GetObject(), angle, isRight);
}

void ControlPoolsGP::ShowBulletHitUnit(int idUnit, int idGun, Vec3 pos, float angle, bool isRight,
                                       float heightImg) {
    const BulletOfGun* bullet = MainGamePlay::Instance->allInfoGuns->GetBullet(idGun);
    if (!bullet) return;
    if (!bullet->IsFor(idUnit))
        return engine::Log::Warning("bullet chua co id unit nay : " + std::to_string(idUnit));
    if (auto* effect = ActiveSpineAnimEffect(bullet->hit, InFront(pos, heightImg), 0, true)) {
        effect->SetScale({bullet->scaleOfHit, bullet->scaleOfHit});
        TurnAgainstBullet(*effect->GetObject(), angle, isRight);
    }
}

AnimSpineEffectPlay* ControlPoolsGP::ActiveSpineAnimEffect(Object* original, Vec3 pos, float angle,
                                                           bool isRight) {
    if (!original) return nullptr;
    if (!original->GetComponent<AnimSpineEffectPlay>()) {
        engine::Log::Error("A unit or gun can't show " + original->Name() +
                           ", which has no AnimSpineEffectPlay");
        return nullptr;
    }
    Object* taken = Take(original, pos);
    // The angle is mirrored too: a downward cut goes down whichever way it faces.
    Mirror(taken, !isRight);
    taken->SetLocalAngle(angle * Forward(isRight));
    auto* effect = taken->GetComponent<AnimSpineEffectPlay>();
    effect->SetActiveEffect();
    return effect;
}
