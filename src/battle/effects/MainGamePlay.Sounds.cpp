#include <span>

#include "battle/effects/Cast.h"
#include "battle/loop/CountTimeFinish.h"
#include "battle/loop/MainGamePlay.h"
#include "model/sound/SoundManager.h"
#include "units/unit/BaseUnit.h"

using namespace Cast;

namespace {

struct SoundOfUnits {
    int sound;
    std::array<int, 13> units;  // filled up with 0, which is nobody
};

constexpr SoundOfUnits kFootsteps[] = {
    {IDs::SOUND_CB_LIGHT_ARMOR_RUN,
     {kDevil, kBigDevil, kTree, kEarth, kOneEye, kRock, kFireTree, kBomb, kDevilGunner}},
    {IDs::SOUND_CB_MONSTER_WALK,
     {kGuard, kAnneBonny, kGladiator, kWaterWitch, kGunner, kRobin, kFighter, kBlacksmith}},
    {IDs::SOUND_CB_HEAVY_ARMOR_RUN, {kKnight, kHeadlessKnight}},
    {IDs::SOUND_CB_DOG_MOVE, {kDog}},
    {IDs::SOUND_CB_MONSTER_BIG_WALK, {kFireGolem, kIceDrake, kDragon}},
    {IDs::SOUND_CB_HEAVY_ARMOR_CONC_RUN, {kDevilKnight, kRoyalGuard, kArmoredWarrior}},
};

constexpr SoundOfUnits kAttackSounds[] = {
    {IDs::SOUND_CB_E1_ATK, {kDevil, kBigDevil, kOneEye, kFireTree, kBomb}},
    {IDs::SOUND_CB_WHOOSH_1, {kGuard, kKnight, kTree, kGladiator, kHeadlessKnight, kRock}},
    {IDs::SOUND_CB_WITCH_ATK, {kWitch}},
    {IDs::SOUND_CB_DOG_BITE, {kDog}},
    {IDs::SOUND_CB_PUNCH, {kFireGolem, kIceDrake, kFighter, kDragon}},
    {IDs::SOUND_CB_SWING, {kRobin}},
    {IDs::SOUND_CB_EARTH_SKILL_1, {kMorgan}},
    {IDs::SOUND_CB_WHOOSH_2,
     {kEarth, kDevilKnight, kDevilRoyalKnight, kBlacksmith, kRoyalGuard, kArmoredWarrior}},
    {IDs::SOUND_CB_GUN_AK, {Config::ID_CB_BASE_ALLY}},
};

constexpr SoundOfUnits kHitSounds[] = {
    {IDs::SOUND_CB_ENEMYBASE_HIT, {Config::ID_CB_BASE_ALLY}},
    {IDs::SOUND_CB_VEHICLE_HIT, {Config::ID_CB_BASE_ZOMBIE}},
};

constexpr SoundOfUnits kDeathCries[] = {
    {IDs::SOUND_CB_E_HIT,
     {kDevil, kBigDevil, kTree, kFireGolem, kIceDrake, kEarth, kOneEye, kRock, kDragon, kFireTree, kBomb,
      kDevilRoyalKnight, kDevilGunner}},
    {IDs::SOUND_CB_MALE_HIT,
     {kGuard, kWitch, kKnight, kGladiator, kHeadlessKnight, kWaterWitch, kGunner, kFighter, kDevilKnight,
      kBlacksmith, kRoyalGuard, kArmoredWarrior}},
    {IDs::SOUND_CB_DOG_HIT, {kDog}},
    {IDs::SOUND_CB_FEMALE_HIT, {kAnneBonny, kDarkWitch, kRobin, kMorgan}},
};

struct SoundOfSkill {
    int idUnit, index, sound;  // the skill by its place in the unit's list
};
constexpr SoundOfSkill kSkillSounds[] = {
    {kDevil, 0, IDs::SOUND_CB_EVIL_1_S1},  {kGuard, 1, IDs::SOUND_CB_GUARD_S2},
    {kWitch, 0, IDs::SOUND_CB_WIND_START}, {kWitch, 1, IDs::SOUND_CB_WITCH_S2},
    {kMorgan, 2, IDs::SOUND_CB_WITCH_S2},
};

void PlaySoundOf(const BaseUnit& unit, std::span<const SoundOfUnits> table) {
    for (const SoundOfUnits& row : table)
        if (std::ranges::find(row.units, unit.idUnit) != row.units.end())
            return SoundManager::PlayInBattle(row.sound);
}

}  // namespace

void MainGamePlay::ActiveStepUnitMove(BaseUnit* unit) {
    BattleMainGame::ActiveStepUnitMove(unit);
    PlaySoundOf(*unit, kFootsteps);
}

void MainGamePlay::ActiveAttackUnit(BaseUnit* unit, bool isAttack, int index, int /*indexEvent*/) {
    if (isAttack) return PlaySoundOf(*unit, kAttackSounds);
    for (const SoundOfSkill& row : kSkillSounds)
        if (row.idUnit == unit->idUnit && row.index == index) SoundManager::PlayInBattle(row.sound);
}

void MainGamePlay::ActiveUnitBeHit(BaseUnit* unit, const DamageIntoUnit&) { PlaySoundOf(*unit, kHitSounds); }

void MainGamePlay::ActiveUnitBeHitToDie(BaseUnit* unit, const DamageIntoUnit&) {
    constexpr float kSecondsToFall = 0.2f;
    PlaySoundOf(*unit, kDeathCries);
    countTimeFinishSystem->SetInfo(kSecondsToFall, {this, &MainGamePlay::ActiveSoundBodyFall});
}

void MainGamePlay::ActiveSoundBodyFall(int /*key*/) { SoundManager::PlayInBattle(IDs::SOUND_CB_BODY_FALL); }

void MainGamePlay::SoundExplosionVehicle() { SoundManager::PlayInBattle(IDs::SOUND_CB_ENEMY_EXPLOSION); }
