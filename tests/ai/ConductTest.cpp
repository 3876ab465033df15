/*
 * Plays battles and judges the units from outside, by position, action, plan and target, without
 * looking into the code that decides them. Many tests set up a field and call Watch, which steps
 * the battle and hands the units to Note. Note keeps counts for each unit in habits; Watch fails a
 * unit that runs on the spot or lacks a plan for too long, and the tests add limits of their own.
 * The counts live on from one Watch to the next until habits is cleared. The last test plays whole
 * stages without the fixture and keeps a smaller record itself.
 */
#include <cmath>
#include <cstdlib>
#include <map>
#include <set>

#include "ai/AiBattle.h"
#include "ai/DrawnMap.h"
#include "ai/paths/PathfindingGridSetup.h"
#include "ai/paths/SystemUpdatePathfindingUnit.h"
#include "battle/player/BattlePlayer.h"
#include "engine/TestFolder.h"
#include "engine/base/Random.h"
#include "engine/jobs/Jobs.h"
#include "engine/storage/Files.h"
#include "model/ConfigGP.h"
#include "units/skills/ControlSkillUnit.h"

namespace {

// How the shared plan sets look from outside.
class Conduct : public AiBattle {
protected:
    static constexpr int kDrake = 15;  // flies

    // One unit's record. The longest fields keep the worst streak, while the steps fields beside
    // them fall back to 0 when the streak breaks. The starting values stand for the step before
    // the first, so a unit first seen facing right begins with one turn.
    struct Habits {
        engine::Vec2 place;
        int actionState = 0, target = -1, formerTarget = -1;
        bool facingRight = false;
        int stepsOnTheSpot = 0, longestOnTheSpot = 0, stepsWithoutPlan = 0, longestWithoutPlan = 0;
        int turns = 0, starts = 0, returns = 0;  // of its face; of a run; to the target that it had before
    };

    // The limits are checked after the last step, on the longest streaks, so a failure names the
    // unit but not the moment. A second Watch judges the streaks of the first again, as nothing is
    // emptied here.
    void Watch(float seconds) {
        for (float time = 0; time < seconds; time += BattleClock::kStepSeconds) {
            battle.Step();
            for (BaseUnit* unit : battle.Units())
                if (unit->brainUnit->timeScale > 0 && unit->baseUnitData.myRace != T::TAG_INDEX_SOUL)
                    Note(*unit);
        }
        for (const auto& [key, unit] : habits) {
            // Both limits count steps, not seconds, so a change of kStepSeconds changes how strict
            // they are.
            EXPECT_LE(unit.longestOnTheSpot, 25) << "unit " << key << " ran on the spot";
            EXPECT_LE(unit.longestWithoutPlan, 3) << "unit " << key << " had no plan";
        }
    }

    // Compares the unit with what the last call left in its record and then overwrites that, so it
    // has to run once per step. Steps taken outside Watch are not seen and look like one jump.
    void Note(const BaseUnit& unit) {
        const BaseUnitData& now = unit.baseUnitData;
        Habits& h = habits[unit.Key()];
        const bool runs = now.actionState == T::UNIT_STATE_RUN && ActionOf(unit) != T::ACTION_BE_HIT;
        // The distance is measured from an anchor that stays put until the unit is 0.12 away, not
        // from the last step, so slow progress counts as well. At 0.05 a step the distances are
        // 0.05, 0.10 and 0.15, and the third step ends the streak.
        const bool stays = runs && (engine::Vec2(now.position) - h.place).Length() < 0.12f;
        h.stepsOnTheSpot = stays ? h.stepsOnTheSpot + 1 : 0;
        if (!stays) h.place = now.position;
        h.stepsWithoutPlan = PlanOf(unit) == T::KEHOACH_NONE ? h.stepsWithoutPlan + 1 : 0;
        h.longestOnTheSpot = std::max(h.longestOnTheSpot, h.stepsOnTheSpot);
        h.longestWithoutPlan = std::max(h.longestWithoutPlan, h.stepsWithoutPlan);
        h.turns += now.facingRight != h.facingRight;
        h.starts += runs && h.actionState != T::UNIT_STATE_RUN;
        // Targets 4, 7, 4 make one return: the change to 7 moves 4 into formerTarget, where the
        // next change finds it. Losing the target is a change too, so 4, -1, 4 also makes one.
        if (now.keyDicMainTarget != h.target) {
            h.returns += now.keyDicMainTarget > 0 && now.keyDicMainTarget == h.formerTarget;
            h.formerTarget = std::exchange(h.target, now.keyDicMainTarget);
        }
        // Saved last, because the turns and starts above are found by comparing with the values of
        // the step before.
        h.actionState = now.actionState;
        h.facingRight = now.facingRight;
    }

    // From x -3.5 to 3.5.
    void LayGround(std::vector<std::string> rows) {
        // Open ground on both sides lets units start well outside the drawing. The 20 cells of 0.5
        // take up 10, so the first drawn cell lies at -13.25 + 10 = -3.25.
        for (std::string& row : rows) row = std::string(20, '.') + row + std::string(20, '.');
        const PathfindingInBgData map = DrawnMap(rows, {-13.25f, -3.25f});
        battle.Game().LoadInfoPath(&map);
    }
    // The braces fix the order of the draws, x before y, so the same random state gives the same
    // place.
    static engine::Vec2 Somewhere(float fromX, float toX) {
        return {engine::Random::Range(fromX, toX), engine::Random::Range(-3.3f, -1.3f)};
    }

    std::map<int, Habits> habits;
};

}  // namespace

TEST_F(Conduct, TwoWhoRunAtEachOtherMeetWhateverTheirLanes) {
    // The guard keeps to the lane at -1.3, so the devil comes 2, then 0.9, then 0 away from it in
    // depth.
    for (float y : {-3.3f, -2.2f, -1.3f}) {
        BaseUnit& guard = Hero(kGuard, {-2, -1.3f});
        BaseUnit& devil = Devil(kDevil, {2.3f, y});
        Watch(5);
        // Had they run past each other, the guard would now stand to the right of the devil.
        EXPECT_LT(guard.baseUnitData.position.x, devil.baseUnitData.position.x) << y;
        EXPECT_TRUE(guard.unitHpData.Share() < 1 && devil.unitHpData.Share() < 1) << y;
        // Ends this pair before the next lane, whose two are meant to find nobody but each other.
        for (BaseUnit* unit : {&guard, &devil}) unit->DieBienMatLuon();
    }
}

TEST_F(Conduct, AnArmyFormsRanksAndKeepsCalm) {
    for (int i = 0; i < 6; ++i) {
        Hero(kGuard, Somewhere(-5, -3));
        Hero(kGunner, Somewhere(-7, -6));
        Devil(kDevil, Somewhere(3, 5));
        Devil(kDevil, Somewhere(4, 6));
    }
    Watch(7);
    // The first 7 seconds are for forming up. Clearing the record keeps that bustle out of the
    // counts checked below.
    habits.clear();
    Watch(8);

    std::vector<float> shooters;
    for (BaseUnit* gunner : battle.Units(BattleRun::kHeroes, kGunner))
        shooters.push_back(gunner->baseUnitData.position.x);
    // Measured from the foremost shooter, so a single guard who hangs back among the gunners fails
    // the test.
    for (BaseUnit* guard : battle.Units(BattleRun::kHeroes, kGuard))
        EXPECT_GT(guard->baseUnitData.position.x, std::ranges::max(shooters) + 2);
    // Shooters crowded onto one x would give 0 here.
    EXPECT_GT(std::ranges::max(shooters) - std::ranges::min(shooters), 0.3f);
    for (const auto& [key, unit] : habits) {
        // A hero who faces right has one turn already from its fresh record, which leaves it two
        // real ones.
        EXPECT_LE(unit.turns, 3) << key;
        EXPECT_LE(unit.starts, 8) << key;
        EXPECT_LE(unit.returns, 2) << key;
    }
}

TEST_F(Conduct, WalkersGoRoundWallsAndWaterAndFlyersCross) {
    // A slalom for those who walk from right to left: the water leaves a gap in the fourth row
    // only, the middle wall blocks that row and the one below, and the left wall blocks the three
    // rows above. They have to go low, high and low again, while a flyer may cross the water but
    // not the walls.
    LayGround({"..##.....~~...", "..##.....~~...", "..##.....~~...", ".....##.......", ".....##..~~..."});
    BaseUnit& guard = Hero(kGuard, {-4.5f, -1.5f});
    // The guard is bait: it stays at the far left and draws the devils through the whole field.
    guard.brainUnit->SetTimeScale(0);
    // The design is changed before the flyer is placed, so that the unit is made with it.
    BattleRun::Design(kDog).typeMove = T::TYPE_UNIT_MOVE_FLY;
    BattleRun::Design(kDog).personalities = {T::TYPE_PERSONALITY_UNIT_NORMAL};
    BaseUnit& flyer = Devil(kDog, {4, -1.5f});
    std::vector<BaseUnit*> walkers;
    for (float y : {-1.3f, -2.1f, -2.7f, -3.3f}) walkers.push_back(&Devil(kDevil, {4, y}));

    auto groundOf = [&](const BaseUnit& unit) {
        return battle.Game().GetTypeNodeFindingpath(unit.baseUnitData.position);
    };
    bool crossed = false, trespassed = false;
    // The flags can only go up, so one step on the wrong ground at any time in the 14 seconds is
    // remembered.
    battle.stepped.Add([&] {
        crossed |= groundOf(flyer) == T::NODE_FINDPATH_WATER;
        trespassed |= groundOf(flyer) == T::NODE_FINDPATH_WALL;
        for (const BaseUnit* walker : walkers) trespassed |= groundOf(*walker) != T::NODE_FINDPATH_GROUND;
    });
    Watch(14);
    EXPECT_TRUE(crossed);
    EXPECT_FALSE(trespassed);
    // The flyer joins the list only after the watching, as the check above would take its flight
    // over water for trespassing.
    walkers.push_back(&flyer);
    // The left wall begins at x -2.5, so whoever is below -3 has passed the last obstacle.
    for (const BaseUnit* unit : walkers) EXPECT_LT(unit->baseUnitData.position.x, -3) << unit->Key();
}

TEST_F(Conduct, WhoCannotGetAcrossWaitsOnTheBankUntilItCan) {
    // Six cells of 0.5 from x -3.5 put the bank at -0.5, and the water ends at 1.5. The devil at
    // 1.2 is thus out of a walker's reach, and the guard should stop at about -0.6.
    LayGround(std::vector<std::string>(5, "......~~~~...."));
    BaseUnit& guard = Hero(kGuard, {-2, -2});
    BaseUnit& devil = Dummy({1.2f, -2});
    Watch(3);
    EXPECT_NEAR(guard.baseUnitData.position.x, -0.6, 0.1);
    // Waiting means standing idle. A guard that kept its running state at the bank would break the
    // limit on running on the spot.
    EXPECT_EQ(guard.baseUnitData.actionState, T::UNIT_STATE_IDLE);
    devil.baseUnitData.isActiveMovePathfinding = false;
    MoveTo(devil, {-4, -2});
    // The foe is now on the guard's own side but behind its back, and a hero looks only ahead
    // unless it may search the whole map.
    guard.baseUnitData.isFindAllMap = true;
    battle.Step(2);
    Watch(0.5f);
    EXPECT_LT(guard.baseUnitData.position.x, -0.8f);
}

TEST_F(Conduct, AnUnusableMapIsNamedAndTheOpenFieldStandsInForIt) {
    TestFolder folder;
    engine::Files::SetDataFolder(folder.path);
    Config::gpTestStage = true;
    const auto file = ConfigGP::GetFileTool(ConfigGP::pathDirFidingPath, ConfigGP::nameFileFidingPath, 44);
    std::filesystem::create_directories(file.parent_path());
    // The file can be read and has a size, but lists no cells.
    engine::Files::Write(file, R"({"width": 2, "height": 2})");
    battle.Game().LoadPath(44);
    // Both settings are global and would outlive this test, so they are put back before anything
    // is checked.
    Config::gpTestStage = false;
    engine::Files::SetDataFolder({});
    // The exchange empties the error list while reading it, so the expected line does not stay
    // behind as an error of the battle.
    EXPECT_EQ(std::exchange(battle.run.errors, {}),
              std::vector<std::string>{
                  "The path map of background 44 is unusable: its walls and water are missing"});
    // A grid wider than 2 shows that the size in the file was not taken over.
    EXPECT_GT(battle.Game().pathfindingGridSetup->gridSize.x, 2);
}

TEST_F(Conduct, NoPoolOfTheGameHidesAFlyerFromThoseWhoWalk) {
    for (int idBg : {3, 6, 9}) {
        battle.Game().LoadPath(idBg);
        // Fetched anew after each LoadPath, as it must be the grid of the background just loaded.
        const PathfindingGridSetup& ground = *battle.Game().pathfindingGridSetup;
        for (const GirdInAreaPathfinding& cell : ground.arrGirdMap) {
            if (cell.typeNode != T::NODE_FINDPATH_WATER) continue;
            const engine::Vec2 place = ground.pathfindingGrid->GetWorldPosition(cell.x, cell.y);
            BaseUnit& drake = Hero(kDrake, place);
            drake.brainUnit->SetTimeScale(0);
            // The devil starts 2.6 to the right of the drake. For the two lowest rows it takes the
            // lowest lane, for the others the highest.
            BaseUnit& devil = Devil(kDevil, {place.x + 2.6f, cell.y < 2 ? -3.3f : -1.3f});
            EXPECT_TRUE(battle.Until([&] { return drake.unitHpData.Share() < 1; }, 8))
                << "background " << idBg << ", cell " << cell.x << ", " << cell.y;
            for (BaseUnit* unit : {&drake, &devil}) unit->DieBienMatLuon();
            // Two steps between the cells let the old pair go before the next is placed.
            battle.Step(2);
        }
    }
}

TEST_F(Conduct, WhoCannotReachAFlyerOverALakeWaitsOnTheBank) {
    // Ten cells of water reach from x -2.5 to 2.5. The drake hovers near the middle, so the devil
    // coming from the right has to halt just short of 2.5.
    LayGround(std::vector<std::string>(5, "..~~~~~~~~~~.."));
    Hero(kDrake, {0.2f, -2}).brainUnit->SetTimeScale(0);
    BaseUnit& devil = Devil(kDevil, {4, -2.8f});
    Watch(5);
    EXPECT_NEAR(devil.baseUnitData.position.x, 2.55, 0.1);
    EXPECT_EQ(devil.baseUnitData.actionState, T::UNIT_STATE_IDLE);
}

TEST_F(Conduct, NoLeapAndNoSummonsEndsInTheWater) {
    LayGround(std::vector<std::string>(5, "....~~~~~~...."));
    // Both skills lead towards the lake, which reaches from x -1.5 to 1.5: the summons have
    // offsets to the left, and the leap goes for a drake that hovers over the water.
    GiveSkills(kDog, R"([
        {"id": 1, "typeSkill": "TIME_ACTIVE", "idSkill": "SUMMON_NEAR", "indexSkill": 1, "countDown": -1, "firstCountDown": 3,
         "idUnit": [1], "typeGroup": -1, "typeSkillSummonUnit": "NEW", "typeAppearSummon": "STAND",
         "minPos": [-1, 0], "maxPos": [-0.5, 0]},
        {"id": 2, "typeSkill": "IN_RANGE", "idSkill": "ATTACK_SKILL_TU_TAT", "indexSkill": 2, "countDown": 99,
         "sizeCollActive": [1.5, 1], "typeAttackTomUnit": 1}])");
    Hero(kDrake, {1, -2}).brainUnit->SetTimeScale(0);
    BaseUnit& dog = Devil(kDog, {3, -2});
    // The test places no kDevil itself, so the first one to appear is the summoned one.
    ASSERT_TRUE(battle.Until([&] { return !battle.Units(BattleRun::kDevils, kDevil).empty(); }, 6));
    // Makes sure that the leap took place, without which the check of the ground would prove
    // little.
    EXPECT_EQ(dog.controlSkillUnit->allSkillUnitData.ByKey(2)->countUseSkill, 1);
    for (const BaseUnit* unit : battle.Units(BattleRun::kDevils))
        EXPECT_EQ(battle.Game().GetTypeNodeFindingpath(unit->baseUnitData.position), T::NODE_FINDPATH_GROUND)
            << unit->idUnit;
}

// The look for who is at its throat finds the one, and the look on its way there the other.
TEST_F(Conduct, AShooterBetweenTwoFoesMakesUpItsMind) {
    BaseUnit& gunner = Hero(kGunner, {0, -2.3f});
    // Neither foe is nearest by both measures: the first is closer in a straight line, 1.05
    // against 1.10, the second closer along x, 0.85 against 1.05.
    Dummy({1.05f, -2.4f});
    Dummy({0.85f, -1.6f});
    Watch(6);
    EXPECT_LE(habits[gunner.Key()].returns, 1);
    EXPECT_LE(habits[gunner.Key()].starts, 3);
}

TEST_F(Conduct, InACrowdEverybodyGetsToStrike) {
    for (int i = 0; i < 24; ++i) Devil(kDevil, Somewhere(-6, -4));
    Dummy({6, -1.3f});
    for (int i = 0; i < 8; ++i) Hero(kGunner, {-1, -2});
    Watch(4);
    // Strikes from the first 4 seconds are wiped, so a unit has to strike in the last 6 to pass,
    // however busy it was before.
    for (BaseUnit* unit : battle.Units()) unit->baseUnitData.countAttackUnit = 0;
    Watch(6);
    for (const BaseUnit* unit : battle.Units())
        EXPECT_TRUE(unit->brainUnit->timeScale == 0 || unit->baseUnitData.countAttackUnit > 0) << unit->Key();
}

TEST_F(Conduct, AHeroAtTheBarrierTurnsOnItsDefender) {
    BaseUnit& barrier = Devil(Config::ID_CB_BASE_ZOMBIE, {7.36f, 0.55f});
    BaseUnit& guard = Hero(kGuard, {4, -2});
    Watch(4);
    // Without the barrier as its first target, the later check would not show that the guard
    // changed its mind.
    ASSERT_EQ(TargetOf(guard), barrier.Key());
    // The defender appears on the far side of the barrier, at 9 against 7.36, and has to come
    // within the hero's sight.
    BaseUnit& devil = Devil(kDevil, {9, -2.2f});
    Watch(6);
    EXPECT_EQ(TargetOf(guard), devil.Key());
    EXPECT_LT(devil.unitHpData.Share(), 1);
}

TEST_F(Conduct, SkillsStaminaAndStunsLeaveNoGap) {
    GiveSkills(kDevil, R"([
        {"id": 1, "typeSkill": "TIME_ACTIVE", "idSkill": "FIRST_ATTACK", "indexSkill": 2, "countDown": -1, "firstCountDown": 0.5},
        {"id": 2, "typeSkill": "TIME_ACTIVE", "idSkill": "SUMMON_NEAR", "indexSkill": 1, "countDown": -1, "firstCountDown": 2,
         "value": 2, "idUnit": [7], "typeGroup": -1, "typeSkillSummonUnit": "NEW", "typeAppearSummon": "JUMP"},
        {"id": 3, "typeSkill": "PASS_ATTACK", "idSkill": "ATTACK_SKILL_TU_TAT", "indexSkill": 1, "idAttack": 1, "countDown": 4,
         "firstCountDown": 3}])");
    // Equal lower and upper bounds take chance out of it: two attacks use up the stamina of 2, and
    // one point comes back in 0.5 seconds, so the devil is bound to tire.
    BattleRun::Design(kDevil).infoStaminaUnitData =
        Written<InfoStaminaUnitData>(R"({"minMaxStamina": 2, "maxMaxStamina": 2,
        "minTimeRegen1Stamina": 0.5, "maxTimeRegen1Stamina": 0.5, "minStaminaUseAttack": 1, "maxStaminaUseAttack": 1})");
    BaseUnit& guard = Hero(kGuard, {-3, -3});
    BaseUnit& devil = Devil(kDevil, {4, -1.5f});
    CoreMainGameHelper& ai = *battle.Game().coreMainGameHelper;
    *ai.PlansOf(kDevil) = *ai.PlansOf(27);  // which has the opening charge
    // The devil was made before its set was replaced, so its plans have to be set up again from
    // the new one.
    PlansOf(devil).Setup();

    std::set<int> plans;
    // Plans come and go within the 14 seconds, so they are gathered at each step instead of being
    // read at the end.
    battle.stepped.Add([&] { plans.insert(PlanOf(devil)); });
    Watch(14);
    // The stun comes late, when the devil has had time for its skills; the 4 seconds after it must
    // be enough for the guard to get over it.
    guard.CheckAddEffectBeAttack(T::ATTACK_RACE_STUN, 1, 0);
    battle.Hit(guard, 1, T::ATTACK_RACE_STUN);
    Watch(4);
    for (int kind : {T::KEHOACH_ACTIVE_SKILL_ATTACK, T::KEHOACH_ACTIVE_SKILL_TU_TAT, T::KEHOACH_TIRED,
                     T::KEHOACH_ATTACK})
        EXPECT_TRUE(plans.contains(kind)) << kind;
    AllSkillInfoSkillUnitData& skills = devil.controlSkillUnit->allSkillUnitData;
    // A countDown of -1 allows a single use. The third skill has 18 seconds in all, with its first
    // use from 3 and a countDown of 4, so two uses are a modest demand.
    EXPECT_EQ(skills.ByKey(1)->countUseSkill, 1);
    EXPECT_GE(skills.ByKey(3)->countUseSkill, 2);
    ASSERT_EQ(battle.Units(BattleRun::kDevils, kDog).size(), 2u);
    // They come in by a jump, and none may be left hidden after it.
    for (const BaseUnit* dog : battle.Units(BattleRun::kDevils, kDog))
        EXPECT_TRUE(dog->baseUnitData.isShowInBattle);
    EXPECT_NE(PlanOf(guard), T::KEHOACH_BE_STUN);
}

// In the first step all 400 look for a target at once, which is shared among the threads.
TEST_F(Conduct, OneThreadOrEightFightTheSameBattle) {
    const int steps = std::getenv("LONG_RUN") ? 1000 : 20;
    auto fight = [&](int threads) {
        engine::Jobs::SetThreads(threads);
        // The places below are drawn at random, so the start has to bring both fights to the same
        // random state, or the armies would differ from the outset.
        EXPECT_TRUE(battle.Start({}));
        for (int i = 0; i < 200; ++i) {
            // Odd and even turns give each side 100 units of either kind.
            battle.Place(i % 2 ? kGuard : kGunner, BattleRun::kHeroes, Somewhere(-6, 0));
            battle.Place(i % 2 ? kDevil : kDog, BattleRun::kDevils, Somewhere(0, 6));
        }
        BattleRecord record;
        record.keepsSteps = true;
        for (int step = 0; step < steps; ++step) {
            battle.Step();
            record.NoteStep();
        }
        // The number of threads is global, so it must not leak into the tests that follow.
        engine::Jobs::SetThreads(0);
        return record;
    };
    // Both fights use the fixture's one battle in turn, so what is compared are the records, down
    // to the single step. An empty text means that no difference was found.
    EXPECT_EQ(fight(1).FirstDifference(fight(8)), "");
}

// LONG_RUN=400 plays so many battles, each for up to 150 seconds.
TEST(ConductInStages, WithWaterOrWallsNobodyWadesDithersOrIsStuck) {
    constexpr int kFirstStageOfLand[] = {120, 147, 156, 174}, kStagesOfLand = 9;
    constexpr int kQuickSteps = 10, kMostQuickReturns = 3;
    // Unlike Habits, this ignores a lost target and notes when the target changed, so that only
    // hasty returns count.
    struct Mind {
        int target = -1, former = -1, stepOfChange = 0, quickReturns = 0;
        bool waded = false;
    };
    const char* longRun = std::getenv("LONG_RUN");
    BattleRun run;
    for (int i = 0; i < (longRun ? std::atoi(longRun) : 4); ++i) {
        // Battles take the four lands in turn and move one stage on after each round: battle 5
        // plays 147 + 1 = 148, and battle 36 is back at 120.
        const int stage = kFirstStageOfLand[i % 4] + i / 4 % kStagesOfLand;
        BattleSetup setup{.stage = std::to_string(stage),
                          .won = stage - 101,
                          .team = {},
                          .truck = 6,
                          .cook = 4,
                          .seed = uint64_t(i)};
        // The four ids lie 3 apart and wrap round within 1 to 16, so they differ within a team.
        // Battle 5 gets 6, 9, 12 and 15.
        for (int card = 0; card < 4; ++card) setup.team.push_back({1 + (i + 3 * card) % 16, 15, 3});
        SCOPED_TRACE("battle " + std::to_string(i) + ", stage " + setup.stage);

        std::map<int, Mind> minds;
        int step = 0;
        // Holds references to the minds and step of this round, so it has to be removed from the
        // shared run before they go out of scope.
        const engine::Delegate<void()> watch([&] {
            ++step;
            for (const BaseUnit* unit : run.Units()) {
                const BaseUnitData& now = unit->baseUnitData;
                if (now.typeVatThe != TypeManager::VATTHE_UNIT) continue;
                Mind& mind = minds[unit->Key()];
                // Judged by the unit's own way of moving, so a flyer over water has not waded. The
                // flag stays up once it is set.
                mind.waded |=
                    now.isActiveMovePathfinding &&
                    !SystemUpdatePathfindingUnit::CheckCanMove(
                        unit->checkMoveColl.typeMove, run.Game().GetTypeNodeFindingpath(now.position));
                if (now.keyDicMainTarget <= 0 || now.keyDicMainTarget == mind.target) continue;
                // From 4 to 7 at step 100 and back at step 108 counts, as 8 steps are within 10;
                // back at step 115 does not. This has to come before former and stepOfChange are
                // overwritten.
                mind.quickReturns +=
                    now.keyDicMainTarget == mind.former && step - mind.stepOfChange <= kQuickSteps;
                mind.former = std::exchange(mind.target, now.keyDicMainTarget);
                mind.stepOfChange = step;
            }
        });
        BattlePlayer player(run, BattlePlayer::Kind::Auto);
        player.mostSeconds = longRun ? 150 : 40;
        run.stepped.Add(watch);
        player.Play(setup);
        run.stepped.Remove(watch);

        EXPECT_EQ(player.record.stuck, std::vector<std::string>());
        for (const auto& [key, mind] : minds) {
            EXPECT_FALSE(mind.waded) << "unit " << key;
            EXPECT_LE(mind.quickReturns, kMostQuickReturns) << "unit " << key;
        }
    }
    // The run serves all the battles, so its errors are asked for once, at the end.
    EXPECT_EQ(run.Errors(), "");
}
