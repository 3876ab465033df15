#pragma once
#include "ai/paths/PathfindingGridSetup.h"
#include "engine/draw/components/MeshRenderer.h"

// Draws the path grid over the land, a half-transparent square for each cell. The picture of the MeshRenderer
// on its object has a square for each kind of cell on its diagonal, ground at the lower left.
class PathfindingVisual : public engine::Component {
public:
    FIELDS(PathfindingVisual, pathfindingGridSetup)
    engine::Ref<PathfindingGridSetup> pathfindingGridSetup;  // the scene's unless authored

    void SetGrid(Grid& grid);

    void OnEnable() override;
    void OnDisable() override;
    void LateUpdate() override;

private:
    static constexpr float kcWidthImg = 0.25f;  // of one square, as a share of the picture

    void Grid_OnGridValueChanged(int, int) { updateMesh = true; }
    void UpdateVisual(Grid& grid);

    bool updateMesh = false;  // however many cells change in a frame, it is drawn anew once
};
