#include "battle/camera/CameraShake.h"
#include "battle/effects/ControlPoolsGP.h"
#include "battle/field/GoldDrop.h"
#include "battle/field/MapObjects.h"
#include "battle/field/MayBayHelper.h"
#include "battle/hud/HudRun.h"
#include "battle/stage/ControlStageBase.h"
#include "engine/scene/Template.h"

namespace {

int CountDrops(GoldDrop::Kind kind) {
    return int(std::ranges::count_if(HudRun::Game().listGoldDrop, [kind](const GoldDrop* drop) {
        return drop->typeItem == kind && drop->GetObject()->ActiveInHierarchy();
    }));
}

}  // namespace

TEST(Drops, GoldComesFirstAndEachKindWaitsAndRunsOut) {
    HudRun battle(
        {.stage = R"({"infoDropItem": {"rateDropGold": 100, "timeRespawnGold": 1, "maxIndexDropGold": 2,
                                                "rateDropFood": 100, "timeRespawnFood": 1, "maxIndexDropFood": 1}})"});
    for (int round = 0; round < 3; ++round) {
        for (int i = 0; i < 3; ++i) battle.Game().controlStage->CheckDropItem({0, -2, 498});
        EXPECT_EQ(CountDrops(GoldDrop::Kind::Gold), std::min(round + 1, 2));
        EXPECT_EQ(CountDrops(GoldDrop::Kind::Food), 1);
        battle.Pass(1.1f);
    }
    battle.Pass(6.5f);
    EXPECT_EQ(CountDrops(GoldDrop::Kind::Food), 1);
    battle.Pass(0.5f);
    EXPECT_EQ(CountDrops(GoldDrop::Kind::Food), 0) << "after ten seconds";
}

TEST(Drops, ATapPaysOnceAndLeavesTheHeroBehindItAlone) {
    HudRun battle(BattleSetup{});
    int gold = battle.Gold();
    for (int use = 1; use <= 2; ++use) {
        battle.Game().controlPoolsGP->DropGold({3, -2, 498});
        battle.TapField({3, -1.6f});
        battle.TapField({3, -1.6f});
        EXPECT_EQ(battle.Gold(), gold + 15 * use);
        battle.Pass(1);
        EXPECT_EQ(CountDrops(GoldDrop::Kind::Gold), 0);
    }

    BaseUnit& guard = battle.Place(HudRun::kGuard, HudRun::kHeroes, {0, -2});
    battle.Step(2);
    battle.SetEnergy(0);
    battle.Game().controlPoolsGP->DropFood(guard.baseUnitData.position);
    battle.TapUnit(guard);
    EXPECT_GE(battle.Game().countEnergy, 15);
    EXPECT_EQ(battle.Game().keyUnitControl, -1);
    battle.TapUnit(guard);
    EXPECT_EQ(battle.Game().keyUnitControl, -1) << "a hasty finger taps twice";
}

// Who wants the food, too, or comes too late, does not ask for the hero who stands there.
TEST(Drops, AFingerForOneThatHasJustGoneSteersNobody) {
    HudRun battle(BattleSetup{});
    BaseUnit& guard = battle.Place(HudRun::kGuard, HudRun::kHeroes, {0, -2});
    battle.Step(2);
    battle.Game().controlPoolsGP->DropGold(engine::Vec3{-0.3f, 0} + guard.baseUnitData.position);
    battle.Game().controlPoolsGP->DropFood(engine::Vec3{0.3f, 0} + guard.baseUnitData.position);
    const int gold = battle.Gold();
    battle.TapUnit(guard);
    EXPECT_EQ(battle.Gold(), gold + 15);
    ASSERT_TRUE(battle.Until([] { return CountDrops(GoldDrop::Kind::Food) == 0; }, 1));
    battle.Pass(0.2f);
    battle.TapUnit(guard);
    EXPECT_EQ(battle.Game().keyUnitControl, -1);
    battle.Pass(0.5f);
    battle.TapUnit(guard);
    EXPECT_EQ(battle.Game().keyUnitControl, guard.Key());
}

TEST(Drops, AHandPointsAtFoodUntilSomeHasBeenTaken) {
    HudRun battle({.lessons = true});
    battle.Kill(*battle.Game().baseUnitA);
    battle.Step(2);
    battle.Game().controlPoolsGP->DropFood({3, -2, 498});
    battle.Step();
    EXPECT_FALSE(battle.Shows("FoodDrop/TouchHand")) << "the battle is over";
    battle.Start({.lessons = true});
    for (bool isFirst : {true, false}) {
        battle.Game().controlPoolsGP->DropFood({3, -2, 498});
        battle.Step();
        EXPECT_EQ(battle.Shows("FoodDrop/TouchHand"), isFirst);
        battle.TapField({3, -1.6f});
        EXPECT_FALSE(battle.Shows("FoodDrop/TouchHand"));
        battle.Pass(1);
    }
}

TEST(Drops, BonusTokensTakeThePlaceOfFoodAndCollectThemselves) {
    HudRun battle({.stage = R"({"typeModeGame": 3, "infoDropItem": {"rateDropFood": 100}})"});
    battle.Game().controlStage->CheckDropItem({0, -2, 498});
    battle.Pass(2.9f);
    EXPECT_EQ(battle.Game().indexBonusCount, 0);
    EXPECT_TRUE(battle.Card(HudRun::kGuard).isCanSpawn);
    battle.Pass(0.2f);
    EXPECT_EQ(battle.Game().indexBonusCount, 1);
    EXPECT_EQ(CountDrops(GoldDrop::Kind::Food), 0);
}

TEST(Scenery, AMapObjectAnswersOneTapAndThePlaneCrossesOnce) {
    HudRun battle(BattleSetup{});
    auto& stone =
        *engine::Template::Get("hud/field/MapObject")->Copy(nullptr, "stone")->GetComponent<ObjBgMap>();
    stone.SetInfo({.type = 1, .pos = {2, -2}}, stone.spriteR->sprite);
    EXPECT_EQ(stone.GetObject()->Position().z, 498);
    for (const char* state : {"tapped", "plain"}) {
        battle.TapField({2, -2});
        EXPECT_EQ(stone.animator->CurrentState(), state);
        battle.Pass(0.5f);
    }

    engine::Ref plane = engine::Template::Get("hud/field/Plane")->Copy(nullptr, "plane");
    plane->GetComponent<MayBayHelper>()->SetInfo();
    battle.Pass(15);
    EXPECT_NEAR(plane->Position().x, 7, 0.1f);
    battle.Pass(5.2f);
    EXPECT_FALSE(plane);
}

TEST(BattleCamera, FitsTheScreenAndSpringsBackFromADrag) {
    struct Case {
        const char* screen;
        float size, farthest, rest;
    };
    HudRun battle(BattleSetup{});
    const engine::Object& view = *battle.Game().parentCamera;
    for (Case test : {Case{"1920x1080", 5.4f, 2.85f, 0.85f},
                      {"2340x1080", 5.234f, 1.11f, 0},
                      {"1440x1080", 7.2f, 2.85f, 0.85f}}) {
        SCOPED_TRACE(test.screen);
        battle.Do(std::string("size ") + test.screen);
        EXPECT_NEAR(battle.Game().cameraShake->cam->size, test.size, 1e-3);
        battle.TouchPixels(HudRun::Phase::Began, {1000, 600});
        battle.TouchPixels(HudRun::Phase::Moved, {200, 600});
        EXPECT_NEAR(view.Position().x, test.farthest, 1e-3);
        EXPECT_FALSE(battle.Shows("Joystick/ring"));
        battle.TouchPixels(HudRun::Phase::Ended, {200, 600});
        battle.Pass(0.22f);
        EXPECT_NEAR(view.Position().x, (test.farthest + test.rest) / 2, 0.1f);
        battle.Pass(0.3f);
        EXPECT_NEAR(view.Position().x, test.rest, 1e-3);
    }
}

TEST(BattleCamera, FollowsTheFirstFingerWhateverAnotherOneDoes) {
    HudRun battle(BattleSetup{});
    battle.TouchPixels(HudRun::Phase::Began, {1000, 600});
    battle.TouchPixels(HudRun::Phase::Moved, {950, 600});
    const float before = battle.Game().parentCamera->Position().x;
    for (auto phase : {HudRun::Phase::Began, HudRun::Phase::Moved, HudRun::Phase::Ended}) {
        engine::Input::FeedTouch(1, phase, {phase == HudRun::Phase::Began ? 300.f : 400.f, 600});
        battle.Step();
    }
    battle.TouchPixels(HudRun::Phase::Moved, {900, 600});
    EXPECT_NEAR(battle.Game().parentCamera->Position().x, before + 1, 1e-3);
}

TEST(BattleCamera, NoShakeShowsWhatLiesAboveOrBelowTheLand) {
    HudRun battle(BattleSetup{});
    for (const char* screen : {"1440x1080", "1920x1080"}) {
        battle.Do(std::string("size ") + screen);
        const engine::Camera& camera = *battle.Game().cameraShake->cam;
        engine::Vec2 farthest;
        for (battle.Game().cameraShake->ShakeCameraLarge(); battle.Game().cameraShake->shakeDuration > 0;) {
            battle.Step();
            farthest = {std::max(farthest.x, std::abs(camera.shake.x)),
                        std::max(farthest.y, std::abs(camera.shake.y))};
        }
        EXPECT_GT(farthest.x, 0.1f);
        EXPECT_LE(farthest.y + camera.size, 7.2f) << screen;
        EXPECT_EQ(farthest.y > 0.1f, camera.size < 7) << screen;
    }
}

TEST(BattleCamera, AWeakerShakeYieldsAndAZoomTakesASecond) {
    HudRun battle(BattleSetup{});
    CameraShake& camera = *battle.Game().cameraShake;
    camera.ShakeCameraNormal();
    camera.ShakeCameraSmall();
    EXPECT_FLOAT_EQ(camera.shakeAmount, 0.2f);
    const engine::Vec2 ground = camera.cam->ScreenToWorld({300, 200});
    battle.Step();
    EXPECT_GT(camera.cam->shake.Length(), 0);
    EXPECT_EQ(camera.cam->ScreenToWorld({300, 200}), ground) << "a finger means the same ground";
    battle.Pass(0.5f);
    EXPECT_EQ(camera.cam->shake.Length(), 0);

    camera.isSetScreenChuan = false;
    camera.SetRangeCameraByRangeGun(3.6f);
    float base = camera.cam->size;
    camera.SetRangeCameraByRangeGun(7.2f);
    battle.Pass(0.52f);
    EXPECT_NEAR(camera.cam->size, 1.5f * base, 0.01f);
    battle.Pass(0.6f);
    EXPECT_FLOAT_EQ(camera.cam->size, 2 * base);
}
