#include <gtest/gtest.h>

#include "battle/player/BattleRun.h"
#include "battle/stage/ControlStage.h"
#include "engine/scene/World.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "services/cloud/CloudInfo.h"
#include "units/ground/BaseArea.h"

namespace {

bool ComesHome(BattleRun& battle) {
    return battle.Until([] { return engine::World::IsSceneLoaded("Home"); }, 10);
}

}  // namespace

TEST(StageSetUp, TheMenusChoiceNamesTheFile) {
    struct Case {
        int menuMode, boss, idStage, mode;
    };
    constexpr int kBoss = Config::TYPE_MODE_BOSS, kDuel = Config::TYPE_MODE_DESTROY_BARRIER_PVP;
    BattleRun battle;
    for (Case test : {Case{0, 1, 103, 0}, {kBoss, 2, 56002, kBoss}, {kDuel, 1, 55001, kDuel}}) {
        battle.Prepare({.stage = "55001", .won = 2});
        Config::typeMenuInGameMode = test.menuMode;
        GameData::Instance()->GameConfigGroup()->SetPlayingBoss(test.boss);
        battle.Do("scene GamePlay");
        battle.Step(2);
        EXPECT_EQ(battle.Game().controlStage->infoStage.id, test.idStage);
        EXPECT_EQ(Config::typeModeInGame, test.mode);
        EXPECT_EQ(battle.Game().baseUnitA != nullptr, test.mode == 0);
    }
    EXPECT_EQ(battle.Errors(), "");
}

TEST(StageSetUp, AMissingStageLeadsHome) {
    BattleRun battle;
    Config::typeMenuInGameMode = Config::TYPE_MODE_BOSS;
    GameData::Instance()->GameConfigGroup()->SetPlayingBoss(12);
    battle.Do("scene GamePlay");
    EXPECT_TRUE(ComesHome(battle));
    ASSERT_EQ(battle.run.errors.size(), 1u) << battle.Errors();
    EXPECT_NE(battle.run.errors[0].find("stage560012"), std::string::npos);
}

TEST(StageSetUp, EachFaultIsOneLineAndTheRestIsPlayed) {
    BattleRun battle({.stage = R"({
        "idBG": 77, "typeEffect": 9, "typeModeGame": 2,
        "listEnemysStart": [
            {"id": 77, "amount": 1, "indexPosition": 1, "typeTag": 2},
            {"id": 1, "amount": 1, "indexPosition": 1, "typeTag": 2, "isTriggerWave": true,
             "dkTriggerWave": [{"type": 3, "indexWaveTrigger": 4}]},
            {"id": 1002, "amount": 1, "indexPosition": 1, "typeTag": 2, "idSkin": 12}],
        "waves": [{"listEnemys": [{"id": 1, "amount": 1, "indexPosition": 1}]},
                  {"listEnemys": [{"id": 7, "amount": 2, "indexPosition": 40, "typeTag": 2}]}],
        "infoArrSurfaceStart": [{"id": 12}]})"});
    battle.Pass(2.5f);
    EXPECT_EQ(battle.Errors(),
              "stage: typeModeGame: no mode 2\n"
              "stage: listEnemysStart[0]: no unit 77\n"
              "stage: listEnemysStart[1]: no trigger wave 4\n"
              "stage: listEnemysStart[2]: no barrier look 12\n"
              "stage: waves[0].listEnemys[0]: no side 0\n"
              "stage: waves[1].listEnemys[0]: no spawn point 40\n"
              "stage: infoArrSurfaceStart[0]: no ground area 12\n");
    EXPECT_EQ(battle.Units(battle.kDevils).size(), 4u);
    EXPECT_LT(battle.Units(battle.kDevils, 7).at(0)->baseUnitData.position.x, -1)
        << "on its way from mid-field";
}

TEST(StageSetUp, TheBossArmyMarchesInAndCannotLoseMeanwhile) {
    BattleRun battle({.stage = "56001", .team = {{1, 5, 2}, {2}}});
    EXPECT_EQ(battle.Game().countEnergy, 0);
    ASSERT_EQ(battle.Units(battle.kHeroes).size(), 1u);
    EXPECT_EQ(battle.Units(battle.kHeroes)[0]->infoUnit.rankUnit, 2);
    BaseUnit& minion = battle.Place(1, battle.kDevils, {8, -2});
    battle.Kill(*battle.Units(battle.kHeroes)[0]);
    battle.Step(3);
    battle.Kill(minion);
    battle.Pass(1);
    EXPECT_EQ(Config::stageGamePlay.outcome(), MainGamePlay::Outcome::Open);

    battle.Kill(*battle.Units(battle.kHeroes, 14).at(0));
    battle.Step(2);
    EXPECT_EQ(Config::stageGamePlay.outcome(), MainGamePlay::Outcome::Lost);
    EXPECT_EQ(battle.Errors(), "");
}

TEST(StageSetUp, EqualHeroesAreEquallyStrongInADuel) {
    BattleRun battle({.stage = "55001", .team = {{1, 20, 3}}});
    const BaseUnit &own = *battle.Units(battle.kHeroes).at(0), &other = *battle.Units(battle.kDevils).at(0);
    EXPECT_GT(own.unitHpData.maxHp, battle.Design(2).hp);
    EXPECT_EQ(own.unitHpData.maxHp, other.unitHpData.maxHp);
    EXPECT_EQ(own.infoUnit.atkMeleeBase, other.infoUnit.atkMeleeBase);
}

TEST(StageSetUp, TheOpponentsRecordIsNotTrusted) {
    BattleRun battle;
    battle.Prepare({.stage = "55001"});
    UserData& opponent = *CloudInfo::Instance()->m_BattleWithId;
    opponent.m_PVPSlotChoosing = {999, 2, -1, 3, 1, 1, 1};
    opponent.m_CharacterInfos = {{999, 1, 1, 1}, {2, 1, -5, 0}, {1, 1, 3, 2}};
    ASSERT_TRUE(battle.Enter());
    std::vector<std::tuple<int, int, int>> team;
    for (const BaseUnit* unit : battle.Units(battle.kDevils))
        team.emplace_back(unit->idUnit, unit->infoUnit.level, unit->infoUnit.rankUnit);
    EXPECT_EQ(team, (decltype(team){{14, 1, 1}, {2, 3, 2}}));
    EXPECT_EQ(battle.Errors(), "");

    opponent.m_CharacterInfos.clear();
    EXPECT_FALSE(battle.Enter());
    EXPECT_TRUE(ComesHome(battle));
    EXPECT_EQ(battle.Errors(), "The opponent has no hero to send\n");
}

TEST(StageSetUp, ALentHeroComesStrengthenedAndWakesTheDevils) {
    BattleRun battle;
    battle.Prepare({.stage = "101"});
    GameData::Instance()->MissionsGroup()->SetPreUnit(2);
    battle.Enter();
    const BaseUnit& gunner = *battle.Units(battle.kHeroes, 14).at(0);
    EXPECT_EQ(gunner.unitHpData.maxHp,
              3 * int(GameData::Instance()->UnitsGroup()->GetCharacterData(2)->baseData().hp));
    EXPECT_TRUE(battle.Game().isFirstSpawmUnitPlayer);
    EXPECT_EQ(battle.Errors(), "");
}

TEST(StageSetUp, TheLastLightningZoneChargesThePuddleInIt) {
    BattleRun battle({.stage = R"({
        "infoArrSurfaceStart": [{"id": 4, "timeHideAdd": 99, "infoPosSpawnCustom": {"pos": [3, -2]}},
                                {"id": 4, "timeHideAdd": 99, "infoPosSpawnCustom": {"pos": [-3, -2]}}],
        "weatherStage": {"weatherInfo": [{"id": 1, "minTime": 1, "maxTime": 2, "pos": [-3, -2]},
                                         {"id": 1, "minTime": 1, "maxTime": 2, "pos": [3, -2], "size": [1, 0.2]}]}})"});
    battle.Pass(2.5f);
    std::map<float, int> puddles;
    for (const BaseArea* area : battle.Game().listSurface)
        puddles[area->GetObject()->Position().x] = area->id;
    EXPECT_EQ(puddles[3], TypeManager::ID_AREA_SURFACE_THUNDER);
    EXPECT_EQ(puddles[-3], TypeManager::ID_AREA_SURFACE_WATER);
    EXPECT_EQ(battle.Errors(), "");
}
