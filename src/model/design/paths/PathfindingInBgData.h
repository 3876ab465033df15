#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/data/Fields.h"

// What a cell of the path grid holds: a NODE_FINDPATH_ of TypeManager.
struct NodeGirdPathfindingData {
    int x = 0, y = 0, typeNode = 0;
    FIELDS(NodeGirdPathfindingData, x, y, typeNode)
    bool operator==(const NodeGirdPathfindingData&) const = default;
};

// Cells of one kind that hang together by their edges.
struct AreaPathfinding {
    int id = 0;  // from 1, its place in the list
    int typeArea = 0;
    std::vector<int> arrIdAreaPathfindingNear;  // areas that share an edge with it
    std::vector<int> arrIndexGird;              // its cells: x + y * width
    FIELDS(AreaPathfinding, id, typeArea, arrIdAreaPathfindingNear, arrIndexGird)
    bool operator==(const AreaPathfinding&) const = default;
};

// A cell, and the area that it belongs to.
struct GirdInAreaPathfinding {
    int x = 0, y = 0, index = 0, typeNode = 0, idArea = 0;
    FIELDS(GirdInAreaPathfinding, x, y, index, typeNode, idArea)
    bool operator==(const GirdInAreaPathfinding&) const = default;
};

// The path map of one background, as the editor writes it and the battle reads it. The areas and the cells'
// areas follow from the kinds of the cells.
struct PathfindingInBgData {
    int width = 0, height = 0;
    float cellSize = 0;           // the battle's cells are always half a unit wide
    engine::Vec3 originPosition;  // the centre of cell (0, 0)
    std::vector<NodeGirdPathfindingData> listNode;
    engine::Vec3 leftFindding, rightFindding, topFindding, bottFindding;  // the editor's markers
    std::vector<AreaPathfinding> listAreaPathfinding;
    std::vector<GirdInAreaPathfinding> arrGirdMap;  // one for each cell, by its index
    FIELDS(PathfindingInBgData, width, height, cellSize, originPosition, listNode, leftFindding,
           rightFindding, topFindding, bottFindding, listAreaPathfinding, arrGirdMap)

    // None when there is no such resource.
    static std::optional<PathfindingInBgData> CreateFromJSON(const std::string& path);
    // False for a map without cells, or one whose lists do not fit its size or name areas and cells that are
    // not there: units would look for their way outside the lists.
    bool IsUsable() const;
};
