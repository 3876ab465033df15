/*
 * Puts a wall between a fighter and its target and checks that neither a bullet nor a thrown item
 * gets past it. The fixture builds the scene, and each test brings its own attacks.
 */
#include "ai/paths/PathfindingGridSetup.h"
#include "units/attacks/Sparring.h"

// The fighter stands at x 1, a wall across the lane at x 3.25, and a dummy behind it.
class Walls : public Sparring {
protected:
    BaseUnit& BeforeTheWall(const std::string& members) {
        // The battle must begin first, because the grid that gets the wall belongs to it.
        BaseUnit& fighter = Still(Begin(members, kGunner));
        Grid& grid = *BattleRun::Game().pathfindingGridSetup->pathfindingGrid;
        // Every row is blocked, so no shot can slip by above or below.
        for (int row = 0; row < grid.height; ++row)
            grid.GetGridObject(grid.GetXY({3.25f, 0}).x, row)->SetTypeNode(T::NODE_FINDPATH_WALL);
        Dummy(6.5f);
        return fighter;
    }
};

TEST_F(Walls, EndABullet) {
    Strike(BeforeTheWall(R"("guns": [{"from": "Datas/DataInfoGuns/InfoGuns#20"}],
        "arrInfoAttackUnit": [{"from": "Common#shot", "idGun": 20}])"));
    // The bullet is counted in flight first, or the empty list below could mean that none was
    // fired.
    EXPECT_EQ(BattleRun::Game().listBulletController.size(), 1u);
    battle.Pass(0.15f);
    EXPECT_TRUE(BattleRun::Game().listBulletController.empty());
    battle.Pass(0.5f);
    EXPECT_EQ(AllLost(), Losses{0});
}

TEST_F(Walls, SetOffAFlyingItemOnce) {
    BaseUnit& thrower = BeforeTheWall(R"("arrInfoAttackUnit": [
        {"from": "Common#blast", "typeAttack": "EXPLOTION_DELETE", "sizeColl": [0.2, 0.2], "indexAttackExplosion": 2},
        {"from": "Common#blast", "sizeColl": [3, 1]}])");
    Dummy(4.2f);
    thrower.baseUnitData.positionTargetAttack = {6.5f, kLane};
    InfoSkillItemDrop item;
    item.typeItem = T::ID_ANIM_SKILL_UNIT_27_1;
    item.idAtkItem = 1;
    item.typeItemMove = T::TYPE_ITEM_MOVE_DIRECTION_TO_TARGET;
    item.sppedMoveItem = 60;
    item.timeMoveItem = 5;
    thrower.otherHelp->ActiveSkillDropItem(item, false, 0, -1, true, 1);
    battle.Pass(1.5f);
    // The second dummy, 0.95 behind the wall, loses 100 and not 200, so the blast came once; the
    // target at 6.5 is out of its reach.
    EXPECT_EQ(AllLost(), (Losses{0, 100}));
    EXPECT_TRUE(BattleRun::Units(T::TAG_INDEX_SOUL).empty());
}
