/*
 * Drives the world editor as a user would, by pressing named buttons and filling named inputs, and
 * checks the saved file, the notices and the battle that a try-out starts. A test that needs an
 * existing world puts its file into the tool folder before it opens ToolCreateWorld, and later
 * reads back what the editor wrote. Try-outs go on into the scene GamePlay, where WorldPlayer can
 * play the run. The run is kept in static members of WorldControlStage, which outlast a scene and
 * are reset after each test.
 */
#include "battle/player/BattleRun.h"
#include "battle/player/WorldPlayer.h"
#include "battle/stage/ControlStageBase.h"
#include "battle/world/WorldControlStage.h"
#include "engine/data/Resources.h"
#include "model/design/stage/InfoWorldStage.h"
#include "tools/editor/EditorRun.h"
#include "tools/editor/common/ToolFolder.h"

class WorldEditor : public EditorRun {
protected:
    // The run is static state, so without this reset it would leak into the next test.
    ~WorldEditor() override { WorldControlStage::ResetWorld(); }  // one may end within a run

    // The groups in these tests draw on these ten stages. An id outside the range, such as 8, has
    // no copy from here, which some tests rely on.
    WorldEditor() {
        for (int id = 70001; id <= 70010; ++id) CopyIn("Map/stage", ToolFolder::Stages(), id);
    }
    // The one id names both the resource and the target file. A missing resource stops the test at
    // value() instead of leaving an empty file behind.
    static void CopyIn(const std::string& name, const ToolFolder& to, int id) {
        WriteFile(to.File(id), engine::Resources::Text("Datas/" + name + std::to_string(id)).value());
    }
    void EditShippedWorld() {
        CopyIn("WorldMap/world", files, 1);
        Open("ToolCreateWorld");
        PressAll({"world1", "btnEdit"});
    }
    void TryShippedWorld(float bonusOfDevils) {
        auto world = InfoWorldStage::CreateFromJSON("Datas/WorldMap/world1").value();
        // Attack and health get the same bonus in every row, while groups and pools stay as
        // shipped, so the bonus alone sets how hard the run is.
        for (InfoBonusByStageWin& row : world.listStatsBonusByStageWin)
            row.statsBonusAtkEnemy = row.statsBonusHpEnemy = bonusOfDevils;
        WriteFile(files.File(1), AsText(world));
        Open("ToolCreateWorld");
        PressAll({"world1", "btnEdit", "btnSaveAndTry"});
        WaitFor("GamePlay");
    }
    // Reads the world back from disk after the press, so a comparison sees what was really written
    // and not what the editor holds in memory.
    InfoWorldStage Saved() {
        Press("btnSave");
        return files.Load<InfoWorldStage>(1).value();
    }
    // Gives the scene up to 100 frames to load and then 10 more to settle. The assertion returns
    // from this helper only, so a calling test goes on after a failure.
    void WaitFor(const std::string& scene) {
        for (int i = 0; i < 100 && !engine::World::IsSceneLoaded(scene); ++i) Frames(1);
        ASSERT_TRUE(engine::World::IsSceneLoaded(scene));
        Frames(10);
    }
    template <class T>
    static std::string AsText(const T& record) {
        // Records are compared as JSON text, which needs no comparison operator and shows readable
        // differences when a test fails.
        return engine::WriteJsonText(engine::WriteJson(record));
    }

    const ToolFolder files = ToolFolder::Worlds();
};

TEST_F(WorldEditor, ANewWorldIsTriedWithADrawnStage) {
    Open("ToolCreateWorld");
    Press("btnAddStage");
    Fill("idInput", "1");
    Shot("world-new");
    PressAll({"btnOk", "world1"});
    Shot("world-edit");
    PressAll({"btnEdit", "btnEditListGroup", "btnAdd", "group0/btnAddStage", "group0/btnAddStage"});
    Fill("stage0/inputIdStage", "70002");
    Fill("stage1/inputIdStage", "70003");
    Fill("stage1/inputAmountSkillComp", "2");
    PressAll({"btnBack", "btnAdd"});
    Fill("pool0/inputIdAmountGet", "2");
    Fill("bonus1/inputCsHP", "0.5");
    // Only the second amount was typed, so the 1 of stage 70002 is the default. The pool draws 2
    // stages, which makes two bonus rows, 0 and 1, and the 0.5 typed into bonus1 lands in the
    // health of the second.
    EXPECT_EQ(
        AsText(Saved()),
        AsText(InfoWorldStage{1, {{1, {70002, 70003}, {1, 2}}}, {{1, 1, 2}}, {{0, 0, 0}, {1, 0, 0.5f}}}));

    Press("btnSaveAndTry");
    WaitFor("GamePlay");
    int played = BattleRun::Game().controlStage->infoStage.id;
    // The draw is random, so either stage may come first; the next check ties the one being played
    // to the one the run itself names.
    EXPECT_TRUE(played == 70002 || played == 70003);
    EXPECT_EQ(played, WorldControlStage::GetStageInWorldNow());
}

TEST_F(WorldEditor, TheShippedWorldIsSavedAsItWasAndCanBeTried) {
    EditShippedWorld();
    Shot("world-info");
    Press("btnEditListGroup");
    Shot("world-groups");
    Press("btnBack");
    // Looking at the groups and going back must leave no trace in the saved file.
    EXPECT_EQ(AsText(Saved()), AsText(InfoWorldStage::CreateFromJSON("Datas/WorldMap/world1").value()));
    Press("btnBack");
    Shot("world-bar");
    Press("btnSaveAndTry");
    WaitFor("GamePlay");
    // All nine stages are already drawn when the battle scene is up, not one after another as the
    // run goes on.
    EXPECT_EQ(WorldControlStage::dataPlayerInWorldSave().listIdStageCreate.size(), 9u);
    EXPECT_EQ(probe.run.errors, std::vector<std::string>{});
}

// The bonus of the devils decides how such a run ends.
TEST_F(WorldEditor, ARunIsPlayedByTouchToTheEndOfItsBoss) {
    TryShippedWorld(-0.7f);
    Shot("run-first-pick");
    WorldResult run = WorldPlayer(probe).Play();
    EXPECT_TRUE(run.won);
    EXPECT_EQ(run.stages, 9);
    // The number of picks may differ between runs, so only a lower bound is checked.
    EXPECT_GE(run.picks, 5);
    probe.Wait(4);
    // This one asserts, because the next line reads the text of the object it looks for.
    ASSERT_TRUE(Find("txtRoad"));
    EXPECT_TRUE(TextOf("txtRoad").starts_with("9 stages won in "));
    Shot("run-won");
    Press("btnContinue");
    WaitFor("ToolCreateWorld");
    EXPECT_EQ(probe.run.errors, std::vector<std::string>{});
}

TEST_F(WorldEditor, ALostStageEndsTheRunAndTheNextTryOutBeginsANewOne) {
    TryShippedWorld(30);
    EXPECT_FALSE(WorldPlayer(probe).Play().won);
    EXPECT_TRUE(Find("ribbonLost"));
    probe.Wait(1.5f);
    Shot("run-lost");
    Press("btnContinue");
    WaitFor("ToolCreateWorld");
    // The lost run must be over before the second try-out, or that one could carry on with it.
    EXPECT_FALSE(WorldControlStage::IsRunning());

    PressAll({"btnEdit", "btnSaveAndTry"});
    WaitFor("GamePlay");
    EXPECT_TRUE(Find("PickAbility"));
    // The first pick is open again and nothing has been picked yet, so no ability of the lost run
    // was carried over.
    EXPECT_TRUE(WorldControlStage::dataPlayerInWorldSave().listIdAbilitiesSkillPick.empty());
    EXPECT_EQ(probe.run.errors, std::vector<std::string>{});
}

TEST_F(WorldEditor, ARunCanBeLeftFromTheFirstPickAndFromAFight) {
    for (bool inFight : {false, true}) {
        TryShippedWorld(0);
        WorldPlayer player(probe);
        // The first round does not act at all and so stays at the first pick; the second acts 20
        // times to get into a fight.
        for (int i = 0; inFight && i < 20; ++i) player.Act();
        Key(engine::Key::Escape);
        Frames(80);  // for its first second the popup answers no finger
        Press("btnResume");
        Frames(10);
        // Resuming lets time run again in a fight, but behind an open pick it must stay at 0.
        EXPECT_EQ(engine::Time::Scale() == 0, !inFight) << "a pick goes on waiting";
        Press(inFight ? "btnPause" : "btnPauseHere");
        Frames(70);
        Press("btnHome");
        EXPECT_NE(TextOf("question").find("whole run"), std::string::npos) << TextOf("question");
        Press("btnOK");
        WaitFor("ToolCreateWorld");
        EXPECT_FALSE(WorldControlStage::IsRunning());
    }
    EXPECT_EQ(probe.run.errors, std::vector<std::string>{});
}

TEST_F(WorldEditor, BonusRowsFollowTheDrawsButSurviveRetyping) {
    EditShippedWorld();
    // With the field empty the pool draws nothing for a moment. The bonus rows beyond the smaller
    // total must come back with their values once 3 is typed.
    Fill("pool0/inputIdAmountGet", "");
    Fill("pool0/inputIdAmountGet", "3");
    PressAll({"btnBack", "btnShowWorlds", "world1", "btnEdit"});  // which drops nothing
    InfoWorldStage world = Saved();
    ASSERT_EQ(world.listStatsBonusByStageWin.size(), 9u);
    auto shipped = InfoWorldStage::CreateFromJSON("Datas/WorldMap/world1").value();
    EXPECT_EQ(world.listStatsBonusByStageWin[3].statsBonusHpEnemy,
              shipped.listStatsBonusByStageWin[3].statsBonusHpEnemy);
    EXPECT_EQ(world.listStatsBonusByStageWin[4].index, 4);

    // The other pools draw 6 stages, so with 3 here the total is 9. A negative amount or a word
    // counts as 0 and leaves 6 rows, and a huge amount is held at 100 rows without overflowing.
    for (auto [amount, rows] : {std::pair("2147483647", 100u), {"-7", 6u}, {"many", 6u}}) {
        Fill("pool0/inputIdAmountGet", amount);
        if (rows == 100) Shot("world-many");
        EXPECT_EQ(Saved().listStatsBonusByStageWin.size(), rows) << amount;
    }
    // The first two presses are at the ends of the list and move nothing. Then the fifth pool
    // changes places with the fourth, and the one now last is deleted. The ids run from 1 to 4
    // again, and the amounts 0, 1, 3 and 1 leave 5 bonus rows.
    PressAll({"pool0/btnUp", "pool4/btnDown", "pool4/btnUp", "pool4/btnDel"});
    world = Saved();
    EXPECT_EQ(AsText(world.listInfoPoolInWorld),
              AsText(std::vector<InfoPoolInWorldStage>{{1, 1, 0}, {2, 2, 1}, {3, 3, 3}, {4, 5, 1}}));
    EXPECT_EQ(world.listStatsBonusByStageWin.size(), 5u);
    EXPECT_EQ(probe.run.errors, std::vector<std::string>{});
}

TEST_F(WorldEditor, GroupsKeepTheirListsSideBySideAndShowASharedId) {
    // The file is at odds with itself on purpose: its id is 9 though it is world 1, three stages
    // share a single amount, and the second group has no lists.
    WriteFile(files.File(1), R"({"id": 9, "listInfoGroup": [
        {"idGroup": 1, "listIdStage": [70001, 8, 70005], "listAmounSkillComp": [4]}, {"idGroup": 2}]})");
    Open("ToolCreateWorld");
    PressAll({"world1", "btnEdit", "btnEditListGroup"});
    EXPECT_FALSE(Find("group0/txtError"));
    Fill("group1/inputId", "1");
    EXPECT_TRUE(Find("group0/txtError") && Find("group1/txtError"));
    Shot("world-faults");
    Fill("stage2/inputAmountSkillComp", "3");
    PressAll({"stage1/btnDel", "group1/btnUp", "btnBack"});
    // Deleting stage1 takes the 8 away together with its amount, so the 3 typed for the third
    // stage stays with 70005. The group moved up now comes first with its empty lists.
    EXPECT_EQ(AsText(Saved().listInfoGroup),
              AsText(std::vector<InfoGroupStage>{{1, {}, {}}, {1, {70001, 70005}, {1, 3}}}));
    EXPECT_FALSE(files.Has(9)) << "a copy is saved under its own name";
}

TEST_F(WorldEditor, ATryOutThatCannotBeginSaysWhy) {
    const std::string group = R"("listInfoGroup": [{"idGroup": 1, "listIdStage": [70001, 8]}])";
    auto drawing = [&](const char* amount) {
        return "{" + group + R"(, "listInfoPoolInWorld": [{"id": 1, "idGroupGet": 1, "amountGet": )" +
               amount + "}]}";
    };
    // An amount of 0 draws nothing, 2 matches both stages of the group including the 8 that was
    // not copied in, and the last goes beyond the limit.
    const std::tuple<int, const char*, const char*> cases[] = {
        {1, "0", "No stage was drawn"}, {1, "2", "stage8.json"}, {1, "2000000000", "at most"}};
    for (auto [id, amount, reason] : cases) {
        WriteFile(files.File(id), drawing(amount));
        Open("ToolCreateWorld");
        Press("world" + std::to_string(id));
        PressAll({"btnEdit", "btnSaveAndTry"});
        Frames(20);
        EXPECT_NE(TextOf("notice").find(reason), std::string::npos) << TextOf("notice");
        // A refused try-out must leave both flags down, as they would otherwise still announce a
        // test battle.
        EXPECT_FALSE(Config::gpTestWorld || Config::gpTestStage);
    }
}

TEST_F(WorldEditor, AStageNeedsAHeroWhoCanBeSteered) {
    WriteFile(files.File(1), R"({"listInfoGroup": [{"idGroup": 1, "listIdStage": [5]}],
                                 "listInfoPoolInWorld": [{"id": 1, "idGroupGet": 1, "amountGet": 1}]})");
    const std::string devil = R"("id": 1, "typeTag": 1)", dog = R"("id": 2001, "typeTag": 1)",
                      foe = R"("id": 2, "typeTag": 2)", hero = R"("id": 2, "typeTag": 1)";
    // Devil and dog share the hero's tag but not its id, and the foe shares its id but not its
    // tag, so both must fit. The hero comes last, so the flag it raises cannot blur the check of
    // another entry.
    for (const std::string& entry : {devil, dog, foe, hero}) {
        WriteFile(ToolFolder::Stages().File(5),
                  R"({"typeModeGame": 5, "listEnemysStart": [{"amount": 1, )" + entry +
                      R"(, "infoPosSpawnCustom": {"type": 1, "pos": [0, -2]}}]})");
        Open("ToolCreateWorld");
        PressAll({"world1", "btnEdit", "btnSaveAndTry"});
        EXPECT_EQ(Config::gpTestWorld, entry == hero) << entry;
    }
}

TEST_F(WorldEditor, JunkHidesNothingAndIsNotOverwritten) {
    WriteFile(files.File(1).parent_path() / "notes.json", "{}");
    WriteFile(files.File(2), "{broken");
    WriteFile(files.File(1).parent_path() / "world3.JSON", R"({"id": 3})");
    Open("ToolCreateWorld");
    Shot("world-list");
    Press("btnAddStage");
    // The first four are no positive numbers. The other two are taken: 2 by a file that cannot be
    // read, and 3 by one whose ending is in capitals. A popup that is still on top means the id
    // was refused.
    for (const char* id : {"", "0", "-4", "x", "2", "3"}) {
        Fill("idInput", id);
        Press("btnOk");
        EXPECT_EQ(TopName(), "PopupCreateWorldId") << id;
    }
    PressAll({"btnCancel", "world2", "btnEdit", "world3"});
    probe.Wait(0.5f);
    // World 3 is the one chosen when btnDelete is pressed. The buttons after it act with no world
    // chosen and must write nothing.
    PressAll({"btnDelete", "btnBack", "btnSave", "btnSaveAndTry"});
    EXPECT_EQ(TextOf("txtNameStage"), "Not select world");
    EXPECT_EQ(files.List(), std::vector{2});
    EXPECT_EQ(engine::Resources::ReadFile(files.File(2)), "{broken");
}

TEST_F(WorldEditor, BearsRandomPresses) {
    EditShippedWorld();
    // The try-out button is named as one to stay off, since it leads out of the editor.
    ActAtRandom("ToolCreateWorld", 300, {"btnSaveAndTry"});
    // A try-out that was hit all the same reports the draws that found no stage.
    std::erase_if(probe.run.errors,
                  [](const std::string& error) { return error.starts_with("stage trong group"); });
    EXPECT_EQ(probe.run.errors, std::vector<std::string>{});
}
