#include <gtest/gtest.h>

#include "ai/paths/PathfindingGridSetup.h"
#include "battle/player/BattleRun.h"
#include "units/movement/MotionUnit.h"

namespace {

// A whole column of the grid, across the lane.
void SetColumn(float x, int typeNode) {
    Grid& grid = *BattleRun::Game().pathfindingGridSetup->pathfindingGrid;
    for (int row = 0; row < grid.height; ++row)
        grid.GetGridObject(grid.GetXY({x, 0}).x, row)->SetTypeNode(typeNode);
}

}  // namespace

TEST(GridMoves, WallsStopEverybodyAndWaterThoseWhoWalk) {
    struct Case {
        int typeNode, typeMove;
        bool crosses;
    };
    constexpr int kWalks = TypeManager::TYPE_UNIT_MOVE_GROUND, kFlies = TypeManager::TYPE_UNIT_MOVE_FLY;
    BattleRun battle(BattleSetup{});
    for (Case test : {Case{TypeManager::NODE_FINDPATH_WALL, kWalks, false},
                      {TypeManager::NODE_FINDPATH_WALL, kFlies, false},
                      {TypeManager::NODE_FINDPATH_WATER, kWalks, false},
                      {TypeManager::NODE_FINDPATH_WATER, kFlies, true},
                      {TypeManager::NODE_FINDPATH_FIRE, kWalks, true}}) {
        SetColumn(1.25f, test.typeNode);
        BaseUnit& guard = battle.Place(2, battle.kHeroes, {0, -2.2f});
        guard.checkMoveColl.SetTypeMove(test.typeMove);
        guard.motionUnit->AddMoveMore({1, 0}, 6, 1);
        battle.Pass(1);
        EXPECT_EQ(guard.baseUnitData.position.x > 1, test.crosses) << test.typeNode << " " << test.typeMove;
        EXPECT_GT(guard.baseUnitData.position.x, 0.5f);
        EXPECT_EQ(guard.GetObject()->Position().x, guard.baseUnitData.position.x);
        guard.DieBienMatLuon();
        battle.Step();
    }

    SetColumn(1.25f, TypeManager::NODE_FINDPATH_WATER);
    BaseUnit& wading = battle.Place(2, battle.kHeroes, {1.25f, -2.2f});
    wading.motionUnit->AddMoveMore({1, 0}, 6, 1);
    battle.Pass(1);
    EXPECT_EQ(wading.baseUnitData.position.x, 1.25f) << "who stands in water is held there";
    EXPECT_EQ(battle.Errors(), "");
}

TEST(GridMoves, ManyPushesAtOnceStrandNobody) {
    BattleRun battle(BattleSetup{});
    for (float x : {1.25f, 1.75f, 2.25f}) SetColumn(x, TypeManager::NODE_FINDPATH_WATER);
    // From the bank, from a cell before it, and over the edge of the lane.
    for (auto [x, way] : {std::pair{0.9f, engine::Vec2{1, 0}}, {0.4f, {1, 0}}, {0, {0, -1}}}) {
        BaseUnit& guard = battle.Place(2, battle.kHeroes, {x, -2.9f});
        for (int i = 0; i < 10; ++i) guard.motionUnit->AddMoveMore(way, 4, 0.2f);
        battle.Pass(0.5f);
        EXPECT_EQ(battle.Game().GetTypeNodeFindingpath(guard.baseUnitData.position),
                  TypeManager::NODE_FINDPATH_GROUND)
            << x;
    }
}

TEST(GridMoves, NobodyIsPushedOffTheField) {
    BattleRun battle(BattleSetup{});
    for (engine::Vec2 way : {engine::Vec2{0, 1}, {0, -1}, {1, 0}, {0.7f, 0.7f}}) {
        BaseUnit& guard = battle.Place(2, battle.kHeroes, {12, -2.2f});
        guard.motionUnit->AddMoveMore(way, 20, 0.5f);
        battle.Pass(0.5f);
        EXPECT_GE(battle.Game().GetTypeNodeFindingpath(guard.baseUnitData.position), 0)
            << way.x << " " << way.y;
    }
    EXPECT_EQ(battle.Errors(), "");
}
