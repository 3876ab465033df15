/*
 * Checks path finding on small drawn maps by drawing the path found back into them. WithPath
 * builds the map, finds the areas open to the unit, runs the search and marks the cells in
 * between, so that a test can compare two drawings.
 */
#include <gtest/gtest.h>

#include "ai/DrawnMap.h"
#include "ai/paths/SystemUpdatePathfindingUnit.h"

namespace {

// The map with "o" on the cells between "S" and "G", whose ground is open. Nothing without a path.
std::vector<std::string> WithPath(std::vector<std::string> rows, int typeMove, Grid::Cell goal = {-1, -1}) {
    const PathfindingInBgData map = DrawnMap(rows);
    // Gives a reference into rows, so the same helper reads the marks and later writes the path.
    auto at = [&](Grid::Cell cell) -> char& { return rows[size_t(map.height - 1 - cell.y)][size_t(cell.x)]; };
    Grid::Cell start{};
    for (const GirdInAreaPathfinding& cell : map.arrGirdMap) {
        if (at({cell.x, cell.y}) == 'S') start = {cell.x, cell.y};
        if (at({cell.x, cell.y}) == 'G') goal = {cell.x, cell.y};
    }
    SystemUpdatePathfindingUnit paths;
    paths.Init({map.width, map.height}, map.arrGirdMap, map.listAreaPathfinding);
    InfoPathfindingUnit unit;
    paths.FindAreaCanMove(start, typeMove, unit.nListAreaCanMove);
    unit.SetActiveFindPath(start, goal);
    paths.UpdateSystem({&unit, &unit});  // the second search must not see the first

    if (unit.pathFollow.pathIndex < 0) return {};
    // The path is stored backwards, from the goal at index 0 to the start at pathIndex + 1. With
    // five cells in a line pathIndex is 3, and cells 1 to 3 get their "o".
    EXPECT_EQ(unit.pathPositions.front().position, goal);
    EXPECT_EQ(unit.pathPositions.at(size_t(unit.pathFollow.pathIndex + 1)).position, start);
    for (int i = 1; i <= unit.pathFollow.pathIndex; ++i) at(unit.pathPositions[size_t(i)].position) = 'o';
    return rows;
}

}  // namespace

TEST(Paths, LeadRoundWhatTheUnitCannotCross) {
    using Rows = std::vector<std::string>;
    const int walks = TypeManager::TYPE_UNIT_MOVE_GROUND, flies = TypeManager::TYPE_UNIT_MOVE_FLY;
    EXPECT_EQ(WithPath({".....", "S.^.G"}, walks), (Rows{".....", "SoooG"}));
    EXPECT_EQ(WithPath({"SG"}, walks), Rows{"SG"});
    // Steps may be diagonal, even past the corner of a wall.
    EXPECT_EQ(WithPath({".....", "..#..", "S.#.G"}, flies), (Rows{"..o..", ".o#o.", "S.#.G"}));
    EXPECT_EQ(WithPath({".....", "S.~.G"}, walks), (Rows{"..oo.", "So~.G"}));
    EXPECT_EQ(WithPath({"..~..", "S.~.G"}, flies), (Rows{"..~..", "SoooG"}));

    EXPECT_EQ(WithPath({"..~..", "S.~.G"}, walks), Rows{});
    // A "G" in the drawing would make its cell ground, so goals in a wall or off the grid are
    // given by number.
    EXPECT_EQ(WithPath({"S.#"}, flies, {2, 0}), Rows{}) << "into a wall";
    EXPECT_EQ(WithPath({"S.."}, walks, {3, 0}), Rows{}) << "off the grid";
    EXPECT_EQ(WithPath({"S.."}, walks, {0, 0}), Rows{}) << "to where it stands";
}
