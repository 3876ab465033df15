#include <regex>

#include "battle/player/BattleRun.h"
#include "engine/data/Resources.h"
#include "engine/draw/pixels/PainterBackend.h"
#include "engine/sound/AudioSource.h"
#include "framework/debug/DevSetting.h"
#include "tools/editor/StageEditorRun.h"
#include "tools/editor/common/StageModes.h"
#include "tools/editor/common/StageReview.h"
#include "tools/editor/common/ToolObjInMap.h"
#include "tools/editor/skills/SkillEdits.h"
#include "tools/editor/stage/ToolCreateStageMapPanel.h"

namespace {

namespace fs = std::filesystem;
using engine::Vec2;
class StageEditor : public StageEditorRun {};

TEST_F(StageEditor, AStageIsMadeByHandTriedAndFoundAgain) {
    Open(kScene);
    Shot("list-empty");
    Press("btnAddStage");
    probe.Do("type 7");
    Press("type");
    Shot("new-stage");
    PressAll({"list/MODE_NORMAL", "btnOk", "stage7"});
    Shot("stored-stage");
    PressAll({"btnEdit", "btnShowBG"});
    Shot("backgrounds");
    PressAll({"choice2", "btnAddUnitStart"});
    Shot("units");
    Press("choice1");
    EXPECT_NEAR(Get("unit0").Position().y, -2.3f, 0.1f) << "the middle of the road";
    DragTo("unit0", {-2, -2});
    RightClick("unit0");
    PressAll({"btnAddDKTriggerWave", "btnAddSkillAdd", "btnAddKeyUnitLink"});
    Choose("trigger0/typeDKGroup", "START");
    Fill("inputWaveTrigger", "5");
    Shot("start-unit");
    PressAll({"btnDone", "btnAddSurfaceStart"});
    Shot("surfaces");
    Press("choice4");
    DragTo("surface0", {4, -2.5f});
    RightClick("surface0");
    Shot("surface");
    PressAll({"btnDone", "btnAddWeather", "choice1"});
    DragTo("weather0", {0, 2});
    RightClick("weather0");
    Fill("inputMaxTime", "8");
    Shot("weather");
    PressAll({"btnDone", "btnShowDoor"});
    Shot("doors");
    Press("choice3");
    DragTo("door0", {-8, -2});
    PressAll({"btnShowPosSpawn", "btnAddPosSpawn"});
    probe.DoAll("type 9\nkey Enter");
    Shot("points");
    Press("btnDone");
    DragTo("point9", {6, -1.5f});
    Press("btnAdd1002");
    Shot("barriers");
    Press("choice2");
    Shot("map");

    // The first of each list stays empty, which must not stop the battle.
    PressAll({"btnShowWave", "btnAdd", "toggleWaveEvent", "btnAdd", "toggleWaveTrigger", "btnAdd"});
    probe.DoAll("type 4\nkey Enter");
    for (auto [tab, unit] : {std::pair{"toggleWaveNormal", "choice7"},
                             {"toggleWaveEvent", "choice4"},
                             {"toggleWaveTrigger", "choice22"}}) {
        PressAll({tab, "btnAdd"});
        if (TopName() == "PopupCreateTypeWave") probe.DoAll("type 5\nkey Enter");
        PressAll({"wave1/btnEdit", "btnEditUnit", "btnAdd", "btnAvatarChosseUnit", unit});
        Fill("idPosSpawn", "9");
        Press("btnDone");
    }
    PressAll({"btnDone", "btnSaveAndTry"});
    probe.Wait(3);

    ASSERT_TRUE(engine::World::IsSceneLoaded("GamePlay"));
    InfoStage made = Stored();
    EXPECT_EQ(made.idBG, 2);
    ExpectAt(made.listEnemysStart.at(0).infoPosSpawnCustom.pos, {-2, -2, 10});
    ExpectAt(made.infoArrSurfaceStart.at(0).infoPosSpawnCustom.pos, {4, -2.5f, 20});
    ExpectAt(made.weatherStage.weatherInfo.at(0).pos, {0, 2, 30});
    ExpectAt(made.listDoor.at(0).position, {-8, -2, -1});
    ExpectAt(made.arrInfoPosSpawn.back().pos, {6, -1.5f, 0});
    for (int id : {1, 1002, 7, 4, 22}) EXPECT_EQ(BattleRun::Units(BattleRun::kDevils, id).size(), 1u) << id;
    Shot("battle");
    Press("btnAuto");
    for (int i = 0; i < 20 && !BattleRun::Units(BattleRun::kDevils, 1).empty(); ++i) probe.Wait(1);
    EXPECT_TRUE(BattleRun::Units(BattleRun::kDevils, 1).empty());

    probe.DoAll("press btnPause\nwait 1.1\npress btnHome\nwait 0.6\npress confirm/btnOK\nwait 1");
    ASSERT_TRUE(engine::World::IsSceneLoaded(kScene));
    EXPECT_FALSE(Get("Music").GetComponent<engine::AudioSource>()->IsPlaying()) << "that of the battle";
    EXPECT_EQ(TextOf("txtTitle"), "Stage 7");
    probe.Do("key Enter");
    EXPECT_EQ(Written(Stage()), Written(made));
    Open("Home");
    EXPECT_FALSE(Config::gpTestStage);
}

TEST_F(StageEditor, TheModeGoesIntoUnsavedWorkToo) {
    OpenStage();
    DragTo("point17", {2, -2});
    Open(kScene);
    Press("stage7");
    Choose("typeStage", "MODE_BOSS");
    PressAll({"btnEdit", "btnGoOn"});
    ExpectAt(Stage().arrInfoPosSpawn.back().pos, {2, -2, 0});
    EXPECT_EQ(Stage().typeModeGame, Config::TYPE_MODE_BOSS);
}

TEST_F(StageEditor, EveryStageOfTheGameIsSavedAsItWasOpened) {
    Open(kScene);
    fs::create_directories(ToolFolder::Stages().File(0).parent_path());
    fs::copy(engine::Resources::Root() / "Datas/Map", ToolFolder::Stages().File(0).parent_path());
    std::vector<int> ids = ToolFolder::Stages().List();
    ASSERT_GT(ids.size(), 80u);
    for (int id : ids) {
        SCOPED_TRACE(id);
        InfoStage shipped = InfoStage::CreateFromJSON("Datas/Map/stage" + std::to_string(id)).value();
        EXPECT_EQ(StageReview::FirstFault(shipped), "");
        Map().panel->EditStageOnClick(id);
        Frames(1);
        ASSERT_TRUE(Map().SaveStageMap());
        EXPECT_EQ(engine::Json::diff(engine::WriteJson(shipped), engine::WriteJson(Stored(id))).dump(), "[]");
    }
}

TEST_F(StageEditor, ALongFormScrollsByWheelBarAndTab) {
    probe.Do("size 1920x820");
    OpenStage(R"({"listEnemysStart": [{"id": 1, "dkTriggerWave": [{}, {}, {}, {}, {}]}]})");
    RightClick("unit0");
    auto& view = *Get("scroll").GetComponent<engine::ScrollView>();
    engine::Input::FeedMouse(probe.PlaceOnScreen(Get("inputAddHP")));
    engine::Input::FeedWheel(-30);
    Frames(1);
    EXPECT_NEAR(view.VerticalPlace(), 0, 0.001f);
    engine::Input::FeedText("\t");
    Frames(1);
    EXPECT_NEAR(view.VerticalPlace(), 1, 0.001f);
    Vec2 knob = probe.PlaceOnScreen(Get("knob"));
    Stroke(knob, {knob.x, 0});
    EXPECT_NEAR(view.VerticalPlace(), 0, 0.001f);
}

TEST_F(StageEditor, TypingReplacesAFieldAndKeepsItsOrderInASlowFrame) {
    OpenStage(R"({"weatherStage": {"weatherInfo": [{"level": 1, "size": [17, 3], "pos": [0, 2]}]}})");
    RightClick("weather0");
    Press("inputLevel");
    for (const char* stroke : {"2", "\t", "\t", "4", "\v", "9"}) engine::Input::FeedText(stroke);
    Frames(8);
    const WeatherInfo& zone = Stage().weatherStage.weatherInfo[0];
    EXPECT_EQ(zone.level, 2);
    EXPECT_EQ(zone.size, (Vec2{9, 4}));

    PressAll({"btnDone", "btnShowPosSpawn", "btnAddPosSpawn"});
    for (const char* id : {"1", "40"}) {  // the first is taken
        engine::Input::FeedText(id);
        Key(engine::Key::Enter);
        Frames(3);
    }
    EXPECT_EQ(Stage().arrInfoPosSpawn.back().id, 40);
}

TEST_F(StageEditor, TheAuthorHearsWhatABattleCouldNotPlay) {
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {R"({"waves": [{"listEnemys": [{"id": 1, "amount": 1, "typeTag": 2, "indexPosition": 99}]}]})",
         "btnSave", "waves[0].listEnemys[0]: no spawn point 99"},
        {R"({"listEnemysStart": [{"id": 1, "amount": 2000000000}]})", "btnSaveAndTry",
         "listEnemysStart[0].amount must lie"},
        {R"({"typeModeGame": 7})", "btnSaveAndTry", "needs a rival"},
        {"{}", "btnSave", "its barrier falls"},
        {R"({"listEnemysStart": [{"id": 1002, "idSkin": 1, "amount": 1, "typeTag": 2}],
             "waves": [{"typeWave": 1}, {"typeWave": 2}]})",
         "btnSave", "Wave 2 (CLEAR) never comes"},
        {R"({"listEnemysStart": [{"id": 1002, "idSkin": 1, "amount": 1, "typeTag": 2}],
             "listEventWaves": [{"delayWave": 359}, {"delayWave": 360}]})",
         "btnSave", "Event wave 2 never comes"},
        {R"({"typeModeGame": 4, "listEnemysStart": [{"id": 1, "amount": 1, "typeTag": 2}]})", "btnSave",
         "unit 1 at 0, 0 is off the road"},
        {R"({"typeModeGame": 4, "arrInfoPosSpawn": [{"id": 2, "type": 1}, {"id": 3, "type": 2, "pos": [0, -2], "sizeRd": [2, 9]}],
             "waves": [{"listEnemys": [{"id": 1, "amount": 1, "typeTag": 2, "indexPosition": 3}]}]})",
         "btnSave", "Spawn point 3 is off the road"},
        {R"({"typeModeGame": 4, "waves": [{"listEnemys": [
             {"id": 1, "amount": 1, "typeTag": 2, "indexPosition": 2, "arrInfoSkillAdd": [{"id": 6}],
              "arrEditSkillAddData": [{"id": 6}]},
             {"id": 7, "amount": 1, "typeTag": 2, "indexPosition": 2, "arrEditSkillAddData": [{"id": 6}]}]}]})",
         "btnSave", "Unit 7 has an edited skill 6, which does nothing"},
        {R"({"typeModeGame": 4, "waves": [{"listEnemys": [
             {"id": 1, "amount": 1, "typeTag": 2, "indexPosition": 2, "arrInfoSkillAdd": [{"id": 1}],
              "arrEditSkillAddData": [{"id": 1, "infoLevelSkill": {"infoAbilityLevelSkills": [{}]}}]}]}]})",
         "btnSave", "edited skill 1 without levels"},
        {R"({"typeModeGame": 4, "weatherStage": {"weatherInfo": [{"id": 1}, {"id": 1}]}})", "btnSave",
         "only the last one strikes"},
        {R"({"typeModeGame": 5, "listDoor": [{"type": 1}, {"type": 3, "isOpen": true}, {"type": 4, "position": [3, -2]}]})",
         "btnSave", "door at 3, -2 is closed"}};
    for (auto [stage, button, words] : cases) {
        OpenStage(stage);
        Press(button);
        EXPECT_NE(TextOf("notice").find(words), std::string::npos) << TextOf("notice");
        EXPECT_FALSE(Config::gpTestStage);
    }
}

// Every number that has a field is as large, as small or as empty as a try-out allows.
TEST_F(StageEditor, AStageOfNonsenseCanBeTried) {
    InfoEnemyWave entry = ToolCreateStageMapPanel::NewEntry(1);
    entry.indexPosition = 1;
    entry.isChangeColor = entry.isTriggerWave = entry.isTriggerHelp = true;
    entry.dkTriggerWave = entry.dkTriggerHelp = {{{TypeManager::TYPE_TRIGGERWAVE_RATE_HP, 0}, 0, 0}};
    entry.arrInfoSkillAdd = {{1, 1}};
    SkillEdits::AddLevel(entry.arrEditSkillAddData.emplace_back(SkillEdits::FromDesign(6)));
    InfoStage stage;
    stage.waves = stage.listEventWaves = stage.listTriggerWaves = {{.typeWave = 1, .listEnemys = {entry}}};
    entry.infoPosSpawnCustom = {0, TypeManager::TYPE_SPAWN_POS_RANDOM, {0, -2}, {}, {}};
    for (int side = TypeManager::TAG_INDEX_ALLY; side <= TypeManager::TAG_INDEX_SOUL; ++side)
        stage.listEnemysStart.emplace_back(entry).typeTag = side;
    stage.weatherStage.weatherInfo.emplace_back().id = TypeManager::ID_WEATHER_LIGHTING;
    stage.infoArrSurfaceStart.emplace_back().id = TypeManager::ID_AREA_SURFACE_FIRE;

    const std::regex kept(R"(.*/(id\w*|type\w*|index\w*|amount|levelMax|pos|infoDropItem)(/.*)?)");
    const std::regex member(R"(.*/([a-zA-Z]+)[/0-9]*)");
    for (const Option& mode : StageModes::All()) {
        if (mode.value == Config::TYPE_MODE_DESTROY_BARRIER_PVP) continue;
        for (int sign : {1, 0, -1}) {
            if (sign != 0 && mode.value != Config::TYPE_MODE_DESTROY_BARRIER) continue;
            SCOPED_TRACE(mode.text + " " + std::to_string(sign));
            stage.typeModeGame = mode.value;
            engine::Json json = engine::WriteJson(stage), places = json.flatten();
            for (const auto& [place, value] : places.items())
                if (value.is_number() && !std::regex_match(place, kept))
                    json[engine::Json::json_pointer(place)] =
                        sign * StageReview::LimitOf(std::regex_replace(place, member, "$1")).value_or(0);
            Config::gpTestStage = false;
            OpenStage(json.dump());
            Press("btnSaveAndTry");
            probe.run.Frames(120, 1.f / 30);
            EXPECT_TRUE(engine::World::IsSceneLoaded("GamePlay"));
        }
    }
}

TEST_F(StageEditor, ATryOutWaitsForItsPicturesAndBeginsOnce) {
    probe.Do("size 480x270");
    OpenStage();
    const Vec2 button = probe.PlaceOnScreen(Get("btnSaveAndTry"));
    engine::Screen::DrawFrame();
    Tap(button);
    Tap(button);
    for (; !engine::World::IsSceneLoaded("GamePlay"); Frames(1)) {
        ASSERT_TRUE(Find("loading"));
        engine::Screen::DrawFrame();
    }
    const auto& backend = engine::Screen::GetPainter().GetBackend();
    const size_t drawnLate = backend.drawnLate;
    Frames(2);
    engine::Screen::DrawFrame();
    EXPECT_LT(backend.drawnLate - drawnLate, 10u);
    const engine::Ref<MainGamePlay> battle = MainGamePlay::Instance;
    Frames(30);
    EXPECT_TRUE(battle);
}

TEST_F(StageEditor, JunkInTheFolderHidesNothingAndIsNeverOverwritten) {
    fs::path stages = ToolFolder::Stages().File(0).parent_path();
    const std::string broken = R"({"id": 3, "waves": 5})";
    WriteFile(stages / "notes.json", "{}");
    WriteFile(stages / "readme.txt", "stage4.json");
    WriteFile(stages / "stage3.json", broken);
    WriteFile(stages / "stage5.json", "{\"id\":");
    WriteFile(stages / "stage6.json/inner", "");
    WriteFile(stages / "Stage7.JSON", R"({"id": 12, "typeModeGame": 1})");
    WriteFile(stages / "stage12.json", R"({"id": 12})");
    Open(kScene);
    EXPECT_EQ(ToolFolder::Stages().List(), (std::vector{3, 5, 6, 7, 12}));
    EXPECT_EQ(Get("stage3/bg").GetComponent<engine::Image>()->color, Ink::kNone);
    EXPECT_EQ(Get("stage7/bg").GetComponent<engine::Image>()->color, (engine::Color{1, 0, 0}));

    Press("stage3");
    EXPECT_EQ(TopName(), "PopupCreateStageFirst");
    EXPECT_TRUE(Find("notice"));
    Press("btnAddStage");
    for (const char* id : {"3", "7", "0", "-3", "", "x"}) {
        Fill("idInput", id);
        Press("btnOk");
        EXPECT_TRUE(Find("txtError")) << id;
    }
    Shot("refused");
    EXPECT_EQ(engine::Resources::ReadFile(stages / "stage3.json"), broken);

    PressAll({"btnCancel", "stage7", "btnEdit", "btnSave"});
    EXPECT_EQ(Stored(7).id, 7);
    EXPECT_FALSE(fs::exists(stages / "stage7.json"));
    EXPECT_TRUE(Config::LoadStageLocal(7)) << "the battle finds it too";
    EXPECT_EQ(Stored(12).typeModeGame, 0);
    probe.run.errors.clear();  // they name the broken files
}

TEST_F(StageEditor, SettingsChangeTheFileOnlyWhenTheAuthorDoesAndReachTheOpenStage) {
    const std::string text = R"({"typeModeGame": 2, "minSizeCamera": 5})";
    OpenStage(text);
    EXPECT_EQ(TextOf("txtNameStage"), "STAGE 7-Bg1");
    PressAll({"btnShowStage", "stage7", "btnBack"});
    EXPECT_EQ(engine::Resources::ReadFile(ToolFolder::Stages().File(kStage)), text);

    Press("stage7");
    Choose("typeStage", "MODE_BOSS");
    engine::Input::FeedFocus(false);
    Frames(1);
    engine::Input::FeedFocus(true);
    EXPECT_FALSE(ToolFolder::Stages().Unsaved().Has(kStage)) << "the mode was saved at once";
    Fill("sizeCameraInput", "wide");
    PressAll({"btnBack", "btnBack", "btnInfoOtherStage"});
    Fill("inputBonusHP", "0.5");
    Shot("bonuses");
    Key(engine::Key::Enter);  // as "Done" is the only button
    Frames(2);
    Press("btnSave");
    EXPECT_EQ(Stored().typeModeGame, Config::TYPE_MODE_BOSS);
    EXPECT_EQ(Stored().minSizeCamera, 0);
    EXPECT_EQ(Stored().statsBonusHpEnemy, 0.5f);

    PressAll({"btnShowStage", "stage7", "btnDelete"});
    EXPECT_TRUE(ToolFolder::Stages().Has(kStage)) << "that was as quick as a double click";
    probe.Wait(0.5f);
    Press("btnDelete");
    EXPECT_FALSE(Find("stage7") || ToolFolder::Stages().Has(kStage));
}

TEST_F(StageEditor, TheOpenStageKeepsItsUnsavedWorkUntilItsFileIsMadeAnew) {
    OpenStage();
    DragTo("point17", {-4, -2});
    PressAll({"btnShowStage", "stage7"});
    Choose("typeStage", "MODE_BOSS");
    Shot("notice-mode");
    EXPECT_TRUE(TextOf("notice").starts_with("Saved only the mode")) << TextOf("notice");
    engine::Input::FeedFocus(false);
    Frames(1);
    engine::Input::FeedFocus(true);
    EXPECT_TRUE(ToolFolder::Stages().Unsaved().Has(kStage)) << "the point is not in the file yet";
    Press("btnEdit");
    EXPECT_EQ(TopName(), "");
    ExpectAt(Stage().arrInfoPosSpawn.back().pos, {-4, -2});
    EXPECT_TRUE(Stored().arrInfoPosSpawn.empty());

    PressAll({"btnShowStage", "stage7"});
    probe.Wait(0.5f);
    PressAll({"btnDelete", "btnAddStage"});
    probe.DoAll("type 7\nkey Enter");
    PressAll({"stage7", "btnEdit"});
    ExpectAt(Stage().arrInfoPosSpawn.back().pos, {-5.5f, -2.3f});
}

TEST_F(StageEditor, NothingOpensWithoutAStage) {
    Open(kScene);
    Key(engine::Key::Escape);
    Frames(3);
    for (const char* button : {"btnShowBG", "btnShowPosSpawn", "btnShowWave", "btnInfoOtherStage",
                               "btnShowDoor", "btnAddUnitStart", "btnSave", "btnSaveAndTry"}) {
        Press(button);
        EXPECT_EQ(TopName(), "") << button;
    }
    EXPECT_FALSE(Config::gpTestStage);
}

TEST_F(StageEditor, AFailedWriteIsShownAndStartsNoBattle) {
    OpenStage();
    fs::create_directory(ToolFolder::Stages().File(kStage) += ".new");
    WriteFile(ToolFolder::Stages().File(kStage) += ".new/inner", "");
    Press("btnSaveAndTry");
    EXPECT_TRUE(TextOf("notice").starts_with("NOT SAVED"));
    EXPECT_FALSE(Config::gpTestStage);
    EXPECT_EQ(engine::Resources::ReadFile(ToolFolder::Stages().File(kStage)), "{}");
    probe.run.errors.clear();
}

TEST_F(StageEditor, TheLogIsSilentWhileTheSettingsSaySo) {
    for (bool on : {false, true}) {
        DevSetting::Instance().enableLog(on);
        probe.run.log.clear();
        OpenStage();
        Press("btnSave");
        EXPECT_EQ(probe.run.log.empty(), !on);
    }
}

TEST_F(StageEditor, OldStartEntriesGetPositionsOfTheirOwn) {
    OpenStage(R"({"arrInfoPosSpawn": [{"id": 3, "type": 2, "pos": [4, -2], "sizeRd": [4, 2]}],
                  "listEnemysStart": [{"id": 1, "indexPosition": 3}, {"id": 777, "indexPosition": 8}]})");
    DragTo("unit1", {-3, -2});
    Press("btnSave");
    auto entries = Stored().listEnemysStart;
    EXPECT_EQ(entries[0].indexPosition, -1);
    EXPECT_EQ(entries[0].infoPosSpawnCustom.type, TypeManager::TYPE_SPAWN_POS_RANDOM);
    EXPECT_EQ(entries[0].infoPosSpawnCustom.sizeRdHalf, (Vec2{2, 1}));
    EXPECT_EQ(entries[1].infoPosSpawnCustom.type, TypeManager::TYPE_SPAWN_POS_SINGLE);
    ExpectAt(entries[1].infoPosSpawnCustom.pos, {-3, -2, 10});

    // The point lies under the first entry, and came first.
    DragTo("unit0", {0, 2});
    ExpectAt(Stage().arrInfoPosSpawn[0].pos, {0, 2, 0});
    Press("btnShowHideUnitStart");
    EXPECT_FALSE(Find("unit0"));
    EXPECT_EQ(TextOf("btnShowHideUnitStart"), "Show Unit S");
}

TEST_F(StageEditor, ASpawnPointChangesOnlyAtAnOkThatMakesSense) {
    OpenStage(R"({"arrInfoPosSpawn": [{"id": 3, "type": 1, "pos": [4, -2]}, {"id": 4, "type": 1}]})");
    RightClick("point3");
    Choose("typeType", "POS_RANDOM");
    Fill("sizeXInput", "far");
    Press("btnOk");
    Shot("point");
    EXPECT_EQ(Stage().arrInfoPosSpawn[0].type, TypeManager::TYPE_SPAWN_POS_SINGLE);
    Fill("sizeXInput", "4");
    engine::Input::FeedText("\t");
    Frames(2);
    probe.DoAll("type 2\nkey Enter");
    EXPECT_EQ(Stage().arrInfoPosSpawn[0].sizeRd, (Vec2{4, 2}));

    PressAll({"btnShowPosSpawn", "row4", "btnDelete", "row3"});
    Shot("point-row");
    Press("btnSelect");
    EXPECT_EQ(TopName(), "");
    EXPECT_FALSE(Find("point4"));
    ExpectAt(Get("CameraHolder").Position(), {4, -2});
    RightClick("point3");
    Press("btnDelete");
    EXPECT_FALSE(Find("point3"));
}

TEST_F(StageEditor, ADoorKeepsItsTargetsAndConditions) {
    OpenStage(R"({"listDoor": [{"type": 1, "position": [0, 2]}, {"type": 5, "position": [3, 2]}]})");
    RightClick("door0");
    PressAll({"btnAvatar", "choice2", "btnAddListStageMove", "btnAddListStageMove", "btnAddListStageMove",
              "btnAddDKTriggerOpen", "btnAddDKTriggerClose", "toggleIsOpen"});
    Fill("target2/inputStage", "7");
    Fill("target2/inputStage", "-3");
    Shot("door");
    PressAll({"target1/btnDel", "close/condition0/btnDel", "btnDone"});
    const InfoDoor& door = Stage().listDoor[0];
    EXPECT_EQ(door.listRdMoveStage, (std::vector{101, 7}));
    EXPECT_TRUE(door.isOpen && door.dkOpen.size() == 1 && door.dkClose.empty());
    EXPECT_EQ(probe.Read("door0/label", "TextRenderer.text"), "TO: 101, 7");

    RightClick("door0");
    Press("btnDelete");
    EXPECT_EQ(probe.Read("door0/label", "TextRenderer.text"), "OPEN_SHOP");
    EXPECT_FALSE(Find("door1"));

    // It is drawn over the spawn point below it.
    DragTo("door0", Get("point17").Position());
    DragTo("door0", {0, 2});
    ExpectAt(Stage().listDoor[0].position, {0, 2, -1});
}

TEST_F(StageEditor, APanEndsOverAWidgetAndTheZoomHasLimits) {
    using Phase = engine::Touch::Phase;
    OpenStage();
    engine::Camera& camera = *engine::Camera::Main();
    engine::Input::FeedTouch(0, Phase::Began, camera.WorldToScreen({0, 3}));
    engine::Input::FeedTouch(0, Phase::Moved, camera.WorldToScreen({1, 3}));
    Frames(4);
    ExpectAt(Get("CameraHolder").Position(), {-3, 0});
    engine::Input::FeedTouch(0, Phase::Ended, probe.PlaceOnScreen(Get("btnSave")));
    Frames(5);
    ExpectAt(Get("CameraHolder").Position(), {-3, 0});

    engine::Input::FeedMouse(engine::Screen::Size() / 2);
    for (auto [notches, size] : {std::pair{100.f, 3.4f}, {-100.f, 20.4f}}) {
        engine::Input::FeedWheel(notches);
        Frames(1);
        EXPECT_EQ(camera.size, size);
    }
    Vec2 pointer = camera.WorldToScreen({5, -2});
    engine::Input::FeedMouse(pointer);
    engine::Input::FeedWheel(4);
    Frames(1);
    ExpectAt(camera.ScreenToWorld(pointer), {5, -2});
    DragTo("point17", {-10, 4});
    ExpectAt(Stage().arrInfoPosSpawn.back().pos, {-10, 4, 0});
}

TEST_F(StageEditor, EscapeBacksOutOfAPanelOnTheStack) {
    OpenStage();
    auto* pushed = engine::Object::Create("Pushed", &Get("Panel"));
    pushed->SetActive(false);
    Map().panel->PushPanelToTop(pushed->AddComponent<Utilities::Components::PanelController>());
    Frames(3);
    EXPECT_TRUE(Find("mBtnGlobalBack"));
    probe.DoAll("key Escape\nwait 0.1");
    EXPECT_FALSE(Find("Pushed") || Find("mBtnGlobalBack"));
}

TEST_F(StageEditor, TheMapOfAWorldIsWrittenDown) {
    auto* tool = engine::Object::Create("Tool")->AddComponent<ToolObjInMap>();
    tool->trBaseObj = engine::Object::Create("Base", tool->GetObject());
    tool->trBaseObj->SetPosition({1, 3});
    auto* mark = engine::Object::Create("Mark", tool->trBaseObj)->AddComponent<MonoObjMap>();
    mark->GetObject()->SetLocalPosition({1, 0});
    Frames(1);
    EXPECT_EQ(mark->GetObject()->Position().z, 503);
    fs::create_directory(folder.path / "App");
    tool->ClickActiveSave();
    auto written = engine::TryParseJson(engine::Resources::ReadFile(folder.path / "App/ObjMap.txt").value());
    EXPECT_EQ(written["arrObjMap"][0]["pos"]["x"], 2);
    EXPECT_EQ(written["arrBaseMap"][0]["pos"]["x"], 1);
}

TEST_F(StageEditor, SurvivesAnAuthorWhoActsAtRandom) {
    InfoStage stage = InfoStage::CreateFromJSON("Datas/Map/stage103").value();
    stage.listDoor.emplace_back().position = {-6, 2};
    stage.weatherStage.weatherInfo.emplace_back().pos = {-3, 2};
    OpenStage(Written(stage));
    ActAtRandom(kScene, 300, {"btnSaveAndTry"});
    for (int id : ToolFolder::Stages().List()) EXPECT_TRUE(ToolFolder::Stages().Load<InfoStage>(id)) << id;
}

}  // namespace
