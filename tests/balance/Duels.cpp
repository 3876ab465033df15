#include "balance/Duels.h"

#include <algorithm>
#include <iomanip>
#include <iostream>
#include <sstream>

#include "balance/SideBySide.h"
#include "battle/effects/Cast.h"
#include "battle/player/BattleRun.h"
#include "engine/data/Json.h"
#include "engine/data/Resources.h"
#include "model/economy/LogicAPI.h"
#include "model/heroes/UnitDefinitions.h"
#include "units/unit/BrainUnit.h"

namespace Duels {
namespace {

using namespace Cast;

constexpr float kPurse = 72, kMostSeconds = 90;
constexpr int kGuardsInFront = 2, kDevilsInFront = 3;
constexpr float kHeroesFront = -2.5f, kDevilsFront = 3.5f;

const std::vector<CharacterDefinition>& Table() {
    return *engine::Resources::Load<std::vector<CharacterDefinition>>("Data/Units");
}
const CharacterDefinition& RowOf(int idUnit) {
    return *std::ranges::find(Table(), idUnit, &CharacterDefinition::oldId);
}

// Armies stand five abreast, the first row nearest to the enemy.
engine::Vec2 PlaceInRanks(float front, int index) {
    constexpr float kLanes[] = {-2.3f, -1.9f, -2.7f, -1.5f, -3.1f};
    return {front + std::copysign(0.4f, front) * float(index / 5), kLanes[index % 5]};
}

BattleSetup::Hero HeroAfter(int won, int idUnit) {
    constexpr int kLevelsOfARank = LogicAPI::HERO_LEVEL_MAX - 1;
    return {RowOf(idUnit).id, won % kLevelsOfARank + 1, won / kLevelsOfARank + 1};
}

void PlaceDevils(int idUnit, int count, float front, float factor) {
    const CharacterDefinition& row = RowOf(idUnit);
    engine::Json entry{{"rank", 2},
                       {"hpAdd", int(row.hp * (factor - 1))},
                       {"atkAdd", int(std::max(row.meleeAtk, row.rangeAtk) * (factor - 1))}};
    for (int i = 0; i < count; ++i)
        BattleRun::Place(idUnit, BattleRun::kDevils, PlaceInRanks(front, i), entry.dump());
}

void Muster(int hero, const Foe& foe) {
    const float price = float(RowOf(hero).foodRequired);
    const float heroes = std::max(std::round(kPurse / price), 1.f);
    const float devils = std::max(std::round(heroes * price / foe.price), 1.f);
    for (int i = 0; i < kGuardsInFront; ++i) BattleRun::Send(kGuard, PlaceInRanks(kHeroesFront, i + 1));
    for (int i = 0; i < int(heroes); ++i) BattleRun::Send(hero, PlaceInRanks(kHeroesFront - 1, i));
    PlaceDevils(kDevil, kDevilsInFront, kDevilsFront, foe.stageFactor);
    // What whole devils miss of the price, they make up in strength.
    PlaceDevils(foe.devil, int(devils), kDevilsFront + 0.6f,
                foe.stageFactor * heroes * price / (devils * foe.price));
}

float HealthOf(int side) {
    float health = 0;
    for (const BaseUnit* unit : BattleRun::Units(side))
        if (unit->baseUnitData.typeVatThe == TypeManager::VATTHE_UNIT) health += float(unit->unitHpData.hp);
    return health;
}

void TapWhoeverIsReady() {
    for (BaseUnit* hero : BattleRun::Units(BattleRun::kHeroes))
        if (hero->infoUnit.updateTimeSpeedAttack && hero->iconTouchSkill &&
            hero->iconTouchSkill->ActiveSelf() &&
            hero->baseUnitData.actionState == TypeManager::UNIT_STATE_IDLE)
            hero->TouchEventSkillTrigger();
}

// A hero's mean results against all foes, as a line of numbers.
std::string FightAll(int hero, const std::vector<uint64_t>& seeds) {
    engine::Log::SetPrinted(false);
    BattleRun battle;
    std::string line;
    for (const Foe& foe : Foes()) {
        int sum = 0;
        for (uint64_t seed : seeds) sum += Fight(battle, hero, foe, seed);
        line += std::to_string(sum / int(seeds.size())) + " ";
    }
    std::cerr << battle.Errors();
    return RowOf(hero).name + "\n" + line + "\n";
}

// Prints a hero's row of the table, and gives what is wrong with it.
std::string PrintRow(int hero, std::istream& results) {
    std::string name, faults;
    std::getline(results >> std::ws, name);
    std::cout << std::left << std::setw(16) << name << std::right;
    int wins = 0;
    for (const Foe& foe : Foes()) {
        int result = 0;
        results >> result;
        const bool isAnswer = std::ranges::count(foe.answers, hero) > 0;
        std::cout << std::setw(6) << result << (isAnswer ? '*' : ' ');
        wins += result > 0;
        if (isAnswer && result <= 0) faults += name + " is no answer to " + foe.name + ".\n";
    }
    std::cout << std::setw(6) << wins << "\n";
    if (wins == 0) faults += name + " beats nobody.\n";
    if (wins == int(Foes().size())) faults += "Nobody beats " + name + ".\n";
    return faults;
}

}  // namespace

std::span<const Foe> Foes() {
    static const Foe kFoes[] = {
        {"Devil", kDevil, 6.5f, 10, 1.6f, {kGuard, kKnight}},
        {"Dog", kDog, 5.5f, 10, 1.6f, {kFighter, kWaterWitch}},
        {"Pup", kPup, 2.2f, 10, 1.6f, {kGunner, kKnight}},
        {"Bread", kBread, 20, 10, 1.6f, {kGunner, kWitch}},
        {"Tree", kTree, 23, 19, 2.3f, {kGunner, kBlacksmith, kFireGolem}},
        {"Big", kBigDevil, 29, 19, 2.3f, {kWitch, kDarkWitch, kGladiator}},
        {"Rock", kRock, 39, 28, 2.9f, {kWitch, kDarkWitch}},
        {"Earth", kEarth, 24, 28, 2.9f, {kGunner, kRobin}},
        {"Bomb", kBomb, 5.5f, 37, 3.1f, {kGunner, kWitch, kArmoredWarrior}},
        {"Eye", kOneEye, 18, 37, 3.1f, {kGunner, kFighter, kIceDrake}},
        {"Ember", kFireTree, 29, 46, 3.2f, {kWaterWitch, kIceDrake}},
        {"Gunner", kDevilGunner, 16, 55, 3, {kFighter, kRoyalGuard, kGladiator}},
        {"Knight", kDevilKnight, 74, 64, 2.9f, {kWitch, kFighter, kAnneBonny}},
        {"Royal", kDevilRoyalKnight, 98, 73, 2.7f, {kBlacksmith, kArmoredWarrior, kWaterWitch}},
        {"Dragon", kDragon, 104, 81, 2.5f, {kRobin, kWaterWitch, kFireGolem}},
    };
    return kFoes;
}

int Fight(BattleRun& battle, int hero, const Foe& foe, uint64_t seed) {
    BattleSetup setup{.won = foe.won, .team = {HeroAfter(foe.won, kGuard)}, .truck = foe.won, .seed = seed};
    if (hero != kGuard) setup.team.push_back(HeroAfter(foe.won, hero));
    if (!battle.Start(setup)) return 0;
    MainGamePlay& game = BattleRun::Game();
    const BaseUnit& truck = *game.baseUnitA;
    truck.brainUnit->SetTimeScale(0);
    Muster(hero, foe);
    battle.Step();

    const float heroes = HealthOf(BattleRun::kHeroes), devils = HealthOf(BattleRun::kDevils);
    auto heroesLeft = [&] {
        float ofTruck = float(truck.unitHpData.maxHp - truck.unitHpData.hp);
        return std::clamp((HealthOf(BattleRun::kHeroes) - ofTruck) / heroes, 0.f, 1.f);
    };
    auto devilsLeft = [&] { return std::min(HealthOf(BattleRun::kDevils) / devils, 1.f); };
    // A side is beaten when it has stayed down for a while: one hero rises again.
    constexpr float kLook = 0.2f, kCountOut = 2.5f;
    for (float seconds = 0, down = 0; seconds < kMostSeconds && down < kCountOut; seconds += kLook) {
        TapWhoeverIsReady();
        battle.Pass(kLook);
        down = heroesLeft() > 0 && devilsLeft() > 0 ? 0 : down + kLook;
    }
    return int(std::lround(100 * (heroesLeft() - devilsLeft())));
}

}  // namespace Duels

int PrintDuels(std::vector<uint64_t> seeds) {
    using namespace Cast;
    constexpr int kAll[] = {kGuard,     kGunner,    kKnight,     kFighter,        kWaterWitch,
                            kDarkWitch, kWitch,     kBlacksmith, kRoyalGuard,     kArmoredWarrior,
                            kAnneBonny, kFireGolem, kGladiator,  kHeadlessKnight, kIceDrake,
                            kRobin,     kMorgan};
    if (seeds.empty()) seeds = {1, 2, 3};
    std::vector<std::function<std::string()>> jobs;
    for (int hero : kAll) jobs.emplace_back([hero, &seeds] { return Duels::FightAll(hero, seeds); });
    std::stringstream results;
    if (!RunSideBySide(jobs, results)) {
        std::cerr << "A duel has crashed.\n";
        return 1;
    }

    std::cout << "Health left in percent, less the devils'. A star marks who is meant to be an answer.\n"
              << std::setw(16) << "";
    for (const Duels::Foe& foe : Duels::Foes()) std::cout << std::setw(6) << foe.name << ' ';
    std::cout << "  wins\n";
    std::string faults;
    for (int hero : kAll) faults += Duels::PrintRow(hero, results);
    std::cout << faults;
    return !faults.empty();
}
