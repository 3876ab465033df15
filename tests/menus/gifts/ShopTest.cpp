#include "engine/scene/Template.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/layout/Layout.h"
#include "menus/gifts/GiftsTest.h"
#include "menus/shop/PopupAskWatch.h"
#include "menus/shop/ShopPanel.h"
#include "model/GameEvents.h"
#include "model/GameRun.h"
#include "services/store/LocalStore.h"
#include "services/store/Products.h"

class Shopping : public GiftsTest {
protected:
    void Enter(const std::string& player) {
        ComeHome("wins=10 taught " + player);
        Press("btnShop");
    }
    static engine::Object* Card(const std::string& card) {
        return engine::World::FindObject("ShopPanel/" + card);
    }
    void ScrollTo(const std::string& card) {
        engine::Layout::ArrangeBelow(Main().ShopPanel()->GetObject());
        Card("list")->GetComponent<engine::ScrollView>()->SetPlace(
            {float(Card(card)->SiblingIndex()) / 12, 0});
        probe.Wait(0);
    }
    void Buy(const std::string& card) {
        ScrollTo(card);
        Press(card + "/btnBuy");
    }
    void Answer(bool buys) {
        Services::Get<LocalStore>()->Answer(buys);
        probe.Wait(0.1f);
    }
    std::string Price(const std::string& card) { return TextOf(card + "/btnBuy/label"); }
    static bool IsLast(const std::string& card) { return Card(card)->SiblingIndex() == 12; }
};

TEST_F(Shopping, EachHeroIsRefusedWhileMoneyIsShortAndThenSoldOnce) {
    struct Offer {
        std::string card;
        int hero, gems, gold;
        const char* event;
    };
    Enter("");
    for (const Offer& offer : {Offer{"iceDrake", 28, 5900, 0, "buy_ice_drake"},
                               {"fireGolem", 25, 5900, 0, "buy_golem_fire"},
                               {"headlessKnight", 27, 0, 999000, "buy_headless_knight"},
                               {"morgan", 31, 5900, 0, "buy_morgan_lefay"},
                               {"robin", 30, 5900, 0, "buy_Robin_h"}}) {
        SCOPED_TRACE(offer.card);
        EXPECT_EQ(Price(offer.card), std::to_string(offer.gems + offer.gold));
        Play("player gems=5899 gold=998999");
        Buy(offer.card);
        EXPECT_EQ(Tooltip(), offer.gems ? "Not enough Gem" : "Not enough Gold");
        EXPECT_FALSE(Hero(offer.hero).Unlocked());

        Play("player gems=20000 gold=2000000");
        PressBoth(offer.card + "/btnBuy", offer.card + "/btnBuy");
        TakeGifts();
        EXPECT_TRUE(Hero(offer.hero).Unlocked());
        EXPECT_EQ(Price(offer.card), "BOUGHT");
        EXPECT_TRUE(IsLast(offer.card));
        Buy(offer.card);
        EXPECT_EQ(Tooltip(), "You have this already");
        EXPECT_EQ(Gems(), 20000 - offer.gems);
        EXPECT_EQ(Gold(), 2000000 - offer.gold);
        EXPECT_EQ(Reported(offer.event), 1);
    }
}

TEST_F(Shopping, TheStoreGrantsWhatWasPaidAndDoublesEachFirstPack) {
    struct Purchase {
        const char *card, *price;
        int gems;
        bool soldOut;
    };
    Enter("gems=0");
    Buy("cash1");
    Answer(false);
    EXPECT_EQ(Gems(), 0);
    EXPECT_TRUE(Shows("cash1/bonus"));
    for (auto [card, price, gems, soldOut] : {Purchase{"cash1", "$1.99", 1600, false},
                                              {"cash1", "$1.99", 800, false},
                                              {"cash2", "$7.99", 7000, false},
                                              {"cash2", "$7.99", 3500, false},
                                              {"starterPack", "$1.99", 2000, true},
                                              {"removeAds", "$1.99", 0, true},
                                              {"freeVideos", "$99.99", 0, true}}) {
        SCOPED_TRACE(card);
        int before = Gems();
        EXPECT_EQ(Price(card), price);
        Buy(card);
        Answer(true);
        if (gems > 0) TakeGifts();
        EXPECT_EQ(Gems() - before, gems);
        EXPECT_EQ(Price(card), soldOut ? "BOUGHT" : price);
    }
    EXPECT_FALSE(Shows("cash1/bonus") || Shows("cash2/bonus"));
    EXPECT_TRUE(Hero(5).Unlocked() && Settings().BuyStartPack() && Settings().NoAds() &&
                Settings().FreeVideoAds());
    EXPECT_TRUE(Shows("gemVideo/free"));
    EXPECT_EQ(Reported("purchase_iap"), 14);
}

TEST_F(Shopping, ALatePurchaseIsGrantedOnceByItsProductWhileTheShopIsShut) {
    ComeHome("wins=9 taught gems=0");
    Services::Get<LocalStore>()->AddUnfinished(Products::kGem2);
    Services::Get<LocalStore>()->AddUnfinished(Products::kFreeVideoAds);
    TakeGifts();
    ComeHome("");
    EXPECT_EQ(Gems(), 7000);
    EXPECT_TRUE(LocalStore::Unfinished().empty());
    Press("btnShop");
    EXPECT_EQ(Price("removeAds"), "BOUGHT");
}

TEST_F(Shopping, GoldCostsSixtyGemsOrAVideoThatIsWatchedToItsEnd) {
    Enter("gems=119 gold=0");
    EXPECT_EQ(TextOf("goldBox/content"), "6240 Gold");
    Buy("goldBox");
    TakeGifts();
    Buy("goldBox");
    EXPECT_EQ(Tooltip(), "Not enough Gem");
    EXPECT_EQ(Gems(), 59);
    for (bool watched : {false, true}) {
        Pass(1);
        Buy("goldVideo");
        EndVideo(watched);
        EXPECT_EQ(Gold(), watched ? 6240 + 3120 : 6240);
    }
}

TEST_F(Shopping, FiveVideosOfEachKindComeInAPeriod) {
    Enter("gems=0 gold=0 freeVideos");
    const int counted = Settings().SaveCount();
    for (auto [card, refusal] : {std::pair{"goldVideo", "Wait 0"}, {"gemVideo", "Reset in 0"}}) {
        for (int video = 0; video < 5; ++video) {
            Buy(card);
            TakeGifts();
        }
        EXPECT_EQ(Price(card), "(5/5)");
        Buy(card);
        EXPECT_TRUE(Tooltip().starts_with(refusal)) << Tooltip();
    }
    EXPECT_EQ(Gold(), 5 * 3120);
    EXPECT_EQ(Gems(), 250);
    EXPECT_EQ(Settings().SaveCount(), counted + 10) << "or another device undoes it";
    EXPECT_TRUE(Shows("gemVideo/time"));
    constexpr int kTimerOfThePeriod = 24;
    Settings().GetData<GameConfigGroup::TimerTask>(kTimerOfThePeriod)->PassSeconds(8 * 3600);
    EXPECT_EQ(Price("goldVideo") + Price("gemVideo"), "(0/5)(0/5)");
    EXPECT_FALSE(Shows("gemVideo/time"));
}

TEST_F(Shopping, TheOffersAgainstAdvertsAreExplained) {
    Enter("");
    for (std::string card : {"freeVideos", "removeAds"}) {
        ScrollTo(card);
        Press(card + "/btnNote");
        EXPECT_EQ(Shows("freeReward"), card == "freeVideos");
        Press("NoteRemoveAdsPopup/btnOk");
        EXPECT_EQ(Top(), "ShopPanel");
    }
}

TEST_F(Shopping, TheQuestionForAVideoGivesGemsAndGoes) {
    ComeHome("wins=10 taught gems=0");
    engine::Template::Get("panels/PopupAskWatch")
        ->Copy(Main().GetObject(), "ask")
        ->GetComponent<PopupAskWatch>()
        ->SetInfo();
    Pass(1);
    Press("ask/btnYes");
    EndVideo(true);
    EXPECT_EQ(Gems(), 50);
    EXPECT_FALSE(Shows("ask"));
}

TEST(Shop, SellsNobodyWhomTheTablesLack) {
    ForgetEarlierVisits();
    Tables tables{{"Units", "[{]"}};
    Probe probe({}, tables.path);
    EXPECT_TRUE(probe.DoAll("player wins=10 taught\nscene Home\nwait 1\npress btnShop\nwait 1"));
    for (const char* card : {"iceDrake", "starterPack"})
        EXPECT_EQ(probe.Read("ShopPanel/" + std::string(card), "active"), "false");
    EXPECT_EQ(probe.Read("ShopPanel/cash1", "active"), "true");
}

TEST(Shop, HasNoCardForWhatTheStoreLacks) {
    for (bool starts : {true, false}) {
        ForgetEarlierVisits();
        Probe probe;
        LocalStore& store = *Services::Get<LocalStore>();
        store.failsToStart = !starts;
        std::erase_if(store.products, [](const auto& product) { return product.id != Products::kGem1; });
        EXPECT_TRUE(probe.DoAll("player wins=10 taught\nscene Home\nwait 1\npress btnShop\nwait 1"));
        auto isShown = [&](const std::string& card) {
            return probe.Read("ShopPanel/" + card, "active") == "true";
        };
        EXPECT_EQ(isShown("cash1"), starts);
        for (const char* card : {"starterPack", "cash2", "removeAds", "freeVideos"})
            EXPECT_FALSE(isShown(card)) << card;
        for (const char* card : {"goldBox", "gemVideo", "iceDrake"}) EXPECT_TRUE(isShown(card)) << card;
    }
}
