#include <gtest/gtest.h>

#include "engine/OneAnswer.h"
#include "engine/data/Resources.h"
#include "engine/scene/Object.h"
#include "engine/storage/Files.h"
#include "model/Config.h"
#include "model/ConfigGP.h"
#include "model/GameRun.h"
#include "model/PrintReward.h"
#include "model/art/AssetsCollection.h"
#include "model/art/GPAssetsCollection.h"
#include "model/design/BattleTables.h"
#include "model/design/InfoSurfaceAreaData.h"
#include "model/design/TypeManager.h"
#include "model/design/WorldInfoGameplay.h"
#include "model/design/paths/PathfindingInBgData.h"
#include "model/design/plans/PlanTables.h"
#include "model/design/stage/InfoWorldStage.h"
#include "model/design/tables/StageTables.h"
#include "model/design/tables/UnitTables.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "tools/debug/LoadDataFromDB.h"
#include "tools/editor/paths/AreaBuilder.h"

using engine::Json;

namespace {

// Every member of a record gets a value of its own, so that one that is lost or swapped shows.
template <class T>
void Fill(T& value, int& next);
template <class T>
void Fill(std::vector<T>& list, int& next) {
    list.resize(2);
    for (T& element : list) Fill(element, next);
}
void Fill(engine::Vec2& value, int& next) {
    Fill(value.x, next);
    Fill(value.y, next);
}
void Fill(engine::Vec3& value, int& next) {
    Fill(value.x, next);
    Fill(value.y, next);
    Fill(value.z, next);
}
template <class T>
void Fill(T& value, int& next) {
    if constexpr (engine::HasFields<T>)
        engine::ForEachField<T>([&](const char*, auto member) { Fill(value.*member, next); });
    else if constexpr (std::is_same_v<T, std::string>)
        value = std::to_string(++next);
    else
        value = T(++next);
}

template <class T>
void ExpectRoundTrip() {
    T record;
    int next = 0;
    Fill(record, next);
    std::string text = engine::WriteJsonText(engine::WriteJson(record));
    T read;
    engine::ReadJson(Json::parse(text), read, engine::JsonPlace{T::kTypeName});
    EXPECT_EQ(engine::WriteJsonText(engine::WriteJson(read)), text);
    EXPECT_GT(next, 1);
}
template <class... T>
void ExpectRoundTrips() {
    (ExpectRoundTrip<T>(), ...);
}

}  // namespace

TEST(DesignRecords, ComeBackAsTheyWereWritten) {
    TestRun run;
    ExpectRoundTrips<SetInfoStageScriptable, InfoObjMap, InfoUnit, PathfindingInBgData>();
    EXPECT_EQ(engine::FieldCount<InfoUnit>(), 85);

    // The flat tables.
    ExpectRoundTrips<InfoStageDefinition, InfoWaveDefinition, InfoEnemyWaveDefinition, InfoDropItemDefinition,
                     InfoSurfaceStartDefinition, DKTriggerWaveDefinition, DKTriggerHelpDefinition,
                     WeatherInfoDefinetion, WeatherStageInfoDefinition>();
    ExpectRoundTrips<InfoUnitDefinition, InfoAttackUnitDefinition, InfoSkillDefinition, InfoGunDefinition,
                     BoPhatSkillDefinition, InfoSkillLevel>();
    ExpectRoundTrips<JsonPlanAIUnitDefinition, JsonPlanAIUnitAllDefinition, JsonInfoPlanAIUnitDefinition,
                     InfoUnitPlanAIDefinition>();
    EXPECT_EQ(engine::FieldCount<InfoUnitDefinition>(), 85 - 7 + 23);
    EXPECT_TRUE(run.errors.empty());
}

TEST(InfoStage, FindsItsSpawnPoints) {
    TestRun run;
    InfoStage stage;
    stage.arrInfoPosSpawn = {{1, TypeManager::TYPE_SPAWN_POS_SINGLE, {3, -2}, {9, 9}, {}},
                             {2, TypeManager::TYPE_SPAWN_POS_RANDOM, {5, -3, 1}, {2, 0}, {50, 50}},
                             {3, TypeManager::TYPE_SPAWN_POS_CUSTOM, {7, -1}, {}, {}}};
    EXPECT_EQ(stage.GetPosSpawnByIdPosSpawn(1), engine::Vec3(3, -2));
    for (int i = 0; i < 20; ++i) {
        engine::Vec3 place = stage.GetPosSpawnByIdPosSpawn(2);
        EXPECT_TRUE(place.x >= 4 && place.x <= 6 && place.y == -3 && place.z == 1);
    }
    EXPECT_EQ(stage.GetPosSpawnByIdPosSpawn(4), engine::Vec3());
    EXPECT_TRUE(run.log.empty());
    EXPECT_EQ(stage.GetPosSpawnByIdPosSpawn(3), engine::Vec3(7, -1));
    EXPECT_EQ(run.log.size(), 1u);
}

TEST(Config, LoadsStagesOfTheGameAndOfTheEditor) {
    TestFolder folder;
    TestRun run(folder.path);
    EXPECT_EQ(Config::LoadInfoStage(101)->id, 101);
    EXPECT_FALSE(Config::LoadInfoStage(99));
    EXPECT_EQ(run.errors, std::vector<std::string>{"There is no resource Datas/Map/stage99"});

    Config::gpTestStage = true;
    EXPECT_FALSE(Config::LoadInfoStage(101));
    auto file = ConfigGP::GetFileTool(ConfigGP::pathDirStage, ConfigGP::nameFileStage, 101);
    std::filesystem::create_directories(file.parent_path());
    engine::Files::Write(file, R"({"id": 7, "unknown": 1})");
    EXPECT_EQ(Config::LoadInfoStage(101)->id, 7);
    run.errors.clear();
    engine::Files::Write(file, R"({"id": 7, "waves": [{"delayWave": "soon"}]})");
    EXPECT_FALSE(Config::LoadInfoStage(101)) << "nothing is played of a stage that does not fit";
    EXPECT_EQ(run.errors, std::vector{file.string() + ": waves: row 0: delayWave: expected a number"});
    Config::gpTestStage = false;

    EXPECT_FALSE(Config::LoadPathFinding(0));
    auto map = Config::LoadPathFinding(3);
    EXPECT_TRUE(map && !map->IsUsable() && map->bottFindding.y == -1);
}

TEST(ManagerInfoUnit, GivesEachUnitARecordOfItsOwn) {
    TestRun run;
    auto* older = engine::Object::Create("older")->AddComponent<ManagerInfoUnit>();
    engine::Ref<ManagerInfoUnit> first = older;
    auto* manager = engine::Object::Create("newer")->AddComponent<ManagerInfoUnit>();
    run.Frames(1);
    EXPECT_TRUE(!first && ManagerInfoUnit::Instance.Get() == manager);

    manager->SetInfoList({2, 1}, true);
    InfoUnitData guard = manager->GetInfoUnit(2, true);
    EXPECT_EQ(guard.basedata.name, "Guard");
    EXPECT_EQ(guard.atkMeleeBase, guard.basedata.atkMeleeBase);
    guard.basedata.arrInfoSkillUnit[0].countDown = 99;
    EXPECT_NE(manager->GetInfoUnit(2, true).basedata.arrInfoSkillUnit[0].countDown, 99);
    EXPECT_NE(manager->GetInfoUnit(2, false).basedata.arrInfoSkillUnit[0].countDown, 99);

    EXPECT_EQ(manager->GetInfoUnit(77, false).basedata.id, 0);
    EXPECT_EQ(run.errors, std::vector<std::string>{"There is no resource Datas/DataInfoUnit/InfoUnit77"});
}

TEST(BattleTables, FindRowsById) {
    TestRun run;
    AllInfoGuns guns{{{.id = 4, .name = "first"}, {.id = 4, .name = "second"}}};
    EXPECT_EQ(guns.GetInfo(4).name, "first");
    EXPECT_EQ(guns.GetInfo(5).id, 0);
    AllInfoSurfaceAreaData areas(AllInfoSurfaceArea::CreateFromJSON("Datas/SurfaceArea/infoSurfaceArea"));
    EXPECT_EQ(areas.GetInfoSurfaceAreaNew(TypeManager::ID_AREA_SURFACE_OIL).basedata.id, 1);
    EXPECT_EQ(areas.GetIndexInfoSurfaceArea(77), -1);
    AllMoreInfoVT bodies{{{2, 0.5f}, {2, 9}}};
    EXPECT_EQ(bodies.GetDicMoreInfo().at(2).zVatThe, 0.5f);
    EXPECT_EQ(bodies.GetMoreInfo(3).id, 0);
}

TEST(WorldInfoGameplay, FindsRulesAndDrawsFromTheBox) {
    TestRun run;
    Ferrowind::WorldInfoGameplay tables;
    tables.Init();
    EXPECT_EQ(tables.GetAbilitySkill(1)->GetNameAbilitySkill(), "Extra Shot");
    EXPECT_EQ(tables.GetEquipmentSkillAbilities(17)->id, 1);
    EXPECT_EQ(tables.GetWorldInfoGameplay(99), nullptr);

    Ferrowind::WorldInfoGameplayDefinition world;
    world.SkillAbilitiesId = {4, 7, 4};
    EXPECT_EQ(world.GetIndexOfAbilititySkill(4), 2);
    EXPECT_FALSE(world.GetRewardOpenBox());
    world.rewardTypesBox = {1, 5};
    world.rewardIdsBox = {2, 3};
    world.rewardValuesBox = {10, 1};
    world.randomRatioBox = {0, 1};
    EXPECT_EQ(world.GetRewardOpenBox(), RewardInfo(5, 3, 1));
}

// Of three downloads one arrives; the battle comes in any case.
TEST(LoadDataFromDB, GoesOnWhateverArrives) {
    Device device;
    GameRun game(device);
    OneAnswer good("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n{}"),
        bad("HTTP/1.1 404 No\r\nContent-Length: 0\r\n\r\n");
    auto* loader = engine::Object::Create("loader")->AddComponent<LoadDataFromDB>();
    loader->arrHttp = {bad.url, "http://example.org/InfoU19.json", good.url};
    for (int i = 0; i < 5000 && !engine::World::IsSceneLoaded("GamePlay"); ++i) {
        game.run.Frames(1);
        usleep(1000);
    }
    EXPECT_TRUE(engine::World::IsSceneLoaded("GamePlay"));
    EXPECT_EQ(loader->listStringData, std::vector<std::string>{"{}"});
    EXPECT_TRUE(Config::isLoadHttp);
    Config::isLoadHttp = false;
    EXPECT_EQ(game.run.errors.size(), 2u);
}

TEST(AssetsCollection, FindsArtByNameAndNumber) {
    TestRun run;
    const AssetsCollection& art = AssetsCollection::instance();
    EXPECT_EQ(art.GetRankIcon(1), art.rankSprites.front());
    EXPECT_EQ(art.GetRankIcon(99), art.rankSprites.back());
    EXPECT_EQ(art.unitAnimations().GetAsset("DEVIL_DOG"), art.unitAnimations().GetAsset(11));
    EXPECT_TRUE(run.errors.empty());
    EXPECT_EQ(art.GetRankIcon(0), nullptr);
    EXPECT_EQ(run.errors,
              std::vector<std::string>{"Index -1 Sprite is invalid! (in the list of 10 with rank1)"});
}

TEST(GPAssetsCollection, SharesIconsBetweenGuns) {
    TestRun run;
    GPAssetsCollection art;
    for (int i = 0; i < 23; ++i) art.iconGuns.source.push_back(std::make_shared<engine::Sprite>());
    auto hasIcon = [&](int gun, size_t place) { return art.GetIconGun(gun) == art.iconGuns.source[place]; };
    EXPECT_TRUE(hasIcon(2, 1) && hasIcon(18, 1) && hasIcon(24, 3) && hasIcon(30, 9) && hasIcon(23, 22));
}

TEST(Grid, ConvertsPlacesAndCells) {
    TestRun run;
    Grid grid(52, 5, 0.5f, {-13, -3.5f});
    EXPECT_EQ(grid.GetXY({-12.76f, -3.5f}), (Grid::Cell{0, 0}));
    EXPECT_EQ(grid.GetXY({-12.74f, -3.5f}), (Grid::Cell{1, 0}));
    EXPECT_EQ(grid.GetXY({-14, -3.5f}).x, -2);
    EXPECT_EQ(grid.GetWorldPosition(1, 0), engine::Vec3(-12.5f, -3.5f));
    EXPECT_FLOAT_EQ(grid.xStartMap, -13.23f);
    EXPECT_FLOAT_EQ(grid.xEndMap, 12.73f);
    EXPECT_EQ(grid.GetGridObject(52, 0), nullptr);
    EXPECT_EQ(run.errors, std::vector<std::string>{"ERROR : 52  0 width 52  height 5"});
}

TEST(PathfindingInBgData, IsUsableOnlyWhenItsListsFit) {
    TestRun run;
    const auto sound = PathfindingInBgData::CreateFromJSON("Datas/Pathfinding/Pathfinding_0");
    ASSERT_TRUE(sound && sound->IsUsable());
    auto isUsableAfter = [&](auto change) {
        PathfindingInBgData map = *sound;
        change(map);
        return map.IsUsable();
    };
    EXPECT_FALSE(isUsableAfter([](auto& map) { map.width = 0; }));
    EXPECT_FALSE(isUsableAfter([](auto& map) { map.arrGirdMap.pop_back(); }));
    EXPECT_FALSE(isUsableAfter([](auto& map) { map.arrGirdMap[3].idArea = 2; }));
    EXPECT_FALSE(isUsableAfter([](auto& map) { map.listAreaPathfinding[0].id = 7; }));
    EXPECT_FALSE(isUsableAfter([](auto& map) { map.listAreaPathfinding[0].arrIdAreaPathfindingNear = {2}; }));
    EXPECT_FALSE(isUsableAfter([](auto& map) { map.listAreaPathfinding[0].arrIndexGird[0] = -1; }));
}

// Maps are drawn with the highest row on top: "." ground, "#" wall.
TEST(AreaBuilder, JoinsCellsByTheirEdges) {
    struct Case {
        std::vector<std::string> rows;
        std::vector<AreaPathfinding> areas;
    };
    for (const Case& c :
         {Case{{"...", ".#."}, {{1, 1, {2}, {0, 3, 4, 2, 5}}, {2, 2, {1}, {1}}}},
          {{"....", ".#.#"}, {{1, 1, {2, 3}, {0, 4, 5, 2, 6, 7}}, {2, 2, {1}, {1}}, {3, 2, {1}, {3}}}},
          {{"..", ".."}, {{1, 1, {}, {0, 1, 2, 3}}}},
          {{".#", "#."},
           {{1, 2, {2, 3}, {0}}, {2, 1, {1, 4}, {1}}, {3, 1, {1, 4}, {2}}, {4, 2, {3, 2}, {3}}}}}) {
        Grid grid(int(c.rows[0].size()), 2, 0.5f, {});
        for (int x = 0; x < grid.width; ++x)
            for (int y = 0; y < 2; ++y)
                if (c.rows[size_t(1 - y)][size_t(x)] == '#')
                    grid.GetGridObject(x, y)->SetInfo(TypeManager::NODE_FINDPATH_WALL);
        AreaBuilder built(grid);
        EXPECT_EQ(built.listAreaPathfinding, c.areas) << c.rows[0] << "/" << c.rows[1];
        for (const AreaPathfinding& area : built.listAreaPathfinding)
            for (int cell : area.arrIndexGird) EXPECT_EQ(built.arrGirdMap[size_t(cell)].idArea, area.id);
    }
}

TEST(DesignTables, NameTheirFaultsAndTheGameGoesOn) {
    Tables tables{{"Missions", R"([{"id": 1, "area": 3}, {"id": 2, "area": 12, "rewardIds": 7}])"},
                  {"Units", R"([{"id": 2, "recruitable": true}])"}};
    Device device;
    GameRun game(device, tables.path);
    for (const char* fault :
         {"Data/Missions: row 1: rewardIds: expected a list",
          "Data/Missions: row 1: area: 12 is none of 1 to 9", "Data/Units: row 0: id: 2 should be 1"})
        EXPECT_TRUE(std::ranges::count(game.run.errors, fault)) << fault;
    game->MissionsGroup()->SetCurrentMission(2);
    EXPECT_EQ(game->MissionsGroup()->GetCurrentArea()->id, 3);
    EXPECT_EQ(game->UnitsGroup()->CharactersEquipped(), std::vector{1});
}

TEST(DesignTables, ThatDoNotReadStillLetTheGameStart) {
    Tables tables{{"Missions", "[{]"}, {"Areas", "[{]"}, {"Units", "[{]"}};
    Device device;
    GameRun game(device, tables.path);
    EXPECT_TRUE(game->MissionsGroup()->GetCurrentArea());
    EXPECT_EQ(game->MissionsGroup()->GetListMissionInCurrentArea().size(), 1u);
    EXPECT_EQ(game->UnitsGroup()->CharactersEquipped(), std::vector{1});
}

TEST(DesignTables, ThatDoNotReadCostNobodyHisPlaceInTheCampaign) {
    Device device;
    GameRun(device)->MissionsGroup()->SetCurrentMission(41);
    Tables tables{{"Missions", "[{]"}};
    GameRun(device, tables.path);
    EXPECT_EQ(GameRun(device)->MissionsGroup()->CurrentMissionId(), 41);
}

TEST(InfoStage, IsTakenWholeOrNotAtAll) {
    TestFolder folder;
    std::ofstream(folder.path / "sound.json") << R"({"id": 7, "waves": [{"delayWave": 3}]})";
    std::ofstream(folder.path / "misfit.json") << R"({"id": 7, "waves": [{"delayWave": "soon"}]})";
    std::ofstream(folder.path / "half.json") << R"({"id": 7.0, "listEnemysStart": [{"amount": 0.5}]})";
    TestRun run({}, folder.path);
    EXPECT_TRUE(InfoStage::CreateFromJSON("sound"));
    EXPECT_FALSE(InfoStage::CreateFromJSON("misfit"));
    EXPECT_FALSE(InfoStage::CreateFromJSON("half"));
    EXPECT_EQ(run.errors,
              (std::vector<std::string>{"misfit: waves: row 0: delayWave: expected a number",
                                        "half: listEnemysStart: row 0: amount: expected a whole number"}));
}

// Whoever sorts the rows of "Data/Units" by name changes nobody's face.
TEST(AssetsCollection, FindsFacesByIdInAnyOrderOfTheRows) {
    Tables tables{{"Units", R"([{"id": 3, "oldId": 14}, {"id": 1, "oldId": 2}])"}};
    TestRun run({}, tables.path);
    auto& faces = AssetsCollection::instance().unitSprites;
    ASSERT_EQ(faces.size(), 3u);
    EXPECT_EQ(faces[0]->path, "characters/guard#portrait");
    EXPECT_FALSE(faces[1]);
    EXPECT_TRUE(faces[2]);
}
