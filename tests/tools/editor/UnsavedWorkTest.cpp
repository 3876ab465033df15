/*
 * Runs one story through three editors: a change is kept beside the file without being saved,
 * offered again when the scene is reopened, and then either saved or discarded. The parameter
 * tells the fixture which scene to open, which buttons lead to the file and what to change there.
 * The file itself may change only through Save, so its text is compared before and after each
 * decision.
 */
#include "engine/data/Resources.h"
#include "tools/editor/EditorRun.h"
#include "tools/editor/common/ToolFolder.h"

namespace {

// Each editor with a file, the way to it, something that can be dragged or pressed there, and its button for
// saving.
struct EditorOfFiles {
    const char* scene;
    ToolFolder folder;
    int id;
    std::vector<const char*> opens;
    const char *changes, *saves;
};

class KeptWork : public EditorRun, public testing::WithParamInterface<EditorOfFiles> {
protected:
    KeptWork() { WriteFile(File(), "{}"); }
    ~KeptWork() override { EXPECT_EQ(probe.run.errors, std::vector<std::string>{}); }

    std::filesystem::path File() const { return editor.folder.File(editor.id); }
    std::string Saved() const { return engine::Resources::ReadFile(File()).value(); }
    bool IsKept() const { return editor.folder.Unsaved().Has(editor.id); }

    void Enter() {
        Open(editor.scene);
        for (const char* button : editor.opens) Press(button);
    }
    // Where btnAdd is on the screen the stroke ends where it began, which makes it a press;
    // elsewhere the item is dragged 40 to the right.
    void Change() {
        engine::Vec2 place = probe.PlaceOnScreen(Get(editor.changes));
        Stroke(place, Find("btnAdd") ? place : place + engine::Vec2{40, 0});
    }
    void Save() {
        if (Find("btnShowTool")) Press("btnShowTool");
        Press(editor.saves);
    }

    // Set before the constructor's body runs, which already needs it to name the file.
    const EditorOfFiles editor = GetParam();
};

TEST_P(KeptWork, LiesBesideTheFileUntilTheAuthorDecides) {
    Enter();
    // The file starts as a bare {}, so a first save brings it to the form the editor writes; later
    // differences then come from edits.
    Save();
    const std::string before = Saved();
    Enter();
    EXPECT_FALSE(IsKept()) << "nothing had changed";
    Change();
    probe.run.Frames(90, 0.25f);
    EXPECT_TRUE(IsKept()) << "before the power fails";
    Enter();
    EXPECT_TRUE(IsKept());
    EXPECT_EQ(Saved(), before);
    EXPECT_EQ(editor.folder.List(), std::vector{editor.id}) << "it is no file of its own";
    EXPECT_NE(TextOf("notice").find("Not saved yet: " + File().filename().string()), std::string::npos);
    Shot(std::string("unsaved-") + editor.scene);

    Press("btnGoOn");
    Enter();
    // Going on does not use up the kept work: the reopened scene must offer it a second time,
    // until Save writes it.
    Press("btnGoOn");
    Save();
    EXPECT_FALSE(IsKept());
    const std::string after = Saved();
    EXPECT_NE(after, before);

    Change();
    engine::Input::FeedFocus(false);  // to the terminal, say, from which the editor is killed
    Frames(1);
    EXPECT_TRUE(IsKept());
    engine::Input::FeedFocus(true);
    Enter();
    Press("btnDiscard");
    EXPECT_FALSE(IsKept());
    // Saving right after the discard must give the last saved text again, so nothing of the second
    // change was left on the screen.
    Save();
    EXPECT_EQ(Saved(), after);
}

INSTANTIATE_TEST_SUITE_P(
    OfEach, KeptWork,
    testing::Values(
        EditorOfFiles{
            "ToolCreateStageMap", ToolFolder::Stages(), 7, {"stage7", "btnEdit"}, "point17", "btnSave"},
        EditorOfFiles{"ToolCreateWorld", ToolFolder::Worlds(), 1, {"world1", "btnEdit"}, "btnAdd", "btnSave"},
        EditorOfFiles{"ToolCreateFindpath", ToolFolder::Grids(), 1, {}, "leftFindpath", "btnRenderSave"}),
    [](const auto& editor) { return editor.param.scene; });

}  // namespace
