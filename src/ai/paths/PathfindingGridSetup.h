#pragma once
#include <memory>
#include <vector>

#include "engine/scene/Component.h"
#include "model/design/paths/Grid.h"
#include "model/design/paths/PathfindingInBgData.h"

namespace engine {
class Camera;
}

// Holds the path grid of a battle or of the editor, and the areas into which its cells fall.
class PathfindingGridSetup : public engine::Component {
public:
    static inline engine::Ref<PathfindingGridSetup> Instance;

    engine::Ref<engine::Camera> cam;  // through which the editor points at cells
    bool isShowRennder = true;        // an overlay may draw the grid
    FIELDS(PathfindingGridSetup, cam, isShowRennder)

    void OnCreate() override;

    // A new grid of open ground; the origin is the centre of cell (0, 0).
    void SetInfoFindpathGird(engine::Vec3 origin, int width, int height);
    void SetupInfoArea(int width, int height, std::vector<AreaPathfinding> areas,
                       std::vector<GirdInAreaPathfinding> cells);

    bool IsPositionInsideGrid(int x, int y) const {
        return x >= 0 && x < gridSize.x && y >= 0 && y < gridSize.y;
    }
    int CalculateIndexGirdArea(int x, int y) const { return x + y * gridSize.x; }
    // The cell's place in arrGirdMap; -1 outside the grid.
    int GetIndexNode(int x, int y) const {
        return IsPositionInsideGrid(x, y) ? CalculateIndexGirdArea(x, y) : -1;
    }
    // The place itself if a unit that moves so may stand there, else the nearest where it may. Whoever is put
    // into water, into a wall or beside the grid would be held there for good.
    engine::Vec2 NearestOpenPlace(engine::Vec2 place, int typeUnitMove) const;
    engine::Vec3 GetMouseWorldPosition() const;

    std::unique_ptr<Grid> pathfindingGrid;  // none before a map is loaded
    Grid::Cell gridSize{};                  // columns and rows
    std::vector<AreaPathfinding> listAreaPathfinding;
    std::vector<GirdInAreaPathfinding> arrGirdMap;
    // The overlay that draws the grid, while there is one: it is handed every new grid.
    engine::Delegate<void(Grid&)> pathfindingVisual;
};
