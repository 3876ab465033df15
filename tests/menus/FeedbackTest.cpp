#include "engine/scene/Template.h"
#include "menus/HomeTest.h"
#include "menus/common/messages/SystemPanel.h"
#include "menus/common/rewards/RewardsPopup.h"
#include "menus/common/rewards/UIFXManager.h"
#include "menus/common/rewards/UIStreakBar.h"
#include "model/IDs.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "services/cloud/backup/StorageGameData.h"

class Feedback : public HomeTest {
protected:
    Feedback() { ComeHome("wins=4 taught"); }
    static engine::RectTransform* Widget(const char* name) { return engine::World::FindObject(name)->Rect(); }
    std::string Message() { return Top() == "MessagesPopup" ? TextOf("MessagesPopup/content") : ""; }
    std::string done;
    engine::Delegate<void()> Note(const char* what) {
        return [this, what] { done += what; };
    }
};

// ---- gifts

TEST_F(Feedback, AllGiftsOfAShowAreSeenBeforeItCanBeClosed) {
    Play("claim 1 1 500\nclaim 2 1 1\nclaim 1 2 40\nkey Escape\nwait 0.5");
    EXPECT_TRUE(Main().IsBusy());
    Play("claim 5 -1 1\nwait 1.5");  // during its last wait
    auto cells = AllShown<RewardView>();
    ASSERT_EQ(cells.size(), 3u);
    EXPECT_EQ(cells[1]->mTxtQuantity->text, "40");
    EXPECT_NE(cells[2]->mTxtInfo2->text, "");  // the power-up that was drawn, and not a riddle
    EXPECT_LT(cells[0]->GetObject()->Position().x, cells[1]->GetObject()->Position().x);
    EXPECT_FALSE(Main().IsBusy());

    Play("claim 3 4 1\nwait 1");  // after the show
    ASSERT_EQ(AllShown<RewardView>().size(), 1u);
    EXPECT_EQ(AllShown<RewardView>()[0]->mTxtInfo1->text, Hero(4).GetName());
    Play("claim 5 4 2\nwait 1");
    EXPECT_EQ(AllShown<RewardView>()[0]->mTxtQuantity->text, "x2");
    Back();
    EXPECT_EQ(Top(), "MainMenuPanel");
    EXPECT_EQ(Gold(), 500);
}

TEST_F(Feedback, AGiftThatComesUnderAMessageWaitsInTheSamePopup) {
    Play("claim 1 1 500\nwait 1");
    Main().ShowMessagePopup(MessagesPopup::LockFeatureMessage());
    Play("claim 1 2 40\nwait 1\nkey Escape\nwait 0.1");
    EXPECT_EQ(AllShown<RewardView>().size(), 2u);
    Back();
    EXPECT_EQ(Top(), "MainMenuPanel");
}

TEST_F(Feedback, ANewRankEmptiesTheBar) {
    Play("player rank=3");
    Main().ShowEvolveRewardsPopup({IDs::REWARD_TYPE_UNLOCK_CHARACTER, 1, 1}, Widget("btnFight"));
    probe.Wait(0.2f);
    EXPECT_EQ(TextOf("EvolveRewardsPopup/number") + TextOf("EvolveRewardsPopup/percent"), "2100%");
    probe.Wait(2);
    EXPECT_EQ(TextOf("EvolveRewardsPopup/number") + TextOf("EvolveRewardsPopup/percent"), "30%");
    Back();
    EXPECT_EQ(Top(), "MainMenuPanel");
}

TEST_F(Feedback, WhatFliesAndBurstsIsUsedAgain) {
    engine::Object* gold = Main().MainMenuPanel()->goldView->GetObject();
    Main().SpawnEffect(Widget("btnFight"), RewardInfo(IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_GOLD, 5));
    UIFXParticle* burst = UIFXManager::Instance()->PlayStarFX(gold);
    engine::Object* coin = AllShown<UIEffectItem>().at(0)->GetObject();
    probe.Wait(1.2f);
    EXPECT_LT((coin->Position() - gold->Position()).Length(), 2);
    EXPECT_FALSE(Shows("UIEffects"));
    EXPECT_EQ(UIFXManager::Instance()->PlayStarFX(gold), burst);
}

TEST_F(Feedback, AStreakFillsItsBar) {
    engine::Object* object =
        engine::Template::Get("panels/parts/StreakBar")->Copy(Main().GetObject(), "streak");
    auto& bar = *object->GetComponent<UIStreakBar>();
    bar.Setup(4);
    EXPECT_FLOAT_EQ(bar.m_StreakProgressImage->amount, 4.f / 12);
    bar.placement = UIStreakBar::STREAK_BAR_PLACEMENT::WIN;
    bar.Setup(6);
    EXPECT_FLOAT_EQ(bar.m_StreakProgressImage->amount, 5.f / 12);
    probe.Wait(1.3f);
    EXPECT_EQ(bar.m_StreakProgressImage->amount, 0.47f);
    EXPECT_EQ(bar.m_RewardImages[1]->color.a + bar.m_RewardImages[2]->color.a, 1.5f);
}

// ---- messages

TEST_F(Feedback, MessagesComeOnceEachAndInOrder) {
    auto second = std::make_shared<MessagesPopup::Message>(MessagesPopup::Message{
        .content = "second", .noAction = Note("no "), .additionalAction = Note("more ")});
    auto queueFromAnswer = [&] {
        Main().ShowMessagePopup(second);
        Main().ShowMessagePopup(second);
        Main().ShowMessagePopup({.content = "third", .yesAction = Note("yes "), .allowIgnore = true});
    };
    Main().ShowMessagePopup(
        {.title = "HELLO", .content = "first", .yesAction = queueFromAnswer, .lockPopup = true});
    Back();
    EXPECT_EQ(Message(), "first");
    Press("MessagesPopup/btnYes");
    EXPECT_EQ(TextOf("MessagesPopup/title"), "HELLO");
    EXPECT_FALSE(Shows("MessagesPopup/btnYes"));
    Press("MessagesPopup/btnAdditional");
    EXPECT_EQ(Message(), "second");
    Press("MessagesPopup/btnNo");
    EXPECT_EQ(Message(), "third");
    Back();
    EXPECT_EQ(Top(), "MainMenuPanel");
    EXPECT_EQ(done, "more no ");
}

TEST_F(Feedback, AFatalErrorLeavesOnlyTheWayOut) {
    SystemPanel::Instance()->OnLogMessageReceived("mild", "", engine::LogLevel::Error);
    EXPECT_FALSE(Shows("SystemMessage"));
    SystemPanel::Instance()->OnLogMessageReceived("bad", "here", engine::LogLevel::Exception);
    Back();
    Press("SystemMessage/btnAdditional");
    EXPECT_EQ(TextOf("SystemMessage/content"), "LOG ENTRY: bad\nhere");
    EXPECT_FALSE(Shows("SystemMessage/btnNo"));
    EXPECT_EQ(Top(), "MainMenuPanel");
    Press("SystemMessage/btnYes");
    EXPECT_TRUE(engine::Input::HasPlayerLeft());
}

TEST_F(Feedback, ASaveFromTheCloudIsLoadedOnlyWhenThePlayerSaysSo) {
    Play("player wins=6 gold=777");
    StorageGameData cloud = Save().BuildStorageData();
    Play("player wins=4 gold=1");
    auto compare = [&](const char* user) {
        SystemPanel::Instance()->CompareWithLocalData(cloud, user, "Ann");
        probe.Wait(0.25f);
        return Shows("SystemMessage");
    };
    EXPECT_FALSE(compare("ann"));  // the first account is just noted
    EXPECT_TRUE(compare("ann"));
    EXPECT_TRUE(compare("ann"));
    EXPECT_EQ(engine::Time::Scale(), 0);
    Press("SystemMessage/btnNo");
    EXPECT_EQ(engine::Time::Scale(), 1);
    EXPECT_EQ(Gold(), 1);

    EXPECT_TRUE(compare("bob"));
    Play("press SystemMessage/btnYes\nwait 1");
    EXPECT_EQ(TextOf("MainMenuPanel/gold/amount") + TextOf("btnFight/level"), "777LEVEL 7");
    EXPECT_EQ(Save().GameConfigGroup()->StorageUserId(), "bob");
    EXPECT_FALSE(compare("bob"));
}

// ---- tooltips

TEST_F(Feedback, ABubbleStaysOnTheScreenUntilATapBesideIt) {
    Main().ShowMessageTooltip(Widget("btnSetting"), {"Hello", {600, 160}, true});
    Press("UITooltips/bubble");
    EXPECT_EQ(Tooltip(), "Hello");
    engine::Rect bubble = Widget("UITooltips/bubble")->WorldBounds(),
                 screen = Widget("MainPanel")->WorldBounds();
    EXPECT_TRUE(screen.Contains(bubble.min) && screen.Contains(bubble.max));
    EXPECT_FALSE(bubble.Contains(Widget("btnSetting")->WorldBounds().Center()));
    Press("btnFight");
    EXPECT_EQ(Top(), "MainMenuPanel");
    EXPECT_FALSE(Shows("UITooltips"));
}

TEST_F(Feedback, ABubbleGrowsOnlyForATextThatNeedsIt) {
    Main().ShowMessageTooltip(Widget("btnFight"), {"Hello", {500, 70}});
    EXPECT_EQ(Widget("UITooltips/bubble")->Size().y, 70);
    Main().ShowMessageTooltip(Widget("btnFight"), {"One\ntwo\nthree", {500, 70}});
    auto* text = Widget("UITooltips/message")->GetComponent<engine::Text>();
    EXPECT_GE(text->GetRect()->Size().y + 0.01f, text->PreferredSize().y);
}

TEST_F(Feedback, OptionsAndTradesRunTheirActionAndClose) {
    auto showOptions = [&] {
        Main().ShowOptionsToolTip(Widget("btnFight"),
                                  {{{}, -1, "Plain", Note("plain ")}, {{}, 3, "A Fragment"}}, 650,
                                  Note("cancel "));
        probe.Wait(0.3f);
    };
    showOptions();
    auto rows = AllShown<UITooltipOption>();
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0]->btnSelect->labelTMP()->text + rows[1]->btnSelect->labelTMP()->text, "x3");
    EXPECT_TRUE(!rows[0]->imgFragmentIcon->IsRunning() && rows[1]->imgFragmentIcon->IsRunning());
    Press("UITooltips/TooltipOption");
    showOptions();
    Main().UITooltips()->LockOptionsGrid(true);
    probe.Tap(probe.PlaceOnScreen(*engine::World::FindObject("hero7")));
    Press("UITooltips/btnCancel");
    Main().ShowTradeToolTip(Widget("btnFight"), {"Sell", 20, IDs::CURRENCY_GOLD, Note("sold")});
    Press("btnTrade");
    EXPECT_EQ(done, "plain cancel sold");
    EXPECT_FALSE(Shows("UITooltips"));
}

TEST_F(Feedback, BoardsAreUsedAgainAndMayDieWithTheirTarget) {
    using Alignment = UITooltips::Alignment;
    auto* board = Main().ShowNotificationBoard(Widget("btnFight"), "Here", Alignment::Top, {299, 400});
    EXPECT_FALSE(Shows("btnFight/dialog"));
    EXPECT_EQ(Main().ShowNotificationBoard(Widget("btnBoss"), "There", Alignment::Left, {300, 160}), board);
    EXPECT_TRUE(Shows("btnBoss/dialog"));
    Widget("btnBoss")->GetObject()->Destroy();
    probe.Wait(0.2f);
    EXPECT_FALSE(Main().UITooltips()->IsShowingNotification());
    Main().ShowNotificationBoard(Widget("btnFight"), "Again", Alignment::Top, {300, 160});
    EXPECT_EQ(TextOf("btnFight/board/text"), "Again");
    Main().HideNotificationBoard(0);
    EXPECT_FALSE(Shows("btnFight/board"));
}
