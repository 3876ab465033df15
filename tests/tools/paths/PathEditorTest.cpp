/*
 * Drags markers, builds a grid of cells, paints on it and saves it, then checks the result in the
 * editor, in the files and in a battle whose guard has to walk round the painted cells. The
 * fixture takes places in world units and turns them into strokes on the screen. Begin has to come
 * first, since the other helpers act on the open scene. The last test checks the mesh arithmetic
 * alone.
 */
#include "battle/player/BattleRun.h"
#include "engine/data/Resources.h"
#include "tools/editor/EditorRun.h"
#include "tools/editor/common/ToolFolder.h"
#include "tools/editor/paths/MeshUtils.h"
#include "tools/editor/paths/ToolCreateFindpath.h"

using engine::Vec2;

class PathEditor : public EditorRun {
protected:
    void Begin() {
        Open("ToolCreateFindpath");
        Press("btnShowTool");
    }
    static Grid& Shown() { return engine::World::FindComponent<ToolCreateFindpath>()->ShownGrid(); }
    static Vec2 OnScreen(Vec2 place) { return engine::Camera::Main()->WorldToScreen(place); }
    void Move(const std::string& marker, Vec2 to) {
        Stroke(probe.PlaceOnScreen(Get(marker + "Findpath")), OnScreen(to));
    }
    // 54 x 5 cells on the road.
    void BuildGrid() {
        // Cells are 0.5 wide, so their middles run from -13.25 to 13.25 across and from -3.25 to
        // -1.25 upwards. The strokes in the tests go from middle to middle.
        Move("left", {-13.1f, -2});
        Move("right", {13.1f, -2});
        Move("bot", {-6, -3.1f});
        Move("top", {-6, -1.3f});
        Press("btnRenderFindPath");
    }
    void Paint(const char* kind, Vec2 from, Vec2 to) {
        PressAll({"btnSelectTypePath", kind});
        Stroke(OnScreen(from), OnScreen(to));
    }
    static int Count(int type) {
        int count = 0;
        // Cells are counted row by row: with a width of 54, i = 55 is x 1, y 1. An empty grid ends
        // the loop before anything is divided by its width.
        for (int i = 0; i < Shown().width * Shown().height; ++i)
            count += Shown().GetGridObject(i % Shown().width, i / Shown().width)->typeNode == type;
        return count;
    }
    std::string Text(int idBg) const { return engine::Resources::ReadFile(files.File(idBg)).value(); }

    const ToolFolder files = ToolFolder::Grids();
};

TEST_F(PathEditor, UnitsWalkRoundWhatWasPainted) {
    Begin();
    Shot("paths-empty");
    BuildGrid();
    // The wall fills the lower three of the five rows and the water the upper three. No row is
    // open at both, so the guard has to pass above the first and below the second.
    Paint("Wall", {-1.25f, -3.25f}, {-1.25f, -2.25f});
    Paint("Water", {2.25f, -1.25f}, {2.25f, -2.25f});
    Paint("Fire", {-9.25f, -2.25f}, {-8.25f, -2.25f});
    EXPECT_EQ(Count(TypeManager::NODE_FINDPATH_WALL), 3);
    EXPECT_EQ(Count(TypeManager::NODE_FINDPATH_WATER), 3);
    EXPECT_EQ(Vec2(engine::Camera::Main()->GetObject()->Position()), Vec2{}) << "painting must not pan";
    PressAll({"btnSelectBg", "choice1"});
    EXPECT_EQ(Count(TypeManager::NODE_FINDPATH_WALL), 3) << "the open background was not saved yet";
    PressAll({"btnRenderSave", "btnSelectTypePath"});
    Shot("paths-painted");
    // The clearing comes first so that the walls counted next can only have come from the file.
    PressAll({"btnRenderClear", "btnRenderLoad"});
    EXPECT_EQ(Count(TypeManager::NODE_FINDPATH_WALL), 3);

    // The stage uses background 1, the one whose grid was just saved, and puts the guard to the
    // left of both obstacles.
    WriteFile(ToolFolder::Stages().File(7), R"({"id": 7, "idBG": 1, "typeModeGame": 0, "listEnemysStart": [
        {"id": 2, "amount": 1, "typeTag": 1, "indexPosition": -1, "infoPosSpawnCustom": {"type": 1, "pos": [-4, -3]}},
        {"id": 1002, "amount": 1, "typeTag": 2, "idSkin": 1, "indexPosition": -1,
         "infoPosSpawnCustom": {"type": 1, "pos": [7.36, 0.55]}}]})");
    Open("ToolCreateStageMap");
    PressAll({"stage7", "btnEdit", "btnSaveAndTry"});
    for (int i = 0; i < 100 && !engine::World::IsSceneLoaded("GamePlay"); ++i) Frames(1);
    Frames(10);
    ASSERT_EQ(BattleRun::Units(BattleRun::kHeroes, 2).size(), 1u);
    EXPECT_FALSE(Find("GridOverlay"));
    Press("btnGrid");
    Shot("paths-battle");
    EXPECT_TRUE(Find("GridOverlay"));
    engine::Object& guard = *BattleRun::Units(BattleRun::kHeroes, 2).front()->GetObject();
    // The outer edges of the painted cells, a quarter beyond their middles on each side.
    const engine::Rect wall{{-1.5f, -3.5f}, {-1, -2}}, water{{2, -2.5f}, {2.5f, -1}};
    // The limit ends the walk if the guard gets stuck; the check after the loop tells that from an
    // arrival.
    for (int step = 0; step < 2000 && guard.Position().x < 3; ++step) {
        probe.run.Frames(1);
        ASSERT_FALSE(wall.Contains(guard.Position()) || water.Contains(guard.Position()));
    }
    EXPECT_GE(guard.Position().x, 3);
    EXPECT_EQ(probe.run.errors, std::vector<std::string>{});
}

TEST_F(PathEditor, TheMarkersMakeTheGrid) {
    Begin();
    Move("left", {-7.3f, 0});
    Move("right", {7.3f, 0});
    Move("top", {0, 2.2f});
    Move("bot", {0, -3.1f});
    Press("btnRenderFindPath");
    // The origin is the middle of the corner cell that holds the markers: -7.3 lies between -7.5
    // and -7, and -3.1 between -3.5 and -3.
    EXPECT_EQ(Shown().originPosition, engine::Vec3(-7.25f, -3.25f, 0));
    EXPECT_EQ(TextOf("txtTitle"), "PATHS Bg1, 31 x 12 cells");
    Move("right", {-10, 0});
    Press("btnRenderFindPath");
    EXPECT_EQ(Shown().width, 31) << "reversed markers are refused";
    EXPECT_EQ(Count(TypeManager::NODE_FINDPATH_WALL), 0) << "a marker is dragged, not painted with";
    Press("btnShowBlockClear");
    EXPECT_FALSE(Find("leftFindpath") || Find("btnRenderFindPath"));
}

TEST_F(PathEditor, ShippedGridsAreSavedAsTheyWere) {
    Begin();
    for (const auto& file :
         std::filesystem::directory_iterator(engine::Resources::Root() / "Datas/Pathfinding")) {
        SCOPED_TRACE(file.path());
        WriteFile(files.File(3), engine::Resources::ReadFile(file).value());
        // Read before the editor saves, as btnRenderSave writes over this same file.
        auto before = files.Load<PathfindingInBgData>(3).value();
        Press("btnSelectBg");
        Shot("paths-picker");
        // From the second file on, background 3 is already open, and choosing the open one keeps
        // the shown grid. Only btnRenderLoad brings in the new file.
        PressAll({"choice3", "btnRenderLoad"});
        Shot("paths-" + file.path().stem().string());
        Press("btnRenderSave");
        auto after = files.Load<PathfindingInBgData>(3).value();
        // The game's files leave plain ground out of their list of cells.
        for (auto* grid : {&before, &after})
            std::erase_if(grid->listNode, [](const auto& node) {
                return node.typeNode == TypeManager::NODE_FINDPATH_GROUND;
            });
        EXPECT_EQ(engine::WriteJsonText(engine::WriteJson(after)),
                  engine::WriteJsonText(engine::WriteJson(before)));
        // Choosing a background again must replace its picture, not add another.
        EXPECT_EQ(Get("parentBG").Children().size(), 1u);
    }
}

TEST_F(PathEditor, RefreshingAllFilesLeavesTheShownGridAndBrokenFilesAlone) {
    // The second cell lies outside the 2 x 1 grid and must not stop the refresh. The file has no
    // areas, so the two found later come from it.
    WriteFile(
        files.File(0),
        R"({"width": 2, "height": 1, "listNode": [{"x": 1, "y": 0, "typeNode": 2}, {"x": 9, "y": 9}]})");
    WriteFile(files.File(2), "{broken");
    WriteFile(files.File(4), R"({"width": -1, "height": 3})");
    Begin();
    BuildGrid();
    Press("btnRefreshAllFile");
    EXPECT_EQ(Shown().width, 54);
    EXPECT_EQ(files.Load<PathfindingInBgData>(0)->listAreaPathfinding.size(), 2u);
    // Compared as raw text, since this file cannot be parsed.
    EXPECT_EQ(Text(2), "{broken");
    EXPECT_TRUE(TextOf("notice").ends_with("Pathfinding_2.json Pathfinding_4.json"));

    // Saving over the broken file is allowed, but its old text must live on in some file of the
    // same folder, whatever its name.
    PressAll({"btnSelectBg", "choice2", "btnRenderSave"});
    bool isKept = false;
    for (const auto& file : std::filesystem::directory_iterator(files.File(2).parent_path()))
        isKept |= engine::Resources::ReadFile(file) == "{broken";
    EXPECT_TRUE(isKept && files.Load<PathfindingInBgData>(2));
}

TEST_F(PathEditor, AFailedWriteIsShown) {
    Begin();
    std::filesystem::remove(files.File(1));
    // This makes a folder with the file's own name, and one that is not empty, so the save cannot
    // put a file there.
    WriteFile(files.File(1) / "in the way", "");
    Press("btnRenderSave");
    EXPECT_TRUE(TextOf("notice").starts_with("NOT SAVED"));
}

TEST_F(PathEditor, BearsRandomPresses) {
    Begin();
    BuildGrid();
    ActAtRandom("ToolCreateFindpath", 300);
    EXPECT_EQ(probe.run.errors, std::vector<std::string>{});
}

TEST(MeshUtils, AQuadShowsItsPartOfThePictureUpright) {
    auto mesh = MeshUtils::CreateEmptyMeshArrays(1);
    // An angle of 359.6 counts as a full turn, so the corners are those of an unturned quad; a
    // real turn by 0.4 degrees would shift them by about 0.002.
    MeshUtils::AddToMeshArrays(mesh, 0, {}, 359.6f, {0.5f, 0.5f}, {}, {0.25f, 0.25f});
    EXPECT_EQ(mesh.vertices,
              (std::vector<Vec2>{{-0.25f, 0.25f}, {-0.25f, -0.25f}, {0.25f, -0.25f}, {0.25f, 0.25f}}));
    EXPECT_EQ(mesh.uvs, (std::vector<Vec2>{{0, 0.25f}, {0, 0}, {0.25f, 0}, {0.25f, 0.25f}}));
    // The corners go from the upper left by way of the bottom to the upper right. Both triangles
    // share the diagonal from 1 to 3 and run clockwise.
    EXPECT_EQ(mesh.triangles, (std::vector{0, 3, 1, 1, 3, 2}));
}
