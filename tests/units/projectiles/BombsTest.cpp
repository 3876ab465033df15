/*
 * Releases explosives over a lane of dummies and checks whom they hurt, how much and when. The
 * truck's bombs are dropped through the battle's pool object, while the thrown item is built by
 * hand and follows a curve. Each case begins a battle, places its dummies, lets time pass and
 * compares the losses in the order in which the dummies were placed.
 */
#include "units/attacks/Sparring.h"
#include "units/ground/BaseArea.h"
#include "units/projectiles/ItemBoomSkill.h"
#include "units/projectiles/SkillBoomItem.h"

using Bombs = Sparring;

TEST_F(Bombs, TheTrucksBombsHurtBothSidesAndGoBackToTheirPool) {
    struct Case {
        void (ControlPoolsGP::*drop)(engine::Vec3);
        int damage;
        size_t areas;  // a small fire, nothing, a puddle
    };
    for (const Case& one : {Case{&ControlPoolsGP::CreateSkillBoom, 300, 1},
                            {&ControlPoolsGP::CreateSkillNitro, 600, 0},
                            {&ControlPoolsGP::CreateSkillBoomWater, 100, 1}}) {
        SCOPED_TRACE(one.damage);
        Still(Begin(""));
        Dummy(5, 0.9f);
        // Two dummies of opposite sides stand 0.5 from the drop at x 4.5, so equal losses show
        // that the bomb ignores sides.
        Dummy(4, -0.9f, kHeroes);
        Dummy(8);
        ControlPoolsGP& pools = *BattleRun::Game().controlPoolsGP;
        (pools.*one.drop)({4.5f, kLane, 500});
        ASSERT_TRUE(pools.GetObject()->GetComponentInChildren<TruckBomb>());
        // No loss after 0.3 seconds shows that the harm comes with the landing and not with the
        // drop.
        battle.Pass(0.3f);
        ASSERT_EQ(AllLost(), (Losses{0, 0, 0}));
        ASSERT_TRUE(UntilHurt(*dummies[0], 1.5f));
        EXPECT_EQ(AllLost(), (Losses{one.damage, one.damage, 0}));
        battle.Step(2);
        EXPECT_EQ(BattleRun::Game().listSurface.size(), one.areas);
        EXPECT_FALSE(pools.GetObject()->GetComponentInChildren<TruckBomb>());
    }
}

TEST_F(Bombs, AThrownItemFliesItsArcAndBurstsWhereItLands) {
    for (int kind : {T::ID_ITEM_DROP_BOX_U22, T::ID_ITEM_DROP_ARROW}) {
        BaseUnit& hero =
            Still(Begin(R"("arrInfoAttackUnit": [{"from": "Common#blast", "indexTargetGetDam": 2}])"));
        for (float x : {4.2f, 5.f, 5.8f}) Dummy(x);
        auto* item = engine::Object::Create("Item")->AddComponent<ItemBoomSkill>();
        item->animCurve.keys = {{0, 0}, {0.5f, 1}, {1, 0}};
        item->SetInfo(hero.Key(), hero.infoUnit, kind, {1, kLane}, {5, kLane},
                      hero.otherHelp->AttackById(1, false), 2);
        // Half the flight takes the item from x 1 to 3, where the curve reads 1 and lifts it 2
        // above the lane.
        battle.Pass(0.5f);
        EXPECT_NEAR(item->GetObject()->Position().x, 3, 0.01);
        EXPECT_NEAR(item->GetObject()->Position().y, kLane + 2, 0.01);
        battle.Pass(0.6f);
        EXPECT_EQ(Lost(*dummies[0]), kind == T::ID_ITEM_DROP_ARROW ? 0 : 100)
            << "arrows take a moment longer";
        battle.Pass(0.2f);
        EXPECT_EQ(AllLost(), (Losses{100, 100, 0}));
    }
}
