/*
 * Runs the emitters of all units for one step. UpdateBoPhat passes each emitter to Advance, which
 * lets its clocks run and collects the shots that are due, and Fire turns each of them into a
 * bullet with the unit's damage. AddShot and SpreadOf work out the directions, drawing chance
 * partly from the engine and partly from a generator kept here. The shot buffer is shared by all
 * emitters, so one emitter's shots must be fired before the next one advances.
 */
#include "units/skills/BoPhatSkillUpdateSystem.h"

#include <algorithm>
#include <bit>
#include <cmath>

#include "battle/loop/MainGamePlay.h"
#include "engine/base/Random.h"
#include "units/attacks/OtherHelpUnit.h"
#include "units/projectiles/BulletController.h"
#include "units/unit/BaseUnit.h"
#include "units/unit/BrainUnit.h"

namespace {

// A state of 0 would stay 0 for good, so the main generator has to start from another number. In
// the last line the shift binds tighter than the xor.
uint32_t XorShift(uint32_t state) {
    state ^= state << 13;
    state ^= state >> 17;
    return state ^ state << 5;
}

// 0, 1, -1, 2, -2 ...
float SideOfShot(int shot) { return float(shot % 2 == 1 ? (shot + 1) / 2 : -(shot / 2)); }

}  // namespace

void BoPhatSkillUpdateSystem::UpdateBoPhat(const std::vector<BrainUnit*>& listBrainUnit, float deltaTime) {
    listIdGunFire.clear();
    for (size_t i = listBrainUnit.size(); i-- > 0;) {
        BaseUnit& unit = *listBrainUnit[i]->baseUnit;
        if (unit.listBoPhatSkill.empty()) continue;
        const BaseUnitData& data = unit.baseUnitData;
        for (size_t j = unit.listBoPhatSkill.size(); j-- > 0;) {
            BoPhatSkill& emitter = unit.listBoPhatSkill[j];
            const engine::Vec3 aim =
                emitter.isDataOutMy ? data.positionTargetAttackSkillOutMy : data.positionTargetAttack;
            // The loop runs over the shared buffer itself, so nothing that Fire sets off may call
            // Advance.
            for (const Shot& shot : Advance(emitter, data.position, aim, deltaTime))
                Fire(unit, emitter, shot);
        }
        // Spent emitters go only after the loop, so that its indexes stay true.
        std::erase_if(unit.listBoPhatSkill, [](const BoPhatSkill& emitter) { return emitter.IsSpent(); });
    }
    for (int idGun : listIdGunFire) MainGamePlay::Instance->SoundBulletFire(idGun);
}

const std::vector<BoPhatSkillUpdateSystem::Shot>& BoPhatSkillUpdateSystem::Advance(BoPhatSkill& emitter,
                                                                                   engine::Vec3 pos,
                                                                                   engine::Vec3 posTarget,
                                                                                   float deltaTime) {
    mShots.clear();
    if (emitter.IsSpent()) return mShots;
    const BoPhatSkill::Turn& turn = emitter.turns[size_t(emitter.countIndexFire)];
    // Each clock runs only while its flag is up, because the addition stands behind the &&. When
    // the first is due, the second is not advanced in this step.
    const bool isDue =
        (emitter.isActiveCountFire && (emitter.countDelayTimeFire += deltaTime) >= turn.delayTimeFire) ||
        (emitter.isActiveCountFireItem &&
         (emitter.countDelayFireItemInTurn += deltaTime) >= turn.delayFireItemInTurn);
    if (!isDue) return mShots;

    // Without a pause between items the rest of the turn leaves at once: five items make five
    // shots in one call. With a pause one shot leaves per call, however long the step was.
    const int dueUpTo = turn.delayFireItemInTurn == 0 ? turn.amountItem : emitter.countIndexAmountFire + 1;
    while (emitter.countIndexAmountFire < dueUpTo) AddShot(emitter, pos, posTarget);
    if (emitter.countIndexAmountFire < turn.amountItem) {
        emitter.ActiveDelayFireItem();
    } else {
        emitter.AddCountIndexFire();
        emitter.ActiveFire();
    }
    return mShots;
}

void BoPhatSkillUpdateSystem::AddShot(BoPhatSkill& emitter, engine::Vec3 pos, engine::Vec3 posTarget) {
    BoPhatSkill::Turn& turn = emitter.turns[size_t(emitter.countIndexFire)];
    const engine::Vec3 start = pos + engine::Vec3(turn.offsetFire);
    const engine::Vec2 aim = emitter.isFocusTarget ? engine::Vec2(posTarget - start) : engine::Vec2{};
    // Without a focus, or with the target exactly at the start, the main angle counts from the x
    // axis. A target straight above gives a base of 90, to which the turn's angle and the spread
    // are added.
    const float base = aim == engine::Vec2{} ? 0 : std::atan2(aim.y, aim.x) * engine::kRadiansToDegrees;
    const std::optional<float> spread = SpreadOf(turn, emitter.countIndexAmountFire);
    // An unknown pattern drops the aim and the main angle too, so that shot flies along positive
    // x.
    const float angle = spread ? turn.mainAngleNow + base + *spread : 0;
    const float radians = angle * engine::kDegreesToRadians;
    mShots.push_back({start, angle, {std::cos(radians), std::sin(radians)}, turn.speedItem});
    // Raised last, because SpreadOf needs the number of the present shot. The loop in Advance ends
    // by this count.
    emitter.AddCountIndexAmountFire();
}

std::optional<float> BoPhatSkillUpdateSystem::SpreadOf(BoPhatSkill::Turn& turn, int shot) {
    // Copied before a new step may be drawn below, so the new one serves from the next shot on.
    const float step = turn.angleRdFireAmountNow;
    switch (turn.typeAngleFire) {
        case TypeManager::TYPE_ANGLE_BP_FIRE_NONE:  // a fan to one side
            return step * float(shot);
        case TypeManager::TYPE_ANGLE_BP_FIRE_SYMMETRIC:
            // With a step of 10 the shots go to 0, 10, -10, 20 and -20.
            return step * SideOfShot(shot);
        case TypeManager::TYPE_ANGLE_BP_FIRE_RANDOM_SYMMETRIC:  // each pair has a step of its own
            // Shot 2 closes the pair of shots 1 and 2: it still returns the old step, and shots 3
            // and 4 get the one drawn here.
            if (shot > 0 && shot % 2 == 0)
                turn.angleRdFireAmountNow = engine::Random::Range(turn.minAngle, turn.maxAngle);
            return step * SideOfShot(shot);
        case TypeManager::TYPE_ANGLE_BP_FIRE_RANDOM_AREA:
            return engine::Lerp(turn.minAngle, turn.maxAngle, DrawShare());
        case TypeManager::TYPE_ANGLE_BP_FIRE_RANDOM_LEFT_RIGHT:
            // Between 5 and 15 a share of 0.5 gives 10, which shot 3 doubles to 20. Shot 0 has
            // side 0 and goes straight.
            return engine::Lerp(turn.minAngle, turn.maxAngle, DrawShare()) * SideOfShot(shot);
        default:
            return std::nullopt;
    }
}

// From 0 to below 1. Each shot has a generator of its own, seeded from the main one.
float BoPhatSkillUpdateSystem::DrawShare() {
    const uint32_t seed = rndMain ^ 0x80000000u;
    rndMain = XorShift(rndMain);
    // The upper 23 bits fill the fraction of a float whose exponent stands for 1, which gives a
    // number from 1 to below 2. Taking 1 away leaves the share.
    return std::bit_cast<float>(0x3f800000u | XorShift(seed) >> 9) - 1;
}

void BoPhatSkillUpdateSystem::Fire(BaseUnit& unit, const BoPhatSkill& emitter, const Shot& shot) {
    const int idGun =
        emitter.typeItem == TypeManager::ID_ANIM_SKILL_BULLET_1 ? TypeManager::ID_BULLET_RED_BULLET : -1;
    MainGamePlay& battle = *MainGamePlay::Instance;
    // idAtkItem counts from 1, the lookup from 0.
    const InfoAttackUnit& attack =
        battle.GetInfoAttackUnit(unit.infoUnit, emitter.idAtkItem - 1, emitter.isDataOutMy);
    DamageIntoUnit damage = unit.otherHelp->CreateDmgIntoTarget(attack, true, shot.direction, 1);
    damage.hesoPWDMG = unit.infoUnit.ratePWDMG;
    damage.idWeponUse = unit.infoUnit.idGunUse;
    battle.SpawnBulletUnit({.idGun = idGun,
                            .idBulletGun = idGun,
                            .infoDamage = damage,
                            .posStart = shot.posStart,
                            .direction = shot.direction,
                            .speed = shot.speed,
                            .layoutHit = unsigned(unit.GetLayerTarget(false, false, false)),
                            .raceUnitFire = unit.baseUnitData.myRace});
    // Looked up first, so that many shots of one kind in a step leave a single entry to sound.
    if (std::ranges::find(listIdGunFire, idGun) == listIdGunFire.end()) listIdGunFire.push_back(idGun);
}
