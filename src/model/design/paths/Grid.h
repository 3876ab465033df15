#pragma once
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/base/Math.h"

class Grid;

// A cell of the path grid.
class GridNode {
public:
    GridNode(Grid& grid, int x, int y, int typeNode) : grid(&grid), x(x), y(y), typeNode(typeNode) {}

    void SetInfo(int type) { typeNode = type; }
    void SetTypeNode(int type);  // tells the grid's listeners
    void AddCountUnitInCell(int amount) { countUnitInGrid += amount; }
    int GetCountUnitInGrid() const { return countUnitInGrid; }

    Grid* grid;
    int x, y;
    int typeNode;             // a NODE_FINDPATH_ of TypeManager
    int countUnitInGrid = 0;  // units that stand in it
};

// The ground of a battle as square cells, on which units look for their way around walls and water.
class Grid {
public:
    struct Cell {
        int x, y;
        bool operator==(const Cell&) const = default;
    };

    // All cells begin as open ground. The origin is the centre of cell (0, 0).
    Grid(int width, int height, float cellSize, engine::Vec3 originPosition);
    Grid(const Grid&) = delete;  // its cells know it

    int GetWidth() const { return width; }
    int GetHeight() const { return height; }
    float GetCellSize() const { return cellSize; }
    bool IsInside(int x, int y) const { return x >= 0 && x < width && y >= 0 && y < height; }

    engine::Vec3 GetWorldPosition(int x, int y) const;  // of the centre
    // The cell at a place, also where the grid has none.
    Cell GetXY(engine::Vec2 worldPosition) const;
    // None outside the grid, which is logged.
    GridNode* GetGridObject(int x, int y);
    GridNode* GetGridObject(engine::Vec2 worldPosition);

    void TriggerGridObjectChanged(int x, int y) const { OnGridObjectChanged(x, y); }
    engine::Event<int, int> OnGridObjectChanged;

    const int width, height;
    const float cellSize;
    const engine::Vec3 originPosition;
    // Units stop just inside the outer edge.
    const float xStartMap, xEndMap, yStartMap, yEndMap;

private:
    std::vector<GridNode> mNodes;  // by x + y * width
};
