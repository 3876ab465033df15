#include "battle/hud/HudRun.h"
#include "battle/popups/PopupLose.h"
#include "battle/popups/WinPopup.h"
#include "engine/TestFolder.h"
#include "model/economy/LogicAPI.h"
#include "model/gifts/ItemsGroup.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/settings/TutorialsGroup.h"
#include "services/Services.h"
#include "services/ads/LocalAdNetwork.h"

namespace {

// Until the popup can be pressed.
void WinWith(HudRun& battle, const std::vector<RewardInfo>& rewards, int bonusTokens) {
    battle.Hud().ShowPopupWin(3, {}, 0, LogicAPI::ClaimRewardsOfBattle(rewards, bonusTokens), bonusTokens, 0);
    ASSERT_TRUE(battle.Until([&] { return battle.Shows("btnContinue"); }, 6));
}

const RewardInfo kGold{IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_GOLD, 100};
const RewardInfo kGems{IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH, 5};

}  // namespace

// The cards lie where the popups' buttons will be, and a battle ends while they are tapped.
TEST(EndOfBattle, IsSeenByWhoeverStillTapsTheCards) {
    HudRun battle;
    for (const char* popup : {"Win", "Lose"}) {
        bool won = popup == std::string("Win");
        battle.Start({.stage = "102", .won = 1, .team = {{1}, {2}, {3}, {4}, {7}, {10}, {15}}});
        std::vector<engine::Vec2> places;
        for (InfoBtnSpawm* card : battle.Hud().listInfoBtnSpawn)
            places.push_back(battle.PlaceOnScreen(*card->GetObject()));
        auto tapFor = [&](float seconds, const std::string& until) {
            for (int frame = 0; frame * 0.02f < seconds && !battle.Shows(until); ++frame) {
                engine::Vec2 place = places[size_t(frame / 2) % places.size()];
                battle.TouchPixels(frame % 2 ? HudRun::Phase::Ended : HudRun::Phase::Began, place);
            }
        };
        tapFor(1, popup);
        battle.Kill(won ? *battle.Game().baseUnitZ : *battle.Game().baseUnitA);
        tapFor(15, std::string(popup) + "/frame");
        ASSERT_TRUE(battle.Shows(popup));
        tapFor(1, "nothing");
        EXPECT_TRUE(battle.Shows(popup));
        ASSERT_TRUE(battle.Until([&] { return battle.Shows("btnContinue"); }, 4)) << popup;
        EXPECT_EQ(battle.Shows("btnVideo"), won);
    }
}

TEST(WinPopups, TheBonusIsTripledToo) {
    HudRun battle({.won = 1});
    const CurrenciesGroup& wallet = *GameData::Instance()->CurrenciesGroup();
    int gold = wallet.GetGold(), gems = wallet.GetCash();
    WinWith(battle, {kGold, kGems}, 2);
    EXPECT_EQ(wallet.GetGold(), gold + 200);
    EXPECT_FALSE(battle.Shows("btnVideo/video")) << "after the first mission it is a gift";
    const int progress = GameData::Instance()->GameConfigGroup()->SaveCount();
    battle.Press("btnVideo");
    EXPECT_GT(GameData::Instance()->GameConfigGroup()->SaveCount(), progress)
        << "or another device of the player would undo it";
    EXPECT_FALSE(battle.Shows("btnContinue")) << "a second tap must not skip what the first has won";
    battle.Pass(2);
    EXPECT_EQ(wallet.GetGold(), gold + 600);
    EXPECT_EQ(wallet.GetCash(), gems + 15);
    EXPECT_EQ(battle.Read("goldBox/amount", "Text.text"), "600");
    EXPECT_FALSE(battle.Shows("btnVideo"));
}

TEST(WinPopups, LaterItTakesAWholeVideo) {
    HudRun battle({.won = 4});
    LocalAdNetwork& adverts = *Services::Get<LocalAdNetwork>();
    WinWith(battle, {kGold}, 0);
    EXPECT_FALSE(battle.Shows("gemBox"));
    int gold = battle.Gold();
    for (bool watched : {false, true}) {
        battle.Pass(3);
        battle.Press("btnVideo");
        battle.Step();
        adverts.EndBreak(watched);
        battle.Step(3);
        EXPECT_EQ(battle.Gold(), gold + (watched ? 200 : 0));
    }
    EXPECT_TRUE(battle.Reported({"win_x3_rewarded", {{"placement", "4"}}}));
}

TEST(WinPopups, WithoutAVideoTheButtonSaysSo) {
    HudRun battle;
    Services::Get<LocalAdNetwork>()->failsToLoad = true;
    battle.Start({.won = 4});
    WinWith(battle, {kGold}, 0);
    battle.Press("btnVideo");
    EXPECT_EQ(battle.Read("message/text", "Text.text"), "Ads not available");
    battle.Game().PauseGame();
    battle.Pass(1.8f);
    EXPECT_TRUE(battle.Shows("Hud/message"));
    battle.Pass(0.3f);
    EXPECT_FALSE(battle.Shows("Hud/message"));
}

TEST(WinPopups, GiftsAreGrantedAndAHeroWaitsAtHome) {
    HudRun battle({.won = 4});
    WinWith(battle,
            {{IDs::REWARD_TYPE_POWER_UP, IDs::PW_SPEED, 2}, {IDs::REWARD_TYPE_UNLOCK_CHARACTER, 4, 1}}, 0);
    EXPECT_EQ(GameData::Instance()->ItemsGroup()->GetPowerUpItem(IDs::PW_SPEED)->StockNumber(), 2);
    EXPECT_TRUE(battle.Shows("prizes/gift"));
    EXPECT_EQ(GameData::Instance()->UnitsGroup()->ClaimHeroId(), 4);
    EXPECT_FALSE(GameData::Instance()->UnitsGroup()->GetUnit(false, 4)->Unlocked());
}

TEST(LosePopup, PaysOnceAndLeadsHome) {
    HudRun battle({.won = 3});
    int before = battle.Gold();
    battle.Kill(*battle.Game().baseUnitA);
    ASSERT_TRUE(battle.Until([&] { return battle.Shows("Lose"); }, 5));
    int paid = battle.Gold() - before;
    EXPECT_GT(paid, 0);
    EXPECT_TRUE(battle.Reported({"level_failed", {{"level_fail", "level_4"}}}));

    battle.Pass(2.5f);
    battle.Do("key Escape");
    EXPECT_FALSE(battle.Shows("btnNoThank") || battle.Shows("Pause"));
    EXPECT_EQ(battle.Read("goldBox/amount", "Text.text"), std::to_string(paid));
    battle.Hud().objPopupLose->btnNoThank->click();
    EXPECT_EQ(battle.Gold(), before + paid);

    battle.Pass(1.5f);
    EXPECT_FALSE(battle.Shows("btnContinue")) << "a finger may still be after a card";
    battle.Pass(0.6f);
    battle.Press("btnContinue");
    EXPECT_TRUE(battle.Reaches("Home"));
    EXPECT_EQ(engine::Time::Scale(), 1);
}

TEST(LosePopup, ABossPaysNothingAndTheAdviceSaysWhatHelps) {
    HudRun battle({.stage = "56001"});
    ASSERT_TRUE(battle.Until([&] { return !battle.Units(HudRun::kHeroes).empty(); }, 3));
    for (BaseUnit* hero : battle.Units(HudRun::kHeroes)) battle.Kill(*hero);
    ASSERT_TRUE(battle.Until([&] { return battle.Shows("btnContinue"); }, 9));
    EXPECT_FALSE(battle.Shows("goldBox"));
    EXPECT_NE(battle.Read("advice", "Text.text").find("levels and ranks"), std::string::npos);
}

TEST(LosePopup, SaysWhoWouldHaveHelped) {
    const char *noMatch = "Hardly anybody you sent can hurt the Devil. Send more who can!",
               *rescue = "Hardly anybody you sent can hurt the Devil. Rescue somebody who can!",
               *gift = "Hardly anybody you sent can hurt the Devil. The wheel or a box may bring this hero!",
               *alone = "It takes more than that. Send this hero, too!";
    constexpr int kNobody = -1, kWitch = 7;
    const struct {
        std::map<int, int> sent;
        float meleeResist, otherResist;
        int lent;  // who then waits at home
        const char *advice, *helper;
    } cases[] = {
        {{{IDs::UNIT_1_GUARD, 1}}, 100, 0, kWitch, noMatch, "Gunner"},
        {{{IDs::UNIT_1_GUARD, 40}, {IDs::UNIT_2_GUNNER, 1}}, 100, 0, kWitch, noMatch, "Gunner"},
        {{{IDs::UNIT_1_GUARD, 8}, {IDs::UNIT_2_GUNNER, 3}}, 100, 0, kWitch, noMatch, "Gunner"},
        {{{IDs::UNIT_1_GUARD, 1}, {IDs::UNIT_2_GUNNER, 1}}, 100, 0, kWitch, nullptr, ""},
        // A trained Guard still does more here than the Gunner, but no number of Guards would be enough.
        {{{IDs::UNIT_1_GUARD, 5}}, 70, 0, kNobody, noMatch, "Gunner"},
        {{{IDs::UNIT_1_GUARD, 8}, {IDs::UNIT_2_GUNNER, 3}}, 100, 100, kWitch, rescue, "Witch"},
        {{{IDs::UNIT_1_GUARD, 8}, {IDs::UNIT_2_GUNNER, 3}}, 100, 100, kNobody, gift, "Witch"},
        {{{IDs::UNIT_1_GUARD, 40}}, 0, 0, kNobody, alone, "Gunner"},
        // The Armoured Warrior costs rage, which others must earn first.
        {{{IDs::UNIT_2_GUNNER, 5}}, 0, 0, kNobody, alone, "Guard"},
        // Only the Armoured Warrior could hurt it, and for his price a Guard does more.
        {{{IDs::UNIT_2_GUNNER, 1}, {IDs::UNIT_10_ARMORED_WARRIOR, 1}}, 0, 100, kNobody, alone, "Guard"},
        {{{IDs::UNIT_2_GUNNER, 1}, {IDs::UNIT_10_ARMORED_WARRIOR, 1}}, 0, 0, kNobody, nullptr, ""},
        {{{IDs::UNIT_2_GUNNER, 1}, {IDs::UNIT_1_GUARD, 1}}, 0, 100, kNobody, nullptr, ""}};
    HudRun battle;
    for (const auto& one : cases) {
        SCOPED_TRACE(&one - cases);
        InfoUnit& devil = BattleRun::Design(HudRun::kDevil);
        devil.meleeResist = one.meleeResist;
        devil.rangeResist = devil.fireResist = one.otherResist;
        battle.Start({.won = 3, .team = {{1, 20}, {2}, {9}, {10, 5, 5}}});
        GameData::Instance()->MissionsGroup()->SetPreUnitIdWinstreakBox(one.lent);
        GameData::Instance()->TutorialsGroup()->Finish(TutorialsGroup::PRE_UNIT);
        battle.Place(HudRun::kDevil, HudRun::kDevils, {9, -2}, R"({"hpAdd": 5000})");
        for (auto [hero, count] : one.sent) battle.Game().AddUseUnit(hero, count);
        battle.Kill(*battle.Game().baseUnitA);
        ASSERT_TRUE(battle.Until([&] { return battle.Shows("Lose"); }, 5));
        ASSERT_EQ(battle.Shows("helper"), one.advice != nullptr);
        if (!one.advice) continue;
        EXPECT_EQ(battle.Read("advice", "Text.text"), one.advice);
        EXPECT_EQ(battle.Read("helper/name", "Text.text"), one.helper);
    }
}

TEST(PausePopup, StopsTheBattleAndTheBackKeyClosesOneThingAtATime) {
    HudRun battle(BattleSetup{});
    battle.Press("btnPause");
    double time = battle.Game().timePlayBattle;
    battle.Press("music/switch");
    EXPECT_TRUE(GameData::Instance()->GameConfigGroup()->EnableMusic()) << "a finger that meant the battle";
    battle.Pass(1.1f);
    battle.Press("music/switch");
    EXPECT_FALSE(GameData::Instance()->GameConfigGroup()->EnableMusic());
    EXPECT_EQ(battle.Read("music/switch/label", "Text.text"), "OFF");
    battle.Press("btnHome");
    battle.Do("key Escape");
    EXPECT_FALSE(battle.Shows("confirm"));
    EXPECT_EQ(battle.Game().timePlayBattle, time);
    battle.Do("key Escape");
    battle.Step();
    EXPECT_GT(battle.Game().timePlayBattle, time);

    battle.Press("btnHelp");
    EXPECT_EQ(engine::Time::Scale(), 0);
    battle.Do("key Escape");
    EXPECT_FALSE(battle.Hud().IsPopupShown());
    EXPECT_EQ(engine::Time::Scale(), 1);
}

TEST(PausePopup, RetriesAndGivesUpAfterAQuestion) {
    HudRun battle({.stage = "102", .won = 1});
    engine::Ref<MainGamePlay> first = &battle.Game();
    battle.DoAll("wait 2.1\npress btnPause\nwait 1.1\npress btnRetry\npress btnOK\nwait 1");
    EXPECT_FALSE(first);
    EXPECT_TRUE(battle.Reported({"level_completed_2", {{"time_retry", int64_t(2)}}}));
    ASSERT_TRUE(battle.Game().IsSetUp());
    EXPECT_GT(battle.Game().timePlayBattle, 0);

    battle.DoAll("press btnPause\nwait 1.1\npress btnHome\npress btnOK\nkey Escape");
    EXPECT_TRUE(battle.Reaches("Home"));
    EXPECT_EQ(engine::Time::Scale(), 1);
}

TEST(PausePopup, NothingMoreComesOfABattleThatWasLeft) {
    HudRun battle;
    for (std::string button : {"btnRetry", "btnHome"}) {
        battle.Start({.stage = "102", .won = 3});
        engine::Ref<MainGamePlay> left = &battle.Game();
        battle.DoAll("press btnPause\nwait 1.1\npress " + button + "\npress btnOK");
        ASSERT_TRUE(left);
        battle.Kill(*left->baseUnitZ);
        ASSERT_TRUE(battle.Until([&] { return !left; }, 5));
        EXPECT_EQ(GameData::Instance()->MissionsGroup()->CountMissionWin(), 3) << button;
    }
}

TEST(PausePopup, APowerUpIsUsedUpEvenIfTheGameIsKilledAfterTheBattleWasLeft) {
    TestFolder device, killed;
    auto stock = [] {
        return GameData::Instance()->ItemsGroup()->GetPowerUpItem(IDs::PW_POWER)->StockNumber();
    };
    {
        HudRun battle(device.path);
        battle.Prepare({.won = 4});
        GameData::Instance()->ItemsGroup()->AddPowerUpItem(IDs::PW_POWER, 2);
        GameData::Instance()->Save(true);
        battle.Enter();
        ASSERT_EQ(stock(), 1);
        battle.Hud().ClickBtnPause();
        battle.Hud().ClickBtnMenu();
        std::filesystem::copy(device.path, killed.path, std::filesystem::copy_options::recursive);
    }
    BattleRun restarted(killed.path);
    EXPECT_EQ(stock(), 1);
}

TEST(PausePopup, ABossBattleHasNoRetryAndIsLeftWithoutAQuestion) {
    HudRun battle({.stage = "56001"});
    battle.DoAll("press btnPause\nwait 1.1");
    EXPECT_FALSE(battle.Shows("btnRetry"));
    battle.Press("btnHome");
    EXPECT_TRUE(battle.Reaches("Home"));
}
