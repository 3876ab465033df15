#include "battle/hud/HudRun.h"
#include "battle/hud/PowerUpViews.h"
#include "battle/hud/buttons/TargetPosDrag.h"
#include "model/gifts/ItemsGroup.h"
#include "units/ground/BaseArea.h"

namespace {

constexpr int kPepperBomb = 10001;
const BattleSetup kWithPepperBomb{.items = {3}};
const BattleSetup kGuardAndGunner{.team = {{1}, {2, 9}}};

}  // namespace

TEST(Cards, ATapPaysSendsAndCoolsDown) {
    HudRun battle(BattleSetup{});
    InfoBtnSpawm& card = battle.Card(HudRun::kGuard);
    const InfoUnit& design = card.info.basedata;
    battle.CoolDown();
    battle.SetEnergy(design.courageCost - 1);
    EXPECT_EQ(card.parentAll->anchoredPosition.y, 0);
    battle.Press("spawn_2");
    EXPECT_TRUE(battle.Notices("Missing"));

    battle.SetEnergy(2 * design.courageCost);
    EXPECT_EQ(card.parentAll->anchoredPosition.y, 20);
    battle.Press("spawn_2");
    battle.Press("spawn_2");
    EXPECT_TRUE(battle.Notices("Waiting"));
    EXPECT_EQ(battle.Units(HudRun::kHeroes, HudRun::kGuard).size(), 1u);
    EXPECT_EQ(battle.Game().countEnergy, design.courageCost);

    battle.Pass(design.countDownSpawm / 2);
    EXPECT_NEAR(card.cd->imgMask->amount, 0.5f, 0.05f);
    EXPECT_FALSE(card.isCanSpawn);
    battle.Pass(design.countDownSpawm / 2);
    EXPECT_TRUE(card.isCanSpawn);
    EXPECT_FALSE(battle.Notices("Waiting")) << "notices go by themselves";
}

TEST(Cards, AFingerBetweenTwoOfThemSendsOne) {
    HudRun battle(kGuardAndGunner);
    battle.CoolDown();
    battle.SetEnergy(100);
    engine::Vec2 guard = battle.PlaceOnScreen(*battle.Card(HudRun::kGuard).GetObject());
    engine::Vec2 gunner = battle.PlaceOnScreen(*battle.Card(HudRun::kGunner).GetObject());
    for (HudRun::Phase phase : {HudRun::Phase::Began, HudRun::Phase::Ended})
        battle.TouchPixels(phase, (guard + gunner) / 2);
    battle.Step();
    EXPECT_EQ(battle.Units(HudRun::kHeroes).size(), 2u) << "the truck and a hero";
}

TEST(Cards, ABarTellsOfGainsButNotOfItsUsualPoint) {
    HudRun battle(BattleSetup{});
    battle.Pass(1.5f);
    battle.Game().AddEnergy(1);
    EXPECT_FALSE(battle.Notices("+1"));
    battle.Game().AddEnergy(5);
    EXPECT_TRUE(battle.Notices("+5"));
    battle.Game().AddEnergy(3);
    EXPECT_TRUE(battle.Notices("+8") && !battle.Notices("+5")) << "one notice, not one on the other";
    EXPECT_EQ(battle.Read("energyBar/amount", "Text.text"), std::to_string(battle.Game().countEnergy));

    for (int rage : {79, 80}) {
        battle.SetRage(rage);
        EXPECT_EQ(battle.Shows("hornNear"), rage == 80) << "it will soon blow all rage away";
    }
}

TEST(Cards, ADraggedBombFallsAtTheMarker) {
    HudRun battle(kWithPepperBomb);
    BaseUnit& devil = battle.Place(HudRun::kDevil, HudRun::kDevils, {3, -2}, R"({"hpAdd": 5000})");
    battle.CoolDown();
    battle.SetRage(50);
    battle.DragOntoField(*battle.Card(kPepperBomb).GetObject(), {3.5f, -2.4f});
    EXPECT_EQ(battle.Game().countRage, 30);
    EXPECT_TRUE(battle.Card(kPepperBomb).cd->isCouwnDown);
    battle.Pass(0.7f);
    EXPECT_GT(devil.unitHpData.maxHp - devil.unitHpData.hp, 200);
}

TEST(Cards, ADragThatTheSystemCancelsCostsNothing) {
    using Phase = HudRun::Phase;
    HudRun battle(kWithPepperBomb);
    battle.CoolDown();
    battle.SetRage(50);
    battle.Touch(Phase::Began, "spawn_10001");
    for (float x : {1.f, 2.f}) battle.Touch(Phase::Moved, engine::Vec2{x, -2.5f});
    ASSERT_FALSE(battle.Game().targetPosDrag->isDeny);
    battle.Touch(Phase::Cancelled, engine::Vec2{2, -2.5f});
    EXPECT_FALSE(battle.Game().targetPosDrag->IsRunning());
    EXPECT_EQ(battle.Game().countRage, 50);
}

TEST(Cards, ItemsLeaveAreasThatLast) {
    struct Case {
        int item, idUnit;
    };
    HudRun battle;
    for (auto [item, idUnit] : {Case{1, 10006}, {5, 10005}, {8, 10008}, {10, 10007}, {11, 10003}}) {
        battle.Start({.items = {item}});
        battle.CoolDown();
        battle.SetRage(50);
        battle.DragOntoField(*battle.Card(idUnit).GetObject(), {2, -2.5f});
        battle.Pass(4);
        EXPECT_TRUE(std::ranges::any_of(battle.Game().listBaseArea, &BaseArea::IsRunning)) << idUnit;
    }
}

TEST(Cards, ADropIsRefusedOffTheRoadAndWhenThePriceIsGone) {
    using Phase = HudRun::Phase;
    HudRun battle(kWithPepperBomb);
    battle.CoolDown();
    battle.SetRage(20);
    const TargetPosDrag& marker = *battle.Game().targetPosDrag;
    battle.Press("spawn_10001");
    EXPECT_TRUE(battle.Notices("Drag onto the road"));

    battle.Touch(Phase::Began, "spawn_10001");
    battle.Touch(Phase::Moved, engine::Vec2{2, -2.5f});
    battle.Touch(Phase::Moved, engine::Vec2{2, 2});
    EXPECT_FLOAT_EQ(marker.GetObject()->Position().y, -1.05f);
    battle.Pass(0.4f);
    EXPECT_FALSE(marker.isDeny);
    battle.Pass(0.2f);
    EXPECT_TRUE(marker.isDeny);
    battle.Touch(Phase::Ended, engine::Vec2{2, 2});
    EXPECT_EQ(battle.Game().countRage, 20);

    battle.Touch(Phase::Began, "spawn_10001");
    battle.Touch(Phase::Moved, engine::Vec2{2, -2.5f});
    EXPECT_FALSE(marker.isDeny);
    engine::Input::FeedFocus(false);
    engine::Input::FeedFocus(true);
    battle.Pass(0.1f);
    EXPECT_EQ(battle.Game().countRage, 20);
    EXPECT_FALSE(marker.IsRunning());

    battle.Touch(Phase::Began, "spawn_10001");
    battle.Touch(Phase::Moved, engine::Vec2{2, -2.5f});
    battle.SetRage(5);
    battle.Touch(Phase::Ended, engine::Vec2{2, -2.5f});
    EXPECT_EQ(battle.Game().countRage, 5);
    EXPECT_TRUE(battle.Notices("Missing"));
    EXPECT_FALSE(battle.Card(kPepperBomb).cd->isCouwnDown);
    EXPECT_FALSE(marker.IsRunning());
}

TEST(Cards, QuickenColoursTheCardsThatAreMadeAfterIt) {
    HudRun battle;
    const PowerUpItemData& quicken = *GameData::Instance()->ItemsGroup()->AddPowerUpItem(IDs::PW_QUICKEN, 2);
    battle.Start({.stage = "56001"});
    EXPECT_EQ(quicken.StockNumber(), 2) << "a boss battle takes no power-ups";
    for (const char* missing : {"bottomTray", "energyBar", "btnAuto"}) EXPECT_FALSE(battle.Shows(missing));

    battle.Start({});
    EXPECT_EQ(quicken.StockNumber(), 1);
    const engine::Image& cover = *battle.Card(HudRun::kGuard).cd->imgMask;
    EXPECT_EQ(cover.color.r, 1);
    EXPECT_TRUE(battle.Shows("powerUp_3"));
    battle.Pass(21);
    EXPECT_EQ(cover.color.r, 0);
    EXPECT_FALSE(battle.Shows("powerUp_3"));
}

TEST(Cards, ARunningPowerUpCanStandInPlaceOfTheRow) {
    HudRun battle(BattleSetup{});
    ControlUIGamePlay& hud = battle.Hud();
    hud.ShowUsePowerUp(IDs::PW_REGEN, 65);
    hud.SetTimePowerUp(61.9f);
    EXPECT_TRUE(hud.pwShowUI->IsRunning() && hud.pwShowUI->icon->sprite);
    EXPECT_EQ(hud.pwShowUI->txtTime->text, "01:01");
    EXPECT_FALSE(hud.trContentPowerup->ActiveInHierarchy());
    hud.EndPowerUpUI(IDs::PW_REGEN);
    EXPECT_FALSE(hud.pwShowUI->IsRunning());
    EXPECT_TRUE(hud.trContentPowerup->ActiveInHierarchy());
}

TEST(Cards, ARageSkillsCardIsUsedAgain) {
    HudRun battle(BattleSetup{});
    int used = 0;
    InfoBtnSpawm* card = battle.Hud().AddBtnSpawnUnit(HudRun::kGunner);
    card->SetInfoSkillUnit([&](const InfoCallBackUnitSkillBtn&) { ++used; }, {.keySkillUse = 3});
    battle.Step();
    battle.Press("spawn_14");
    EXPECT_EQ(used, 1);
    EXPECT_TRUE(battle.Hud().CheckHasSkillInScroll(3));
    battle.Hud().RemoveBtnSkillUnit(3);
    EXPECT_FALSE(battle.Hud().CheckHasSkillInScroll(3));

    EXPECT_EQ(battle.Hud().AddBtnSpawnUnit(HudRun::kGunner), card);
    battle.CoolDown();
    battle.Press("spawn_14");
    EXPECT_EQ(used, 1);
    EXPECT_EQ(battle.Units(HudRun::kHeroes, HudRun::kGunner).size(), 1u);
}

TEST(AutomaticPlay, WaitsFiveSecondsAndIsRemembered) {
    HudRun battle(kGuardAndGunner);
    battle.Press("btnAuto");
    battle.Pass(4.5f);
    EXPECT_EQ(battle.Read("txtCountTimeAuto", "Text.text"), "1");
    EXPECT_EQ(battle.Units(HudRun::kHeroes).size(), 1u) << "the truck";
    battle.Pass(1);
    EXPECT_EQ(battle.Units(HudRun::kHeroes, HudRun::kGuard).size(), 1u);

    ASSERT_TRUE(battle.Enter());
    EXPECT_TRUE(battle.Reported({"start_width_auto", {{"level_name", "level_1"}}}));
    std::string counted;
    for (int second = 0; second < 5; ++second) {
        battle.Pass(second ? 1 : 0.5f);
        counted += battle.Read("txtCountTimeAuto", "Text.text");
    }
    EXPECT_EQ(counted, "54321");
    battle.Press("btnUnAuto");
    battle.Pass(7);
    EXPECT_EQ(battle.Units(HudRun::kHeroes).size(), 1u);
    EXPECT_FALSE(battle.Shows("txtCountTimeAuto"));
}

TEST(AutomaticPlay, SendsWhatTheArmyLacksAndKeepsAReserve) {
    struct Case {
        int guards, gunners, energy, sent;
    };
    constexpr int kGuard = HudRun::kGuard, kGunner = HudRun::kGunner, kNobody = 0;
    constexpr Case kCases[]{{0, 0, 50, kGuard},  {1, 0, 15, kGunner}, {1, 1, 15, kGuard},
                            {2, 0, 25, kNobody}, {2, 0, 26, kGunner}, {2, 2, 39, kNobody},
                            {2, 2, 40, kGuard},  {3, 2, 49, kNobody}};
    HudRun battle;
    for (const Case& test : kCases) {
        battle.Start(kGuardAndGunner);
        for (int i = 0; i < test.guards + test.gunners; ++i)
            battle.Place(i < test.guards ? kGuard : kGunner, HudRun::kHeroes, {float(i), -2});
        battle.Step(2);
        battle.CoolDown();
        battle.SetEnergy(test.energy);
        AutoSpawnUnit(battle.Hud().listInfoBtnSpawn).ActiveCheckThingking();
        for (int id : {kGuard, kGunner})
            EXPECT_EQ(battle.Card(id).cd->isCouwnDown, id == test.sent) << "case " << &test - kCases;
    }
}
