#include "battle/loop/MainGamePlay.h"
#include "battle/camera/CameraShake.h"
#include "battle/effects/Cast.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/effects/Guns.h"
#include "battle/effects/Placing.h"
#include "battle/effects/PoolTemplates.h"
#include "engine/draw/DrawShift.h"
#include "model/sound/SoundManager.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/effects/items/AnimUnitSkillBasic.h"
#include "units/effects/players/AnimSpineEffectPlay.h"
#include "units/movement/ControlArcUnit.h"
#include "units/unit/BaseUnit.h"

using namespace Cast;

namespace {

using Fx = PoolTemplates;

// A set of a unit's moves, a bit for each: attacks by their place, skills by their animation link.
constexpr int kMovesOfAKind = 16;
constexpr unsigned Attack(int index) { return index >= 0 && index < kMovesOfAKind ? 1u << index : 0; }
constexpr unsigned Skill(int link) { return Attack(link) << kMovesOfAKind; }

constexpr bool kAttached = true;

// What is seen at one of the events "effect" of a unit's animation. Link 0 is a healing, which has none.
struct EffectOfMove {
    int idUnit;
    unsigned moves;
    int indexEvent;
    ControlPoolsGP::SkeletalEffect effect;
    engine::Vec2 offset;  // ahead and up
    float angle = 0;
    engine::Vec2 scale{1, 1};
    bool isAttached = false;  // it moves with the unit
};
constexpr EffectOfMove kEffectsOfMoves[] = {
    {kGuard, Skill(2) | Skill(3), 0, &Fx::mEffectTuLucSet, {0, 1}, 0, {1, 1}, kAttached},
    {kBigDevil, Skill(2), 0, &Fx::mEffectU4_1, {1, 1.6f}},
    {kKnight, Attack(1), 0, &Fx::mEffectDapVaoTrang, {1.75f, 0.5f}, -40},
    {kKnight, Attack(0), 0, &Fx::mEffectChemTim, {2, 0.5f}, 75},
    {kKnight, Skill(3), 2, &Fx::mEffectDapVaoTrang, {2, 0.8f}, -90},
    {kKnight, Skill(3), 1, &Fx::mEffectDapVaoTrang, {2, 0.8f}, -45},
    {kKnight, Skill(2), 1, &Fx::mEffectU5_1, {1.5f, 0}},
    {kKnight, Skill(2) | Skill(3), 0, &Fx::mEffectTuLucSet, {0, 2}, 0, {1, 1}, kAttached},
    {kKnight, Skill(1), 0, &Fx::mEffectChemTim, {1, 0.5f}, -10},
    {kTree, Skill(2), 0, &Fx::mEffectU6_1, {0, 0.4f}},
    {kTree, Skill(1), 0, &Fx::mEffectU7_2, {-2, 5}, 45, {1.3f, 0.9f}},
    {kTree, Skill(1), 0, &Fx::mEffectU6_1, {2.4f, 0.4f}},
    {kDog, Attack(1), 0, &Fx::mEffectU7_ATK_2, {1, 0}},
    {kDog, Skill(2), 0, &Fx::mEffectU7_2, {0, 0}},
    {kWaterWitch, Skill(0), 0, &Fx::mEffectSeaBreeze, {0, 0}},
    {kWaterWitch, Skill(3), 0, &Fx::mEffectU13_2, {0, 0}},
    {kFighter, Skill(2), 0, &Fx::mEffectFireLine, {0, 0}},
    {kRock, Skill(2), 0, &Fx::mEffectU22_1, {4.2f, 0}},
    {kDevilKnight, Attack(0) | Attack(1), 0, &Fx::mEffectChemTim, {3, 0.8f}, -30, {1.5f, 1.5f}},
    {kDevilKnight, Skill(2), 0, &Fx::mEffectU5_1, {3, 0}, 0, {1.5f, 1.5f}},
    {kDevilKnight, Skill(1), 0, &Fx::mEffectHitTim, {4, 1}, 0, {1.5f, 1.5f}},
    {kDragon, Attack(0) | Attack(1), 0, &Fx::mEffectHitLoeXanh, {2, 1.8f}, 0, {1.5f, 1.5f}},
    {kDragon, Skill(1), 0, &Fx::mEffectU29_1, {1, 0.4f}, 0, {0.5f, 0.5f}},
    {kDragon, Skill(1), 1, &Fx::mEffectU29_1, {1, 0.4f}, 0, {0.5f, 0.5f}},
    {kBomb, Skill(1), 0, &Fx::mEffectU5_1, {0.5f, 0}},
    {kGunner, Skill(2), 0, &Fx::mEffectU14_2, {0.8f, 0.38f}},
    {kAnneBonny, Skill(2), 0, &Fx::mEffectTuLucVang, {1.3f, 2.4f}, 0, {1, 1}, kAttached},
    {kIceDrake, Skill(1), 0, &Fx::mEffectU15_1, {0.6f, 0.58f}},
    {kEarth, Skill(1), 0, &Fx::mEffectU5_1, {1.3f, 0}, 0, {1.3f, 1.1f}},
    {kOneEye, Skill(1), 0, &Fx::mEffectU20_1, {0.4f, 1.05f}, -2},
    {kDevilRoyalKnight, Skill(2), 1, &Fx::mEffectU29_1, {0, 0}},
    {kDevilRoyalKnight, Skill(2), 0, &Fx::mEffectTuLucTronHong, {0, 2.5f}, 0, {1, 1}, kAttached},
    {kDevilRoyalKnight, Attack(0) | Attack(1) | Skill(1), 0, &Fx::mEffectHitTim, {4, 1.3f}, 0, {2, 2}},
    {kBlacksmith, Attack(0) | Attack(1) | Skill(1), 0, &Fx::mEffectHitLoeXanh, {2.5f, 1}},
    {kBlacksmith, Skill(0), 0, &Fx::mEffectQuickRepair, {0, 0}},
    {kBlacksmith, Skill(3), 0, &Fx::mEffectExplosionTim, {2, 0}},
    {kBlacksmith, Skill(2), 1, &Fx::mEffectRedChem, {2.5f, 2.3f}, -45},
    {kBlacksmith, Skill(2), 0, &Fx::mEffectTuLucVang, {1, 2.5f}, 0, {1, 1}, kAttached},
    {kRoyalGuard, Attack(0) | Attack(1), 0, &Fx::mEffectHitXTim, {2.3f, 1.3f}},
    {kRoyalGuard, Skill(3), 0, &Fx::mEffectTuLucTrang, {0, 3.5f}, 0, {1, 1}, kAttached},
    {kRoyalGuard, Skill(1), 0, &Fx::mEffectHitXTim, {3, 1.5f}, 0, {1.5f, 1.5f}},
    {kArmoredWarrior, Attack(0) | Attack(1), 0, &Fx::mEffectHitTim, {2.5f, 1.3f}, 0, {1.5f, 1.5f}},
    {kArmoredWarrior, Skill(1) | Skill(3), 0, &Fx::mEffectHitTim, {3, 1.5f}, 0, {2, 2}},
    {kArmoredWarrior, Skill(2), 1, &Fx::mEffectU48_1, {3, 0}},
    {kArmoredWarrior, Skill(2), 0, &Fx::mEffectTuLucVang, {2, 3.5f}, 0, {1, 1}, kAttached},
};

// What is seen on whoever a move hits.
struct EffectOfHit {
    int idUnit;
    unsigned moves;
    ControlPoolsGP::SkeletalEffect effect;
    float angle = 0;
};
constexpr float kHeightOfHits = 0.6f;
constexpr EffectOfHit kEffectsOfHits[] = {
    {kRobin, Skill(4), &Fx::mEffectU16_2_hit, 90},
    {kRobin, Skill(3), &Fx::mEffectU16_1_hit, 90},
    {kRobin, Skill(2), &Fx::mEffectU16_crit_hit},
    {kRock, Attack(2), &Fx::mEffectU22_crit_hit},
    {kBomb, Attack(4), &Fx::mEffectHitBlue1},
    {kWitch, Attack(0) | Skill(2), &Fx::mEffectU3_1},
    {kWaterWitch, Attack(0) | Skill(2), &Fx::mEffectU13_hit},
    {kIceDrake, Attack(0) | Skill(0), &Fx::mEffectU15_hit},
    {kGunner, Skill(1), &Fx::mEffectHitBulletU14},
    {kGladiator, Skill(1), &Fx::mEffectU10_hit},
    {kOneEye, Attack(0) | Skill(1), &Fx::mEffectU20_hit},
};

// What an attack record's idEffect shows, if that is a skeletal effect.
struct EffectOfAttack {
    int idEffect;
    ControlPoolsGP::SkeletalEffect effect;
    float up = 0;
};
constexpr EffectOfAttack kEffectsOfAttacks[] = {
    {TypeManager::ID_EFFECT_EXPLOSION_FLY, &Fx::mEffectExplosionFly},
    {TypeManager::ID_EFFECT_EXPLOSION_MAGIC_FIRE, &Fx::mEffectU3_1, 0.5f},
    {TypeManager::ID_EFFECT_EXPLOSION_MAGIC_TIM, &Fx::mEffectU18_1, 0.5f},
    {TypeManager::ID_EFFECT_EXPLOSION_MAGIC_1, &Fx::mEffectExplosionMagic1},
    {TypeManager::ID_EFFECT_EXPLOSION_MAGIC_2, &Fx::mEffectExplosionMagic2, -2},
};

struct BulletOfGun {
    int idGun, pool;
    float speed;
};
constexpr BulletOfGun kBulletsOfGuns[] = {
    {Guns::kRifle, 1, 30},  {Guns::kBoneCannon, 2, 20}, {Guns::kPistols, 3, 30},
    {Guns::kEmbers, 4, 10}, {Guns::kLongbow, 5, 30},
};

// How the picture of a skill item sits on its carrier.
struct LookOfItem {
    enum class Flight { None, Thrown, Sinking };  // the two that fly hurt where they land

    int idItem;
    engine::Vec3 offset;
    float scale = 1;
    Flight flight = Flight::None;
    float height = 0;  // at which the flight begins
};
constexpr engine::Vec3 Raised(float up, float ahead = 0) { return {ahead, up, -0.05f}; }
constexpr LookOfItem kLooksOfItems[] = {
    {TypeManager::ID_ANIM_SKILL_UNIT_2_2, {}, 1.5f},
    {TypeManager::ID_ANIM_SKILL_UNIT_12_1, Raised(-1)},
    {TypeManager::ID_ANIM_SKILL_UNIT_49_1, {}, 1.1f},
    {TypeManager::ID_ANIM_SKILL_UNIT_13_CRIT, Raised(1)},
    {TypeManager::ID_ANIM_SKILL_UNIT_1_1, Raised(1)},
    {TypeManager::ID_ANIM_SKILL_UNIT_1_2, Raised(1)},
    {TypeManager::ID_ANIM_SKILL_UNIT_7_1, Raised(0.8f)},
    {TypeManager::ID_ANIM_SKILL_UNIT_27_1, {}, 1, LookOfItem::Flight::Thrown, 2.5f},
    {TypeManager::ID_ANIM_SKILL_UNIT_25_1, {}, 1, LookOfItem::Flight::Thrown, 2.5f},
    {TypeManager::ID_ANIM_SKILL_UNIT_25_CRIT, Raised(0)},
    {TypeManager::ID_ANIM_SKILL_UNIT_8_CRIT, Raised(1)},
    {TypeManager::ID_ANIM_SKILL_UNIT_32_CRIT, Raised(1)},
    {TypeManager::ID_ANIM_SKILL_UNIT_32_1, {}, 1, LookOfItem::Flight::Thrown, 2},
    {TypeManager::ID_ANIM_SKILL_UNIT_24_1, Raised(1.5f), 1.5f},
    {TypeManager::ID_ANIM_SKILL_UNIT_24_2, Raised(0, 1)},
    {TypeManager::ID_ANIM_SKILL_UNIT_1001_1, {}, 1.5f},
    {TypeManager::ID_ANIM_SKILL_UNIT_16_1, Raised(1), 2},
    {TypeManager::ID_ANIM_SKILL_UNIT_16_2, Raised(1), 2},
    {TypeManager::ID_ANIM_SKILL_UNIT_16_3, Raised(1), 2},
    {TypeManager::ID_ANIM_SKILL_UNIT_18_1, Raised(0), 1, LookOfItem::Flight::Sinking, 2},
    {TypeManager::ID_ANIM_SKILL_UNIT_18_2, Raised(1.5f, 0.5f), 1.2f},
};

// The Devil Knight borrows the Guard's bash, in his own size.
constexpr float kScaleOfBorrowedBash = 1.6f;

void ShowEffectOfHit(ControlPoolsGP& pools, int idUnit, unsigned move, engine::Vec3 pos, bool isRight) {
    // The shots of her skills are strewn over the body.
    if (idUnit == kAnneBonny && move >= Skill(0)) {
        engine::Vec3 spot = Placing::Scatter({-0.7f, 0.3f}, {0.7f, 1.5f});
        pools.ShowBulletHitUnit(idUnit, Guns::kPistols, false, {pos.x + spot.x, pos.y, pos.z}, 0, isRight,
                                spot.y);
    }
    for (const EffectOfHit& row : kEffectsOfHits)
        if (row.idUnit == idUnit && (row.moves & move))
            pools.CreateAnimEffect(row.effect, Placing::InFront(pos, kHeightOfHits), row.angle, isRight);
}

}  // namespace

std::vector<Fx::Shown> PoolTemplates::ShownBy(const std::set<int>& kinds, const std::set<int>& items) const {
    std::vector<Shown> shown;
    std::vector<engine::Object*> common = All();
    std::erase_if(
        common, [](auto* effect) { return !effect || effect->template GetComponent<AnimUnitSkillBasic>(); });
    for (const EffectOfMove& row : kEffectsOfMoves) {
        if (!(this->*row.effect)) continue;
        engine::Object* effect = (this->*row.effect)->GetObject();
        std::erase(common, effect);
        if (kinds.contains(row.idUnit)) shown.push_back({effect, std::max(row.scale.x, row.scale.y)});
    }
    for (int idItem : items)
        if (auto picture = OfItem(idItem)) {
            const auto* look = std::ranges::find(kLooksOfItems, idItem, &LookOfItem::idItem);
            shown.push_back({picture->GetObject(), look == std::end(kLooksOfItems) ? 1 : look->scale});
        }
    if (kinds.contains(kDevilKnight) && mU2Skill_1)
        shown.push_back({mU2Skill_1->GetObject(), kScaleOfBorrowedBash});
    for (engine::Object* effect : common) shown.push_back({effect, 1});
    std::ranges::stable_sort(shown, std::greater(), &Shown::scale);
    return shown;
}

void MainGamePlay::CreateEffect(int keyDicMain, int idUnit, bool isAttack, int index, bool isHit,
                                engine::Vec3 pos, bool isRight, int indexEvent) {
    unsigned move = isAttack ? Attack(index) : Skill(index);
    if (isHit) return ShowEffectOfHit(*controlPoolsGP, idUnit, move, pos, isRight);
    for (const EffectOfMove& row : kEffectsOfMoves) {
        if (row.idUnit != idUnit || !(row.moves & move) || row.indexEvent != indexEvent) continue;
        engine::Vec3 place = Placing::InFront(pos, row.offset.y);
        place.x += row.offset.x * Placing::Forward(isRight);
        BaseUnit* bearer = row.isAttached ? GetUnitDic(keyDicMain) : nullptr;
        if (bearer) place = place - engine::DrawShift::Of(*bearer->trMySelf);  // it shares that as a child
        AnimSpineEffectPlay* effect = controlPoolsGP->CreateAnimEffect(row.effect, place, row.angle, isRight);
        if (!effect) continue;
        effect->SetScale(row.scale);
        if (bearer) effect->SetParent(bearer->otherHelp->trHeightUnit, bearer->baseUnitData.heightGravity);
    }
}

void MainGamePlay::SpawnEffectAtk(int idEffect, float /*scale*/, engine::Vec3 pos, bool isRight,
                                  engine::Vec3 shift) {
    if (idEffect == TypeManager::ID_EFFECT_EXPLOSION_BOOMB ||
        idEffect == TypeManager::ID_EFFECT_EXPLOSION_FLY) {
        cameraShake->ShakeCameraLarge();
        SoundManager::PlayInBattle(IDs::SOUND_CB_ENEMY_EXPLOSION);
    }
    if (idEffect == TypeManager::ID_EFFECT_EXPLOSION_BOOMB) controlPoolsGP->ShowExplosion1(pos, shift);
    if (idEffect == TypeManager::ID_EFFECT_EXPLOSION_POISON_FLY)
        controlPoolsGP->ShowExplosionPoisonFly(pos + shift);
    for (const EffectOfAttack& row : kEffectsOfAttacks)
        if (row.idEffect == idEffect)
            controlPoolsGP->CreateAnimEffect(row.effect, pos + shift + engine::Vec3{0, row.up}, 0, isRight);
}

BulletController* MainGamePlay::CreateBulletControler(int idUnit, int idGun, float& speed) {
    const auto* bullet = std::ranges::find(kBulletsOfGuns, idGun, &BulletOfGun::idGun);
    if (bullet == std::end(kBulletsOfGuns) || (idGun == Guns::kLongbow && idUnit != kRobin)) return nullptr;
    speed = bullet->speed;
    return controlPoolsGP->SpawnBullet(bullet->pool);
}

void MainGamePlay::SetInfoAnimSkillUnit(int idItemDrop, float timeMove, bool& isDamageAtEnd,
                                        engine::Vec3& posLocalImg, engine::Vec2& scale,
                                        BaseUnitData& baseUnitData, OtherHelpUnit* otherHelpUnit,
                                        const DamageIntoUnit& infoDamage) {
    if (idItemDrop == TypeManager::ID_ANIM_SKILL_UNIT_2_1 && infoDamage.idUnit == kDevilKnight)
        scale = {kScaleOfBorrowedBash, kScaleOfBorrowedBash};
    const auto* look = std::ranges::find(kLooksOfItems, idItemDrop, &LookOfItem::idItem);
    if (look == std::end(kLooksOfItems)) return;
    posLocalImg = look->offset;
    if (idItemDrop == TypeManager::ID_ANIM_SKILL_UNIT_18_2)
        posLocalImg.x *= Placing::Forward(baseUnitData.facingRight);
    scale = {look->scale, look->scale};
    if (look->flight == LookOfItem::Flight::None) return;

    isDamageAtEnd = true;
    baseUnitData.heightGravity = look->height;
    if (look->flight == LookOfItem::Flight::Sinking)
        return otherHelpUnit->controlHeightUnit->SetInfo(look->height, 0, 0, timeMove, 1);
    otherHelpUnit->controlHeightUnit->SetInfo(look->height, 0, look->height + 2, timeMove, 0.5f);
    otherHelpUnit->controlAngleUnit->SetInfo(baseUnitData.angleUnitRender, -60, 60, timeMove);
}

void MainGamePlay::ActiveFanSkill(bool isActive) {
    if (std::exchange(isFanActive, isActive) != isActive) actionFanActive(isActive);
}
