#include "battle/effects/Cast.h"
#include "battle/effects/QuietBattle.h"
#include "units/projectiles/ArrowU41.h"

using ArcArrow = QuietBattle;

TEST_F(ArcArrow, HitsItsTargetOnArrivalUnlessThatHasDied) {
    BaseUnit& shooter = battle.Place(Cast::kGunner, BattleRun::kHeroes, {-5, -2});
    BaseUnit& target = battle.Place(Cast::kDevil, BattleRun::kDevils, {7, -2}, R"({"hpAdd": 900})");
    auto& arrow = *engine::Object::Create("Arrow")->AddComponent<ArrowU41>();
    arrow.animCurve.keys = {{0, 0}, {0.5f, 1}, {1, 0}};
    auto shoot = [&] {
        arrow.SetInfo({1, -2}, BattleRun::Design(Cast::kGunner).arrInfoAttackUnit[0], shooter, target, 2, 12);
    };

    shoot();
    battle.Pass(0.26f);
    EXPECT_NEAR(arrow.GetObject()->Position().y, 0, 0.05f);
    EXPECT_EQ(target.unitHpData.Share(), 1);
    battle.Pass(0.3f);
    EXPECT_LT(target.unitHpData.Share(), 1);

    shoot();
    battle.Kill(target);
    battle.Step();
    float xOfDeath = target.baseUnitData.position.x;
    battle.Pass(0.6f);
    EXPECT_NEAR(arrow.GetObject()->Position().x, xOfDeath, 0.1f);
}
