#pragma once
#include <optional>

#include "ai/paths/PathfindingGridSetup.h"
#include "engine/scene/Object.h"

// The land under an editor's markers: a background of the battle and its path grid.
class LandView : public engine::Component {
public:
    FIELDS(LandView, parentBG, pathfindingGridSetup)
    engine::Ref<engine::Object> parentBG;
    engine::Ref<PathfindingGridSetup> pathfindingGridSetup;

    void LoadBG(int idBg);  // in place of the one before, without its grid
    // Shows the grid in the editor's file of that background, which is made when there is none.
    std::optional<PathfindingInBgData> LoadPath(int idBg);
    // A grid of a size that none can have is shown as empty, and cells outside it are left out.
    void LoadInfoPath(const PathfindingInBgData& info);

    static bool IsGridSize(float width, float height);
    static void FillCells(Grid& grid, const PathfindingInBgData& info);

private:
    engine::Ref<engine::Object> bgNow;
};
