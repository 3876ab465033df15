#include "battle/hud/HudRun.h"
#include "battle/steering/JoystickBase.h"
#include "engine/scene/World.h"
#include "units/effects/items/AnimationUnitSkillBase.h"
#include "units/overhead/texts/TextLostHp.h"
#include "units/projectiles/BulletController.h"

namespace {

class BattleGlides : public testing::Test {
protected:
    // Its picture's way along the screen in each frame of a sixtieth, in pixels.
    std::vector<float> Watch(const engine::Object& object, int frames) {
        auto seenAt = [&] { return engine::Camera::Main()->WorldToScreen(object.SeenPosition()).x; };
        std::vector<float> ways;
        for (; frames > 0 && object.ActiveInHierarchy(); --frames) {
            const float before = seenAt();
            battle.run.Frames(1, 1.f / 60);
            ways.push_back(seenAt() - before);
        }
        return ways;
    }
    static void ExpectEven(const std::vector<float>& ways) {
        ASSERT_GT(ways.size(), 4u);
        const auto [least, most] = std::ranges::minmax(std::span(ways).subspan(1, ways.size() - 2));
        EXPECT_GT(least * most, 0);
        EXPECT_LT(most - least, 0.1f * std::abs(most));
    }

    HudRun battle{BattleSetup{}};
};

TEST_F(BattleGlides, RunnersAndShotsDoNotHaltBetweenTheSteps) {
    constexpr int kDog = 7;
    const BaseUnit& dog = battle.Place(kDog, HudRun::kDevils, {7, -2});
    battle.Pass(0.5f);
    ExpectEven(Watch(*dog.trMySelf, 30));

    battle.Place(HudRun::kGunner, HudRun::kHeroes, {-6, -2});
    const auto& shots = battle.Game().listBulletController;
    ASSERT_TRUE(battle.Until([&] { return !shots.empty(); }, 5));
    ExpectEven(Watch(*shots[0]->GetObject(), 7));
}

TEST_F(BattleGlides, TheNumberOfAHitDoesNotHaltEither) {
    battle.Hit(battle.Place(HudRun::kDevil, HudRun::kDevils, {3, -2}), 5);
    const TextLostHp* number = nullptr;
    ASSERT_TRUE(battle.Until([&] { return (number = engine::World::FindComponent<TextLostHp>()); }, 1));
    battle.Step();  // then it has set out
    for (float way : Watch(*number->GetObject(), 10)) EXPECT_GT(std::abs(way), 0.1f);
}

TEST_F(BattleGlides, ADogThatPouncesIsOnItsPreyAtOnce) {
    constexpr int kDog = 7;
    battle.Place(HudRun::kGuard, HudRun::kHeroes, {0, -2}, R"({"hpAdd": 50000})");
    const BaseUnit& dog = battle.Place(kDog, HudRun::kDevils, {0.8f, -2}, R"({"rank": 2, "hpAdd": 50000})");
    auto isHolding = [&] {
        return dog.baseUnitData.unitBiTom.stateBiTom == TypeManager::BI_TOM_STATE_NGUOI_TOM;
    };
    for (int frame = 0; frame < 600 && !isHolding(); ++frame) battle.run.Frames(1, 1.f / 60);
    ASSERT_TRUE(isHolding());
    EXPECT_EQ(dog.trMySelf->OwnAside(), dog.trMySelf->aside);
}

// At a foe close by it goes up and down steeply.
TEST_F(BattleGlides, AThrownGrenadeDoesNotHalt) {
    battle.Place(HudRun::kGunner, HudRun::kHeroes, {-3, -2}, R"({"hpAdd": 50000})");
    battle.Place(HudRun::kDevil, HudRun::kDevils, {-1.5f, -2}, R"({"hpAdd": 50000, "atkAdd": -26})");
    const auto& items = battle.Game().listAniamtionUnitSkillUnit;
    ASSERT_TRUE(battle.Until([&] { return !items.empty(); }, 20));
    battle.Step();
    const engine::Object& grenade = *items[0]->GetObject();
    for (int frame = 0; frame < 8; ++frame) {
        const engine::Vec2 before = grenade.SeenPosition();
        battle.run.Frames(1, 1.f / 60);
        EXPECT_GT((engine::Vec2(grenade.SeenPosition()) - before).Length(), 0.05f) << frame;
    }
}

TEST_F(BattleGlides, ASteeredHeroDoesNotTrembleBeforeTheCameraThatFollowsHim) {
    BaseUnit& guard = battle.Place(HudRun::kGuard, HudRun::kHeroes, {-1, -2.3f});
    battle.Step(2);
    battle.TapUnit(guard);
    JoystickBase::OnSwipeStarted({});
    JoystickBase::OnSwipeDirection({1, 0});
    battle.Pass(0.5f);
    const engine::Object& camera = *engine::Camera::Main()->GetObject();
    const float before = camera.Position().x;
    for (float way : Watch(*guard.trMySelf, 30)) EXPECT_NEAR(way, 0, 0.1f);
    EXPECT_GT(camera.Position().x, before + 0.2f);
    JoystickBase::OnSwipeEnded({});
}

}  // namespace
