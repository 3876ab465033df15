#include <gtest/gtest.h>

#include <random>

#include "battle/effects/ControlPoolsGP.h"
#include "battle/hud/ControlUIGamePlay.h"
#include "battle/player/BattlePlayer.h"
#include "battle/stage/ControlStageBase.h"
#include "engine/base/Random.h"
#include "engine/data/Resources.h"
#include "engine/jobs/Jobs.h"
#include "engine/scene/World.h"
#include "model/GameData.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "model/heroes/UnitsGroup.h"
#include "probe/Allocations.h"
#include "units/ground/BaseArea.h"

namespace {

using Player = BattlePlayer::Kind;

// Blows, shots, skills, ground, weather, waves and drops within a few seconds, and enough units for the
// systems to share their work among threads.
const BattleSetup kMelee{.stage = R"({
    "infoDropItem": {"rateDropGold": 50, "maxIndexDropGold": 9, "rateDropFood": 50, "maxIndexDropFood": 9},
    "infoArrSurfaceStart": [{"id": 1, "timeHideAdd": 99, "infoPosSpawnCustom": {"pos": [-2, -2]}},
                            {"id": 4, "timeHideAdd": 99, "infoPosSpawnCustom": {"pos": [1, -2.5]}}],
    "weatherStage": {"weatherInfo": [{"id": 1, "minTime": 1, "maxTime": 2, "pos": [0, -2.3], "size": [6, 1]}]},
    "listEnemysStart": [
        {"id": 1002, "amount": 1, "typeTag": 2, "idSkin": 1, "infoPosSpawnCustom": {"type": 1, "pos": [7.36, 0.55]}},
        {"id": 2, "amount": 12, "indexPosition": 17, "typeTag": 1, "rank": 3},
        {"id": 14, "amount": 12, "indexPosition": 17, "typeTag": 1, "rank": 2},
        {"id": 1, "amount": 20, "indexPosition": 6, "typeTag": 2, "rank": 2},
        {"id": 23, "amount": 1, "indexPosition": 6, "typeTag": 2}],
    "waves": [{"listEnemys": [{"id": 7, "amount": 9, "delaySpawm": 0.3, "indexPosition": 1, "typeTag": 2}]}]})",
                         .team = {{1, 5, 2}, {2, 5, 2}},
                         .items = {3},
                         .seed = 7};

BattleRecord RecordOf(BattleRun& run, const BattleSetup& setup, float seconds) {
    BattlePlayer player(run, Player::Keen);
    player.mostSeconds = seconds;
    player.record.keepsSteps = true;
    player.Play(setup);
    return player.record;
}

std::vector<int> StagesOfTheGame() {
    std::vector<int> ids;
    for (const auto& file : std::filesystem::directory_iterator(engine::Resources::Root() / "Datas/Map"))
        if (std::string name = file.path().stem().string(); name.starts_with("stage"))
            ids.push_back(std::stoi(name.substr(5)));
    std::erase_if(ids,
                  [](int id) { return id > 70000; });  // those of worlds end with no victory of their own
    std::ranges::sort(ids);
    return ids;
}

BattleSetup RandomSetup(std::mt19937& chance) {
    auto draw = [&](int from, int to) { return from + int(chance() % unsigned(to - from + 1)); };
    std::vector<int> stages = StagesOfTheGame();
    int stage = stages[size_t(draw(0, int(stages.size()) - 1))];
    BattleSetup setup{.stage = std::to_string(stage),
                      .won = stage < 1000 ? stage - 101 : 20,
                      .team = {},
                      .truck = draw(1, 8),
                      .cook = draw(1, 5),
                      .seed = chance()};
    for (const UnitData* unit : GameData::Instance()->UnitsGroup()->GetUnits(true, true)) {
        const auto* hero = dynamic_cast<const CharacterData*>(unit);
        if (!hero) {
            if (setup.items.size() < 2 && draw(0, 2) == 0) setup.items.push_back(unit->Id());
        } else if (engine::Resources::Find(ManagerInfoUnit::strSrc + std::to_string(hero->baseData().oldId),
                                           {".json"})) {
            setup.team.push_back({unit->Id(), draw(1, 25), draw(1, 4)});
        }
    }
    for (size_t size = size_t(draw(1, 5)); setup.team.size() > size;)
        setup.team.erase(setup.team.begin() + draw(0, int(setup.team.size()) - 1));
    return setup;
}

std::string CommandFor(const BattleSetup& setup, Player player) {
    std::string line = "battle --stage " + setup.stage + " --won " + std::to_string(setup.won) + " --team ";
    for (const auto& hero : setup.team)
        line += std::to_string(hero.id) + ":" + std::to_string(hero.level) + ":" + std::to_string(hero.rank) +
                ",";
    if (!setup.items.empty()) line += " --items ";
    for (int item : setup.items) line += std::to_string(item) + ",";
    return line + " --truck " + std::to_string(setup.truck) + " --cook " + std::to_string(setup.cook) +
           " --seed " + std::to_string(setup.seed) + " --player " + BattlePlayer::kKindNames[size_t(player)];
}

// Takes all that was meant to stay off the field and lets the rest run out; gives what is still lying about.
std::vector<std::string> LeftoversOf(BattleRun& run) {
    MainGamePlay& game = run.Game();
    game.controlUI->UnActiveAutoSpawn();
    game.controlStage->isUpdate = false;
    game.ResumeGame();
    Config::stageGamePlay.Begin();
    Config::stageGamePlay.End(BattleState::Outcome::Cleared);
    auto leftovers = [&] {
        std::vector<std::string> names = game.controlPoolsGP->ObjectsOut();
        for (const BaseUnit* unit : run.Units()) names.push_back(unit->GetObject()->Name());
        if (game.controlPoolsGP->UnitsOut() > bool(game.baseUnitA) + bool(game.baseUnitZ))
            names.push_back("a unit");
        return names;
    };
    run.Until(
        [&] {
            for (BaseUnit* unit : run.Units()) unit->DieBienMatLuon();
            for (BaseArea* area : game.listBaseArea) area->HideNow();
            return leftovers().empty();
        },
        30);
    return leftovers();
}

}  // namespace

TEST(WholeBattles, RepeatOnAnyNumberOfThreadsAndAfterAnotherBattle) {
    constexpr float kSeconds = 10;
    BattleRecord first;
    {
        BattleRun run;
        engine::Jobs::SetThreads(1);
        first = RecordOf(run, kMelee, kSeconds);
        EXPECT_EQ(run.Errors(), "");
    }
    BattleRun run;
    engine::Jobs::SetThreads(8);
    BattleSetup other = kMelee;
    other.seed = 8;
    EXPECT_NE(first.FirstDifference(RecordOf(run, other, kSeconds / 2)).find("step 0, unit"),
              std::string::npos);
    BattleRecord second = RecordOf(run, kMelee, kSeconds);
    engine::Jobs::SetThreads(0);
    EXPECT_EQ(first.FirstDifference(second), "");
    EXPECT_EQ(first.digest, second.digest);
}

// One more puff of dust in each step changes no blow. LONG_RUN=1 plays all stages so.
TEST(WholeBattles, DoNotDependOnWhatIsOnlySeenOrHeard) {
    std::vector<BattleSetup> battles{kMelee};
    if (std::getenv("LONG_RUN"))
        for (int stage : StagesOfTheGame()) {
            battles.push_back(kMelee);
            battles.back().stage = std::to_string(stage);
        }
    BattleRun run;
    for (const BattleSetup& setup : battles) {
        const float seconds = battles.size() > 1 ? 100 : 10;
        const BattleRecord plain = RecordOf(run, setup, seconds);
        struct {
            void Draw() { engine::LooksRandom::Range(0, 2); }
        } dust;
        run.stepped.Add({&dust, &decltype(dust)::Draw});
        const BattleRecord dusty = RecordOf(run, setup, seconds);
        run.stepped.Remove({&dust, &decltype(dust)::Draw});
        EXPECT_EQ(plain.FirstDifference(dusty), "") << "stage " << setup.stage.substr(0, 8);
    }
}

TEST(WholeBattles, OfFourHundredUnitsRepeatOnAnyNumberOfThreads) {
    auto recordOn = [](int threads) {
        engine::Jobs::SetThreads(threads);
        BattleRun run(BattleSetup{});
        run.PlaceCrowd(400);
        BattlePlayer player(run, Player::Idle);
        player.mostSeconds = std::getenv("LONG_RUN") ? 20 : 3;
        player.record.keepsSteps = true;
        player.PlayOn();
        EXPECT_EQ(run.Errors(), "");
        engine::Jobs::SetThreads(0);
        return player.record;
    };
    EXPECT_EQ(recordOn(1).FirstDifference(recordOn(8)), "");
}

// Seldom a pool still makes one more copy, in a step that shows more of an effect than any before.
TEST(WholeBattles, ASteadyStepAllocatesNothing) {
    constexpr int kSteps = 1500;
    BattleRun run(BattleSetup{});
    run.PlaceEndlessFight(50);
    run.Pass(90);
    auto objectsMade = [] { return engine::Object::CreateTemplate("")->Id(); };
    int growing = 0, others = 0;
    for (int step = 0; step < kSteps; ++step) {
        const int objects = objectsMade();
        const long before = CountAllocations();
        run.Step();
        if (CountAllocations() > before) ++(objectsMade() > objects + 1 ? growing : others);
    }
    EXPECT_LE(growing, 4);
    EXPECT_LE(others, 4) << "without a window, a sound is decoded when it first plays";
    EXPECT_GT(CountAllocations(), 0);
}

// LONG_RUN=1000 plays so many, each to its end.
TEST(WholeBattles, OfRandomTeamsRunCleanAndLeaveNothingBehind) {
    const char* longRun = std::getenv("LONG_RUN");
    std::mt19937 chance(unsigned(1 + GTEST_FLAG_GET(random_seed)));  // --gtest_random_seed plays others
    BattleRun run;
    for (int i = 0; i < (longRun ? std::atoi(longRun) : 3); ++i) {
        BattleSetup setup = RandomSetup(chance);
        Player kind = std::array{Player::Keen, Player::Auto, Player::Idle}[size_t(i % 3)];
        SCOPED_TRACE(CommandFor(setup, kind));
        BattlePlayer player(run, kind);
        if (!longRun) player.mostSeconds = 40;
        player.Play(setup);
        EXPECT_EQ(player.record.stuck, std::vector<std::string>());
        EXPECT_EQ(LeftoversOf(run), std::vector<std::string>());
        EXPECT_EQ(run.Errors(), "");
        run.run.errors.clear();
        run.run.log.clear();
    }
}

TEST(WholeBattles, CanBeLeftAtAnyMomentWithoutHarmToTheNext) {
    struct Moment {
        const char* name;
        BattleSetup setup;
        void (*reach)(BattleRun&);
    };
    const Moment moments[] = {
        {"in the lesson", {.stage = "101", .lessons = true}, [](BattleRun&) {}},
        {"paused, with a hero in hand", kMelee,
         [](BattleRun& run) {
             run.Game().SetActiveControlUnit(run.Units(run.kHeroes, 14).at(0)->Key());
             run.Pass(2);
             run.Tap(*run.Game().controlUI->mBtnPause->GetObject());
         }},
        {"while the army marches in", {.stage = "56001", .team = {{1}, {2}}}, [](BattleRun&) {}},
        {"under the popup of a win",
         {.stage = "102"},
         [](BattleRun& run) { run.Kill(*run.Game().baseUnitZ), run.Pass(1); }},
        {"under the popup of a loss",
         {.stage = "102"},
         [](BattleRun& run) { run.Kill(*run.Game().baseUnitA), run.Pass(1); }},
        {"in a world's slow motion", {.stage = R"({"typeModeGame": 4})"}, [](BattleRun& run) {
             run.Kill(run.Place(1, run.kDevils, {3, -2})), run.Step(3);
         }}};

    // A duel that the player loses soon: it ends only if the deaths of heroes count again.
    const BattleSetup duel{.stage = "55001", .team = {{2}}, .opponent = {{1, 25, 4}, {2, 25, 4}}};
    BattleRun run;
    BattleRecord alone = RecordOf(run, duel, 30);
    ASSERT_EQ(Config::stageGamePlay.outcome(), MainGamePlay::Outcome::Lost);
    for (const Moment& moment : moments) {
        run.Start(moment.setup);
        moment.reach(run);
        EXPECT_EQ(alone.FirstDifference(RecordOf(run, duel, 30)), "") << moment.name;
        EXPECT_EQ(run.Errors(), "") << moment.name;
    }
}

TEST(WholeBattles, ANewcomerWinsTheFirstMissionAndIdlenessLosesTheSecond) {
    BattleRun run;
    BattleResult first = BattlePlayer(run, Player::Keen).Play({.stage = "101", .lessons = true});
    EXPECT_EQ(first.outcome, "won");
    EXPECT_EQ(first.truckHealth, 1);
    BattleResult second = BattlePlayer(run, Player::Idle).Play({.stage = "102", .won = 1});
    EXPECT_EQ(second.outcome, "lost");
    EXPECT_EQ(second.truckHealth, 0);
    EXPECT_EQ(run.Errors(), "");
}

TEST(WholeBattles, TheRecordFindsAUnitThatIsStuck) {
    BattleRun run(BattleSetup{});
    BaseUnit& lame = run.Place(1, run.kDevils, {5, -2});
    lame.motitionData.moveSpeed = 0;
    BattlePlayer player(run, Player::Idle);
    player.mostSeconds = BattleRecord::kSecondsUntilStuck + 1;
    BattleResult result = player.PlayOn();
    EXPECT_EQ(result.outcome, "open");
    EXPECT_EQ(result.stuck, 1);
}
