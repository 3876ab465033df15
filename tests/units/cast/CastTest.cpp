/*
 * Plays out skills in a real battle, one table row at a time, and checks what the battle shows
 * against the row and against the perk data. A row of kCases gives the unit, the skill, the rank,
 * the perks and the harm expected, and a play that carries the Trial through the skill's use. The
 * play and then AddCommonFacts fill a Facts map, and every number promised by the row's perks is
 * looked up there. The rows that do harm run a second time against a base. The two last tests
 * check that the table covers the game data and that a chance is drawn at the right rate.
 */
#include <gtest/gtest.h>

#include <functional>
#include <map>
#include <set>

#include "battle/effects/Cast.h"
#include "battle/spawning/ElementInfoSpawnUnit.h"
#include "engine/data/Resources.h"
#include "model/heroes/UnitDefinitions.h"
#include "units/cast/Trial.h"
#include "units/skills/ControlSkillUnit.h"

// Every skill of every hero and devil, as the designs have it, and every number that a perk promises.
namespace cast_test {

using namespace Cast;
using T = TypeManager;
// kAll follows the number of dummies in the file, so a row that uses it expects every dummy to be
// hurt. Rows with a plain number, such as 3 or 4, expect the reach to end within the file.
constexpr int kPlain = Trial::kPlainAttack, kAll = Trial::kDummies;
constexpr int kFire = T::ATTACK_RACE_FIRE, kCold = T::ATTACK_RACE_COLD, kStun = T::ATTACK_RACE_STUN;
constexpr int kWater = T::ATTACK_RACE_WATER, kThunder = T::ATTACK_RACE_THUNDER,
              kFreeze = T::ATTACK_RACE_FREEZE;

// What a trial has shown, by the attributes in which perks make their promises.
using Facts = std::map<int, float>;

// What one use does to the dummies.
struct Harm {
    // Left at its defaults, a Harm says that nobody is hurt, which suits the skills that heal,
    // protect or summon.
    float strongest = 0;  // percent of the attack
    int victims = 0;
    int element = T::ATTACK_RACE_NORMAL;
    // Compared only if the row expects a victim.
    int hits = 1;  // on the first victim
};

// A row of the table. The test body lets no time pass by itself, so a play has to call Watch or
// move the battle on in some other way.
struct Case {
    const char* name;
    int unit, skill, rank;
    std::vector<int> perks;
    Harm harm;
    std::function<void(Trial&, Facts&)> play = [](Trial& trial, Facts&) { EXPECT_TRUE(trial.Watch(3)); };
};
// GoogleTest finds this by its signature, and PrintToStringParamName makes the test's name from
// it. A row's name must therefore be unique and hold only letters, digits and underscores.
void PrintTo(const Case& one, std::ostream* out) { *out << one.name; }

// ---- Skills that want more than watching

void Pushes(Trial& trial, Facts&) {
    EXPECT_TRUE(trial.Watch(3));
    // The farthest that any dummy has got from where it stood when the skill was used. The plain
    // attacks knock nobody back in a skill's trial, so they add nothing to it.
    EXPECT_GT(trial.pushed, 0.6f);
}
void Warns(Trial& trial, Facts&) {
    EXPECT_TRUE(trial.Watch(4));
    // Stays true once a marker has been seen at any step, so it does not matter that the marker
    // has gone by the time Watch returns.
    EXPECT_TRUE(trial.hasWarned);
}
// Takes each wound of the first victim for one second of burning: EmberHeart expects six hits,
// which makes a duration of 6. The watch must outlast the fire, or the count falls short.
void Burns(Trial& trial, Facts& facts) {
    EXPECT_TRUE(trial.Watch(9));
    facts[IDs::ATT_DMG_BURN] = trial.Strongest();
    facts[IDs::ATT_DURATION] = float(trial.OnFirstVictim().size());
}
// The blow itself comes first and the poison after it, so the last wound gives the poison's
// strength. The duration runs from the first wound to the last.
void Poisons(Trial& trial, Facts& facts) {
    EXPECT_TRUE(trial.Watch(7));
    const std::vector<Trial::Wound> wounds = trial.OnFirstVictim();
    // Leaves this play before back() and front() would read an empty list. The test body still
    // goes on with its own checks.
    ASSERT_FALSE(wounds.empty());
    facts[IDs::ATT_POISON_DMG] = wounds.back().percent;
    facts[IDs::ATT_DURATION] = std::round(wounds.back().second - wounds.front().second);
}
// Counts wounds and not victims, for all three arrows may strike the same dummy. AddCommonFacts
// would enter one victim here, but it does not replace a fact that is already present.
void LoosesArrows(Trial& trial, Facts& facts) {
    EXPECT_TRUE(trial.Watch(3));
    facts[IDs::ATT_SPREAD_ATK] = float(trial.wounds.size());
}
// Lights a fire under the first dummy, lets the skill be used, and then sees whether that dummy
// still loses health. The fire is given so long a time that it cannot burn out by itself during
// the trial.
void PutsOutFire(Trial& trial, Facts&) {
    MainGamePlay& game = BattleRun::Game();
    game.AddElementInfoSpawnSurfaceArea({.idSurface = T::ID_AREA_SURFACE_FIRE,
                                         .posSurface = trial.dummies[0]->baseUnitData.position,
                                         .timeHideAdd = 999});
    // Full resistance keeps the fire from hurting the dummies while the skill is watched, so that
    // the wounds are the skill's.
    for (BaseUnit* dummy : trial.dummies) dummy->infoUnit.basedata.fireResist = 100;
    EXPECT_TRUE(trial.Watch(3));
    const int before = Trial::Lost(*trial.dummies[0]);
    // The unit must stop striking before the resistance goes, or its own blows would pass for fire
    // in the next second and a half.
    trial.unit->infoUnit.timeWaitAttack = 1000;
    trial.dummies[0]->infoUnit.basedata.fireResist = 0;
    trial.battle.Pass(1.5f);
    EXPECT_LE(Trial::Lost(*trial.dummies[0]), before + 1) << "the ground still burns";
}
// The friend has to be placed before Watch, so that it stands there hurt when the skill comes. It
// starts with one point of health, and that point is taken off again to leave only what was
// healed.
void HealsFriends(Trial& trial, Facts& facts) {
    const BaseUnit& other = trial.Friend();
    EXPECT_TRUE(trial.Watch(1));
    facts[IDs::ATT_REGEN_HP] = trial.Percent(other.unitHpData.hp - 1);
}
void HealsItself(Trial& trial, Facts& facts) {
    // With one point left, the share of health after the skill is the share that was healed, but
    // for that single point, which the leeway covers.
    trial.unit->unitHpData.hp = 1;
    EXPECT_TRUE(trial.Watch(2));
    facts[IDs::ATT_REGEN_PERCENT_HP] = 100 * trial.unit->unitHpData.Share();
}
void Taunts(Trial& trial, Facts&) {
    EXPECT_TRUE(trial.Watch(2));
    // A dummy must both be locked on a target and have this unit as that target, for it may face
    // the unit without being bound to it.
    for (const BaseUnit* dummy : trial.dummies)
        EXPECT_TRUE(dummy->baseUnitData.isLockTarget &&
                    dummy->baseUnitData.keyDicMainTarget == trial.unit->Key());
}
void Plunders(Trial& trial, Facts& facts) {
    EXPECT_TRUE(trial.Watch(0));
    // A reference, so the loop below sees the rate change as the battle goes on. A copy would
    // never fall back to 1.
    const float& bonus = trial.unit->infoUnit.rateDamBonus;
    facts[IDs::ATT_DMG] = 100 * (bonus - 1);
    // Measures in steps of a tenth of a second, and gives up at about 20 seconds if the bonus does
    // not end.
    for (facts[IDs::ATT_DURATION] = 0; bonus > 1 && facts[IDs::ATT_DURATION] < 20; trial.battle.Pass(0.1f))
        facts[IDs::ATT_DURATION] += 0.1f;
}
void ObeysItsButton(Trial& trial, Facts& facts) {
    trial.battle.Pass(4);
    // The unit is made the one under control before its button is pressed. Pushes then waits for
    // the use as it would for any other skill.
    BattleRun::Game().SetActiveControlUnit(trial.unit->Key());
    trial.battle.Step(2);
    BattleRun::Game().ActiveBtnSkill(trial.Skill()->keySkillInList);
    Pushes(trial, facts);
}
void CallsSpirits(Trial& trial, Facts& facts) {
    InfoUnit& spirit = BattleRun::Design(kGladiator);
    // The spirits' design is changed before any is called, so that they do no harm and the row can
    // expect none.
    spirit.atkMeleeBase = 0;
    EXPECT_TRUE(trial.Watch(2));
    // Look takes the cooldown away after the first use, so it is given back here for each further
    // one. After these four rounds the spirits still standing are counted, and that number is held
    // against the perk.
    for (int more = 0; more < 4; ++more) {
        trial.Skill()->isCdDone = true;
        trial.battle.Pass(2);
    }
    facts[IDs::ATT_SUMMON] = float(BattleRun::Units(BattleRun::kHeroes, kGladiator).size());
}
// The first death must bring the unit back, shown and at full health. The second must be final,
// with no such knight left among the heroes.
void RisesOnce(Trial& trial, Facts&) {
    BattleRun::Kill(*trial.unit);
    EXPECT_TRUE(trial.Watch(3));
    EXPECT_TRUE(trial.unit->baseUnitData.isShowInBattle);
    EXPECT_EQ(Trial::Lost(*trial.unit), 0);
    BattleRun::Kill(*trial.unit);
    trial.battle.Pass(4);
    EXPECT_TRUE(BattleRun::Units(BattleRun::kHeroes, kHeadlessKnight).empty());
}
// Needs no Watch, for the protection is there from the start. Suffers deals a blow of 100 and
// gives the health back, so its result reads as a percentage and one blow does not weaken the
// next.
void ShrugsOffBombs(Trial& trial, Facts&) {
    EXPECT_EQ(trial.Suffers(T::ATTACK_TYPE_EXPLOTION), 100);
    EXPECT_EQ(trial.Suffers(T::ATTACK_TYPE_EXPLOTION_ALL), 0);
    EXPECT_EQ(trial.Suffers(T::ATTACK_TYPE_EXPLOTION_ALL), 0) << "nor does the second of a pair hurt";
}
void Splits(Trial& trial, Facts&) {
    // Takes 60 percent of the health in one blow, and the melee blow that follows is wanted only
    // for its hit, so its result is dropped.
    BattleRun::Hit(*trial.unit, float(trial.unit->unitHpData.maxHp) * 0.6f);
    trial.battle.Step(2);
    trial.Suffers(T::ATTACK_TYPE_MELEE);
    BattleRun::Design(kTree).atkMeleeBase = 0;
    EXPECT_TRUE(trial.Watch(1.5f));
    // Counts all trees on the devils' side, not only the new ones.
    EXPECT_EQ(BattleRun::Units(BattleRun::kDevils, kTree).size(), 3u);
    trial.wounds.clear();  // the saplings' own
}
// Checks the unit in three states, so the order matters. Before the use a shot does half as much
// again and a melee blow nothing; 1.5 seconds after it a shot does nothing; a second later a melee
// blow does its plain 100.
void DigsIn(Trial& trial, Facts&) {
    EXPECT_EQ(trial.Suffers(T::ATTACK_TYPE_RANGE), 150);
    EXPECT_EQ(trial.Suffers(T::ATTACK_TYPE_MELEE), 0);
    EXPECT_TRUE(trial.Watch(1.5f));
    EXPECT_EQ(trial.Suffers(T::ATTACK_TYPE_RANGE), 0);
    trial.battle.Pass(1);
    EXPECT_EQ(trial.Suffers(T::ATTACK_TYPE_MELEE), 100);
}
void SuffersOneBlast(Trial& trial, Facts&) {
    EXPECT_GT(trial.Suffers(T::ATTACK_TYPE_EXPLOTION), 0);
    // The long wait shows that the second blast is refused for good and not just for a moment
    // after the first. The melee blow then proves that the unit can still be hurt at all.
    trial.battle.Pass(20);
    EXPECT_EQ(trial.Suffers(T::ATTACK_TYPE_EXPLOTION), 0);
    EXPECT_GT(trial.Suffers(T::ATTACK_TYPE_MELEE), 0);
}
// The attack type is a template argument so that each instance is a plain function that fits in a
// row. The parry must hold 3.5 seconds after the use and be over about a second later, while other
// kinds of attack get through in between.
template <int typeAttack>
void Parries(Trial& trial, Facts&) {
    EXPECT_GT(trial.Suffers(typeAttack), 0);
    EXPECT_TRUE(trial.Watch(3.5f));
    EXPECT_EQ(trial.Suffers(typeAttack), 0);
    EXPECT_GT(trial.Suffers(T::ATTACK_TYPE_MELEE_KNOCKBACK), 0);
    EXPECT_GT(trial.Suffers(T::ATTACK_TYPE_EXPLOTION), 0);
    trial.battle.Pass(1);
    EXPECT_GT(trial.Suffers(typeAttack), 0);
}
void Sprints(Trial& trial, Facts&) {
    // Read before the use, so that a change the skill makes to moveSpeed cannot enter the
    // comparison.
    const float walk = trial.unit->infoUnit.moveSpeed / 10;
    EXPECT_TRUE(trial.Watch(0.5f));
    EXPECT_FLOAT_EQ(trial.unit->motitionData.Speed(), 2 * walk);
}
// Here the unit's death is itself the use: IsUsed counts a unit that has left the battle as having
// used its skill. The dummies stand on the heroes' side, so the devils' side must be empty at the
// end.
void BurstsWhenKilled(Trial& trial, Facts&) {
    trial.battle.Pass(3);
    BattleRun::Kill(*trial.unit);
    EXPECT_TRUE(trial.Watch(3));
    EXPECT_TRUE(BattleRun::Units(BattleRun::kDevils).empty());
}
void Points(Trial& trial, Facts&) {
    // The second devil is placed before Watch, so that it is already in the lane when the skill
    // comes.
    BattleRun::Place(kDevil, BattleRun::kDevils, {5, -2.6f}, R"({"keyDicUse": [501], "speedAdd": -99})");
    EXPECT_TRUE(trial.Watch(4));
}

// ---- What a hero is, whatever he does

void Resists(Trial& trial, Facts& facts) {
    // What is missing from 100 has been resisted, so a blow that takes 80 shows a resistance of
    // 20. All three are entered whatever the row, and those that no perk of the row promises are
    // not looked at.
    facts[IDs::ATT_BUFF_RESISTANCE_FIRE] = float(100 - trial.Suffers(T::ATTACK_TYPE_EXPLOTION, kFire));
    facts[IDs::ATT_BUFF_RESISTANCE_BULLET] = float(100 - trial.Suffers(T::ATTACK_TYPE_RANGE));
    facts[IDs::ATT_BUFF_ARMOUR] = float(100 - trial.Suffers(T::ATTACK_TYPE_MELEE));
    EXPECT_TRUE(trial.Watch(3));
}
// Checks the chance twice: here the blows that did nothing against the unit's own number, and
// later that number against the perk. With 300 blows one standard deviation is at most 2.9 points,
// so 8 leaves room for bad luck.
void Dodges(Trial& trial, Facts& facts) {
    EXPECT_TRUE(trial.Watch(2));
    constexpr int kBlows = 300;
    int missed = 0;
    for (int blow = 0; blow < kBlows; ++blow) missed += trial.Suffers(T::ATTACK_TYPE_MELEE) == 0;
    facts[IDs::ATT_EVADE] = trial.unit->infoUnit.dogeChancCurrent;
    EXPECT_NEAR(100.0 * missed / kBlows, facts[IDs::ATT_EVADE], 8);
}
void IsLucky(Trial& trial, Facts& facts) {
    EXPECT_TRUE(trial.Watch(3));
    // The trial has set the critical chance to nothing, so it must be worked out anew before it is
    // read. This comes after Watch, or a doubled blow could spoil the expected 100 percent.
    trial.unit->infoUnit.RefreshCrit();
    facts[IDs::ATT_BUFF_PERCENT_LUCK] = float(trial.unit->infoUnit.tileCrit);
}

// clang-format off
const Case kCases[] = {
    // name                unit             skill   rank perks      harm
    {"Guard",              kGuard,          kPlain, 1, {},        {100, 1}},
    {"ShieldBash",         kGuard,          1,      1, {11},      {150, 1, kStun}},
    {"Sweep",              kGuard,          2,      3, {},        {150, kAll, kStun}},
    {"Gunner",             kGunner,         kPlain, 1, {},        {100, 1}},
    {"PepperGrenade",      kGunner,         1,      1, {21},      {200, kAll, kFire}},
    {"LongShot",           kGunner,         2,      2, {22},      {200, kAll}},
    {"GreatCleave",        kKnight,         kPlain, 1, {31},      {100, 3}},
    {"SteelStorm",         kKnight,         1,      2, {32},      {220, kAll}, Pushes},
    {"Fighter",            kFighter,        kPlain, 1, {},        {100, 1}},
    {"DizzyFists",         kFighter,        1,      1, {41},      {100, 1, kStun}},
    {"HundredFists",       kFighter,        2,      2, {42},      {300, 1}},
    {"Soaked",             kWaterWitch,     kPlain, 1, {51, 54},  {100, 4, kCold}, Resists},
    {"Downpour",           kWaterWitch,     1,      1, {53},      {200, kAll, kWater}, PutsOutFire},
    {"SeaBreeze",          kWaterWitch,     2,      2, {52},      {}, HealsFriends},
    {"GreatWave",          kWaterWitch,     3,      4, {55},      {250, kAll, kWater}, Pushes},
    {"WaterShot",          kWaterWitch,     4,      1, {},        {200, kAll, kCold}},
    {"BadSoup",            kDarkWitch,      kPlain, 1, {61},      {100, 4, T::ATTACK_RACE_POISON, 5}, Poisons},
    {"EvilEye",            kDarkWitch,      1,      2, {62},      {50, kAll, 0, 2}},
    {"Witch",              kWitch,          kPlain, 1, {},        {100, 1, kThunder}},
    {"Lightning",          kWitch,          1,      1, {71},      {400, 1, T::ATTACK_RACE_LIGHTING}},
    {"BallLightning",      kWitch,          2,      1, {},        {200, kAll, kThunder}},
    {"Overload",           kWitch,          3,      2, {72},      {100, 3, kThunder}},
    {"Blacksmith",         kBlacksmith,     kPlain, 1, {82},      {100, 1}, Resists},
    {"HotHammer",          kBlacksmith,     1,      1, {81},      {150, 1, kFire}, Pushes},
    {"QuickRepair",        kBlacksmith,     2,      2, {83},      {}, HealsFriends},
    {"AnvilDrop",          kBlacksmith,     3,      4, {84},      {300, kAll}},
    {"ShieldWall",         kRoyalGuard,     kPlain, 1, {91},      {100, 1}, Resists},
    {"Taunt",              kRoyalGuard,     1,      1, {},        {}, Taunts},
    {"ShockWave",          kRoyalGuard,     11,     1, {},        {150, kAll}, ObeysItsButton},
    {"ArmoredWarrior",     kArmoredWarrior, kPlain, 1, {},        {100, 2}},
    {"SteelBall",          kArmoredWarrior, 1,      1, {101},     {300, kAll, 0, 2}, Pushes},
    {"Bombproof",          kArmoredWarrior, 2,      1, {},        {}, ShrugsOffBombs},
    {"LuckyParrot",        kAnneBonny,      kPlain, 1, {341},     {100, 1}, IsLucky},
    {"Plunder",            kAnneBonny,      1,      1, {341},     {}, Plunders},
    {"PowderKeg",          kAnneBonny,      2,      2, {342},     {250, kAll, kFire}},
    {"FireGolem",          kFireGolem,      kPlain, 1, {},        {100, 2, kFire}},
    {"EmberHeart",         kFireGolem,      1,      1, {251},     {50, 4, kFire, 6}, Burns},
    {"HalfThere",          kGladiator,      kPlain, 1, {261},     {100, 1}, Dodges},
    {"Net",                kGladiator,      1,      1, {},        {100, 3, kCold}},
    {"SecondWind",         kGladiator,      2,      1, {261},     {}, HealsItself},
    {"HeadlessKnight",     kHeadlessKnight, kPlain, 1, {},        {100, 2}},
    {"Pumpkin",            kHeadlessKnight, 1,      1, {271},     {300, kAll, kFire}},
    {"LastLaugh",          kHeadlessKnight, 2,      1, {},        {}, RisesOnce},
    {"IceDrake",           kIceDrake,       kPlain, 1, {},        {100, kAll, T::ATTACK_RACE_ICE}},
    {"FrostBreath",        kIceDrake,       1,      1, {281},     {150, kAll, kFreeze}},
    {"ColdBite",           kIceDrake,       2,      2, {282},     {100, kAll, kFreeze}},
    {"ThreeAtOnce",        kRobin,          kPlain, 1, {301},     {100, 1, 0, 3}, LoosesArrows},
    {"ArrowRain",          kRobin,          1,      2, {302},     {250, kAll, 0, 2}},
    {"MasterArrow",        kRobin,          2,      1, {},        {600, kAll}},
    {"Morgan",             kMorgan,         kPlain, 1, {},        {100, 4}},
    {"OldFriends",         kMorgan,         1,      1, {311},     {}, CallsSpirits},
    {"BitingBook",         kMorgan,         2,      1, {},        {200, 1}},
    {"SpiritShot",         kMorgan,         3,      1, {},        {200, kAll}},

    {"Devil",              kDevil,          kPlain, 1, {},        {100, 1}},
    {"Swing",              kDevil,          1,      2, {},        {180, 3}},
    {"Dog",                kDog,            kPlain, 1, {},        {100, 1}},
    {"Pounce",             kDog,            1,      2, {},        {200, 1}},
    {"Pup",                kPup,            kPlain, 1, {},        {100, 1}},
    {"Tree",               kTree,           kPlain, 1, {},        {100, 1}},
    {"Roots",              kTree,           1,      1, {},        {120, 3}},
    {"Saplings",           kTree,           2,      2, {},        {}, Splits},
    {"BigDevil",           kBigDevil,       kPlain, 1, {},        {100, 2}},
    {"BellyDrum",          kBigDevil,       1,      1, {},        {120, kAll}, Pushes},
    {"Rock",               kRock,           kPlain, 1, {},        {100, 1}},
    {"Roll",               kRock,           1,      1, {},        {150, 4}, Warns},
    {"Slide",              kBread,          1,      1, {},        {150, 4}, Warns},
    {"Earth",              kEarth,          kPlain, 1, {},        {100, 4}},
    {"Quake",              kEarth,          1,      1, {},        {100, kAll}},
    {"DigIn",              kEarth,          2,      1, {},        {}, DigsIn},
    {"BlastProofEarth",    kEarth,          3,      1, {},        {}, SuffersOneBlast},
    {"Sprint",             kBomb,           1,      1, {},        {}, Sprints},
    {"Burst",              kBomb,           2,      1, {},        {150, 4}},
    {"DyingFuse",          kBomb,           3,      1, {},        {150, 4}, BurstsWhenKilled},
    {"OneEye",             kOneEye,         kPlain, 1, {},        {100, 1}},
    {"Gaze",               kOneEye,         1,      1, {},        {300, kAll}, Warns},
    {"Point",              kOneEye,         2,      2, {},        {100, 1}, Points},
    {"FireTree",           kFireTree,       kPlain, 1, {},        {100, 1, kFire}},
    {"Embers",             kFireTree,       1,      1, {},        {120, kAll, kFire, 2}},
    {"DevilGunner",        kDevilGunner,    kPlain, 1, {},        {100, 1}},
    {"Shell",              kDevilGunner,    1,      1, {},        {150, kAll}},
    {"BoneShot",           kDevilGunner,    2,      1, {},        {200, kAll}},
    {"DevilKnight",        kDevilKnight,    kPlain, 1, {},        {100, 2}},
    {"Cut",                kDevilKnight,    1,      1, {},        {250, kAll}, Warns},
    {"Slam",               kDevilKnight,    2,      1, {},        {300, kAll, kStun}, Warns},
    {"RoyalKnight",        kDevilRoyalKnight, kPlain, 1, {},      {100, 2}},
    {"Thrust",             kDevilRoyalKnight, 1,    1, {},        {200, kAll}, Warns},
    {"BurningCape",        kDevilRoyalKnight, 2,    1, {},        {25, 4, kFire, 5}, Burns},
    {"BlastProofGunner",   kDevilGunner,    3,      1, {},        {}, SuffersOneBlast},
    {"ParryBlows",         kDevilRoyalKnight, 3,    1, {},        {}, Parries<T::ATTACK_TYPE_MELEE>},
    {"ParryShots",         kDevilRoyalKnight, 4,    1, {},        {}, Parries<T::ATTACK_TYPE_RANGE>},
    {"Dragon",             kDragon,         kPlain, 1, {},        {100, 3}},
    {"Breath",             kDragon,         1,      1, {},        {150, kAll, kFire}, Warns},
    {"Meteor",             kDragon,         2,      1, {},        {150, kAll, kFire, 2}, Warns},
};
// clang-format on

const std::vector<UnitPerkDefinition>& Perks() {
    // Returned by reference because callers keep iterators into it. std::ranges::find on a
    // temporary vector would give nothing that can be dereferenced.
    return *engine::Resources::Load<std::vector<UnitPerkDefinition>>("Data/UnitPerks");
}

// Gives the first chance found among the skill's conditions. A skill without one gives 0, which
// AddCommonFacts takes as nothing to enter.
float ChanceOf(const InfoSkillUnit& skill) {
    for (const ListConditionAction& group : skill.listDkUseSkill)
        for (const ConditionAction& condition : group.dkActions)
            if (condition.typeDk == T::DKACTION_XAC_SUAT) return float(condition.indexAction);
    return 0;
}

// Adds what any trial shows; a fact that its play has found stays.
void AddCommonFacts(const Trial& trial, float chance, Facts& facts) {
    // One measurement goes in under several attributes, since perks promise the same number under
    // different ones. A zero means that the trial has not shown the thing, and is left out.
    auto add = [&](std::initializer_list<int> attributes, float value) {
        for (int attribute : attributes)
            if (value != 0) facts.emplace(attribute, value);
    };
    add({IDs::ATT_DMG, IDs::ATT_DMG_AOE}, trial.Strongest());
    add({IDs::ATT_SPREAD_ATK}, float(trial.Victims()));
    add({IDs::ATT_COOLDOWN}, trial.coolDown);
    add({IDs::ATT_STUN_DURATION}, trial.stunSeconds);
    add({IDs::ATT_DURATION}, trial.chillSeconds);
    // The dummy's time scale turned into a loss of speed: a pace of 0.7 gives 30 percent.
    add({IDs::ATT_BUFF_PERCENT_MOVE_SPEED}, 100 * (1 - trial.pace));
    add({IDs::ATT_LIMIT}, float(trial.attacksUntilUse));
    add({IDs::ATT_STUN_CHANCE, IDs::ATT_KNOCKBACK_CHANCE, IDs::ATT_FREEZE_CHANCE, IDs::ATT_SMASH_ATK,
         IDs::ATT_PERCING_BULLET},
        chance);
}

// Health is counted in whole points, of which an attack may have few.
float Leeway(float promised) { return promised < 19 ? 0.15f : 4; }

class EachSkill : public testing::TestWithParam<Case> {};

// The order matters: the rank is tried before any time passes, the play runs next, and the common
// facts come after it, so that they fill only the gaps it has left.
TEST_P(EachSkill, DoesWhatItSays) {
    const Case& one = GetParam();
    Trial trial(one.unit, one.skill, one.rank);
    float chance = 0;
    // A plain attack has no skill data, hence no rank to try and a chance of 0.
    if (const InfoSkillUnitData* skill = trial.Skill()) {
        chance = ChanceOf(skill->basedata);
        // A reference into the unit, lowered for one check and put back before the play. A skill
        // of rank 2 must be inactive at rank 1, whereas one of rank 1 must be active even at 0.
        int& rank = trial.unit->infoUnit.rankUnit;
        --rank;
        EXPECT_EQ(skill->CheckActive(trial.unit->baseUnitData), rank == 0) << "a rank earlier";
        ++rank;
    }
    Facts facts;
    one.play(trial, facts);
    testing::Message wounds;
    for (const Trial::Wound& wound : trial.wounds)
        wounds << wound.percent << "% to dummy " << wound.dummy << " at " << wound.second << " s; ";
    // Adds the list of wounds to every failure from here to the end of the test.
    SCOPED_TRACE(wounds);
    // The leeway here is 4 points. For a row without harm that alone would let a small wound pass,
    // but the count of victims below must then be 0.
    EXPECT_NEAR(trial.Strongest(), one.harm.strongest, Leeway(100));
    EXPECT_EQ(trial.Victims(), one.harm.victims);
    if (one.harm.victims > 0) {
        EXPECT_EQ(trial.element, one.harm.element);
        EXPECT_EQ(int(trial.OnFirstVictim().size()), one.harm.hits);
    }
    EXPECT_EQ(trial.battle.Errors(), "");

    AddCommonFacts(trial, chance, facts);
    for (int id : one.perks) {
        // The result is dereferenced as it is, so each id in a row has to exist in Data/UnitPerks.
        const UnitPerkDefinition& perk = *std::ranges::find(Perks(), id, &UnitPerkDefinition::id);
        EXPECT_EQ(perk.requiredRank, one.rank) << perk.name;
        // A perk with two halves has a case for each: its first number is the plain attack's, the others the
        // skill's.
        const bool isShared = std::ranges::count(kCases, one.perks, &Case::perks) > 1;
        for (const auto& promise : perk.Attributes) {
            // Perk 261 is in two rows with the same list: HalfThere, a plain attack, checks only
            // the first attribute, and SecondWind checks the rest. The addresses can be compared
            // because the loop refers to the elements themselves.
            if (isShared && (&promise == &perk.Attributes[0]) != (one.skill == kPlain)) continue;
            // An attribute that nothing has filled reads as 0 here, so a promise that was never
            // shown fails. A promise of 8 allows 7.85 to 8.15, and one of 30 allows 26 to 34.
            EXPECT_NEAR(facts[promise.id], promise.value, Leeway(promise.value))
                << perk.name << ", attribute " << promise.id;
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Cast, EachSkill, testing::ValuesIn(kCases), testing::PrintToStringParamName());

// A base stands beside the lane and is as deep as all of it, so that what is aimed at its middle would miss.
class EachHarmfulSkill : public testing::TestWithParam<Case> {};

// Does not use the row's own play or its numbers, only that the one target is hurt.
TEST_P(EachHarmfulSkill, AlsoHurtsABase) {
    const Case& one = GetParam();
    Trial trial(one.unit, one.skill, one.rank, Trial::Target::Base);
    EXPECT_TRUE(trial.Watch(4));
    EXPECT_EQ(trial.Victims(), 1);
    // The unit must not have walked past the base to hurt it. Absolute values serve both sides, as
    // heroes and devils come from opposite ends.
    EXPECT_LT(std::abs(trial.unit->baseUnitData.position.x),
              std::abs(trial.dummies[0]->baseUnitData.position.x));
    EXPECT_EQ(trial.battle.Errors(), "");
}

// Leaves out the rows without victims and the eight named here. The names are compared by their
// text, so whoever renames such a row in kCases must rename it here too, or it comes back in.
std::vector<Case> CasesForBases() {
    const std::set<std::string_view> others{"Overload", "ShockWave", "Pounce", "Roll",
                                            "Slide",    "DyingFuse", "Gaze",   "Point"};
    std::vector<Case> cases(std::begin(kCases), std::end(kCases));
    std::erase_if(cases, [&](const Case& one) { return one.harm.victims == 0 || others.contains(one.name); });
    return cases;
}
INSTANTIATE_TEST_SUITE_P(Cast, EachHarmfulSkill, testing::ValuesIn(CasesForBases()),
                         testing::PrintToStringParamName());

// Fails as soon as the data gain a skill or a perk that no row mentions. Skills of the type
// SKILL_TYPE_INTO_UNIT_LINK are excused, and plain attacks are not asked for.
TEST(Cast, NoSkillAndNoPerkIsWithoutACase) {
    BattleRun battle;
    for (const CharacterDefinition& row :
         *engine::Resources::Load<std::vector<CharacterDefinition>>("Data/Units"))
        for (const InfoSkillUnit& skill : BattleRun::Design(row.oldId).arrInfoSkillUnit) {
            auto shows = [&](const Case& one) { return one.unit == row.oldId && one.skill == skill.id; };
            EXPECT_TRUE(skill.typeSkill == T::SKILL_TYPE_INTO_UNIT_LINK || std::ranges::any_of(kCases, shows))
                << "kCases wants a case for skill " << skill.id << " of " << row.name;
        }
    for (const UnitPerkDefinition& perk : Perks()) {
        auto shows = [&](const Case& one) { return std::ranges::count(one.perks, perk.id) > 0; };
        EXPECT_TRUE(std::ranges::any_of(kCases, shows))
            << "kCases wants a case for the perk " << perk.id << ", " << perk.name;
    }
}

// The cases take a chance from the design. It is drawn whenever a plan ends, and must still count once a
// blow.
TEST(Cast, AChanceIsDrawnOnceForEachBlow) {
    constexpr int kBlows = 150;
    Trial trial(kFighter, 1, 1);
    InfoSkillUnitData& skill = *trial.Skill();
    // Look takes the cooldown away after the first use, as a trial normally wants a single one.
    // This gives it back at each step, so that only the chance decides between skill and plain
    // attack.
    trial.battle.stepped.Add([&] { skill.isCdDone = true; });
    // Plain attacks and uses of the skill together make up the blows, and the share of the uses
    // among them should be the chance. With 150 blows one standard deviation is at most about 4
    // points.
    auto blows = [&] { return trial.unit->baseUnitData.countAttackUnit + skill.countUseSkill; };
    ASSERT_TRUE(trial.battle.Until([&] { return blows() >= kBlows; }, 400));
    EXPECT_NEAR(100.0 * skill.countUseSkill / kBlows, ChanceOf(skill.basedata), 8);
}

}  // namespace cast_test
