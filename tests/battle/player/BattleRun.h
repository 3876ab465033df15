#pragma once
#include <string>
#include <vector>

#include "battle/loop/MainGamePlay.h"
#include "model/design/stage/InfoStage.h"
#include "model/design/unit/InfoUnit.h"
#include "probe/Probe.h"
#include "units/unit/BaseUnit.h"

// What a battle begins with. Heroes and items have the ids of the player's progress ("Data/Units",
// "Data/VehicleSkills").
struct BattleSetup {
    struct Hero {
        int id = 1, level = 1, rank = 1;
    };
    // An id ("104"), a file, or the text of a stage, which may leave out its background and spawn points.
    // "{}" is the truck on an empty road, where nothing ends the battle but the truck's fall.
    std::string stage = "{}";
    int won = 0;  // missions
    std::vector<Hero> team{{}};
    std::vector<int> items;
    std::vector<Hero> opponent;  // in a battle between players; none: the same team
    int truck = 1, cook = 1;     // their levels
    uint64_t seed = 1;
    bool lessons = false;  // those of the first missions are still to do
};

// A real battle in the real scene, without a window, a step to a frame:
//
//     BattleRun battle({.stage = R"({"waves": [...]})"});
//     BaseUnit& guard = battle.Place(2, kHeroes, {0, -2});
//     BaseUnit& devil = battle.Place(1, kDevils, {3, -2}, R"({"hpAdd": 500})");
//     EXPECT_TRUE(battle.Until([&] { return devil.IsDead(); }, 30));
//     EXPECT_EQ(battle.Errors(), "");
//
// Units are pooled: a reference stays good, but a little after a death it may be somebody else.
class BattleRun : public Probe {
public:
    static constexpr int kHeroes = TypeManager::TAG_INDEX_ALLY, kDevils = TypeManager::TAG_INDEX_ENEMY;

    // With the player's save, and no battle yet.
    explicit BattleRun(std::filesystem::path data = {}, const engine::ManualClock& clock = {});
    explicit BattleRun(const BattleSetup& setup) : BattleRun() { Start(setup); }
    ~BattleRun();

    // Also in place of a running battle. False when the battle did not begin; the errors say why.
    bool Start(const BattleSetup& setup) { return Prepare(setup) && Enter(); }
    // The two halves of it, for changing the save or the stage in between.
    bool Prepare(const BattleSetup& setup);
    bool Enter();
    InfoStage stage;
    // The battle that the menus would begin with the save as it is: the next mission or boss.
    bool StartNext(int menuMode, uint64_t seed);
    // A unit's design, to be changed before the first unit of that kind comes.
    static InfoUnit& Design(int idUnit);

    static MainGamePlay& Game() { return *MainGamePlay::Instance; }
    static std::vector<BaseUnit*> Units(int side = 0, int idUnit = 0);  // alive, the oldest first; 0: any
    std::string Errors() const;                                         // a line each

    void Step(int count = 1);
    void Pass(float seconds) { Step(int(std::lround(seconds / BattleMainGame::deltaTime))); }
    template <class Condition>
    bool Until(Condition holds, float mostSeconds) {
        for (float seconds = 0; seconds < mostSeconds && !holds(); seconds += BattleMainGame::deltaTime)
            Step();
        return holds();
    }
    engine::Event<> stepped;  // after each frame of Step
    double realSeconds = 0;   // that those frames took

    // By the battle's unit id, with the fields of a stage's entry.
    static BaseUnit& Place(int idUnit, int side, engine::Vec2 pos, const std::string& entry = "{}");
    // A hero of the team, by the battle's unit id, with its level, rank and perks; it costs nothing.
    static BaseUnit& Send(int idUnit, engine::Vec2 pos);
    // Two armies of mixed kinds, close to each other and that many in all.
    static void PlaceCrowd(int count, const std::string& entry = "{}");
    static void PlaceEndlessFight(int count);  // such armies, in which nobody falls; nor does the truck
    // A blast from nobody, which arrives in the next step.
    static void Hit(BaseUnit& unit, float damage, int raceAttack = TypeManager::ATTACK_RACE_NORMAL);
    static void Kill(BaseUnit& unit) { Hit(unit, 1e7f); }

    // A finger on a widget or on something on the field, in whole steps, unlike Probe's.
    void Tap(const engine::Object& object);
    void DragOntoField(const engine::Object& widget, engine::Vec2 place);

private:
    bool ReadStage(const std::string& source);
    void PrepareSave(const BattleSetup& setup);
    void PrepareMode(const BattleSetup& setup);
    bool LoadBattle(bool withOwnStage);

    std::string mStageName;
    uint64_t mSeed = 1;
};
