/*
 * Tests buying through PaymentHelper with a local store whose answers the test gives by hand, and
 * then how the game copes without its online services. A purchase stays open until Till answers
 * it, and the grant is looked for after Settle has let frames pass. A grant comes either from the
 * callback of the purchase or, for a late delivery, from the one set for its product. Shop writes
 * down each grant, so that missing and doubled ones show.
 */
#include "model/GameEvents.h"
#include "services/OnlineGame.h"
#include "services/store/LocalStore.h"
#include "services/store/PaymentHelper.h"

namespace {

struct Shop : engine::Referable {
    PaymentHelper::Callback Grant(const char* product) {
        // The shop goes along with the function, so that a delivery can be held back when the shop
        // no longer exists. The product is kept as a pointer and must outlive the callback.
        return {this, [this, product](bool) { granted.push_back(product); }};
    }
    std::vector<std::string> granted;
};

LocalStore& Till() { return *Services::Get<LocalStore>(); }

}  // namespace

TEST(Store, SellsOneThingAtATimeOnceItIsReady) {
    Device device;
    OnlineGame game(device);
    Heard<GamePaymentInitializedEvent> ready;
    Shop shop;
    PaymentHelper::Purchase(Products::kGem1, shop.Grant("too early"));
    EXPECT_EQ(PaymentHelper::GetLocalizedPriceString(Products::kGem2, "?"), "?");
    game.Settle();
    EXPECT_EQ(ready.events.size(), 1u);
    for (const char* product : Products::kAll)
        EXPECT_GT(PaymentHelper::GetLocalizedPrice(product), 0) << product;
    EXPECT_EQ(PaymentHelper::GetLocalizedPriceString(Products::kGem2, "?"), "$7.99");

    PaymentHelper::Purchase("nothing", shop.Grant("unknown"));
    PaymentHelper::Purchase(Products::kGem1, shop.Grant("cancelled"));
    Till().Answer(false);
    game.Settle();
    PaymentHelper::Purchase(Products::kGem1, shop.Grant("first"));
    // The first purchase is still open, so this one is dropped without an error, and the second
    // answer below finds nothing to grant.
    PaymentHelper::Purchase(Products::kGem2, shop.Grant("second"));
    Till().Answer(true);
    Till().Answer(true);
    game.Settle();
    EXPECT_EQ(shop.granted, std::vector<std::string>{"first"});
    EXPECT_EQ(game.run.errors,
              (std::vector<std::string>{"Purchasing is not initialized", "No product has id nothing"}));
}

TEST(Store, ALateDeliveryGrantsItsOwnProductWhileAnotherIsBeingBought) {
    Device device;
    OnlineGame game(device);
    Shop shop;
    for (const char* product : Products::kAll) PaymentHelper::SetGrant(product, shop.Grant(product));
    game.Settle();
    PaymentHelper::Purchase(Products::kGem2, shop.Grant("bought"));
    std::vector<std::string> late{Products::kGem1, Products::kRemoveAds, Products::kGem1,
                                  Products::kStarterPack};
    for (const std::string& product : late) Till().AddUnfinished(product);
    game.Settle();
    // One product was delivered twice and has to be granted twice. The exchange empties the list,
    // so the last check sees only what comes after.
    EXPECT_EQ(std::exchange(shop.granted, {}), late);
    Till().Answer(true);
    game.Settle();
    EXPECT_EQ(shop.granted, std::vector<std::string>{"bought"});
}

TEST(Store, KeepsAPurchaseThroughRestartsUntilAShopIsThere) {
    Device device;
    {
        OnlineGame game(device);
        game.Settle();
        // The shop is a temporary that dies at the end of this statement, before the store
        // answers, so the paid purchase has nobody to go to.
        PaymentHelper::Purchase(Products::kGem1, Shop().Grant("to a shop that is gone"));
        Till().Answer(true);
        game.Settle();
    }
    // The first restart grants the purchase once, the second finds it done.
    for (size_t due : {1u, 0u}) {
        OnlineGame game(device);
        game.Settle();
        Shop shop;
        PaymentHelper::SetGrant(Products::kGem1, shop.Grant("gems"));
        PaymentHelper::SetGrant(Products::kGem2, shop.Grant("other gems"));
        game.Settle();
        EXPECT_EQ(shop.granted, std::vector<std::string>(due, "gems"));
    }
}

TEST(Services, ADeviceThatLacksThemPlaysOn) {
    Device device;
    OnlineGame game(device);
    // Both are switched off before the first frame, in which the services start.
    Till().failsToStart = true;
    RFirebaseManager::Instance()->available = false;
    game.UnlockFiveHeroes();
    game.Wallet().SetMedal(5);
    game.Upload();
    game.Cloud().GetWorthyOpponent(5);
    game.Pass(11);
    EXPECT_FALSE(GamePayment::Instance()->Initialized());
    EXPECT_FALSE(RFirebaseManager::LogEvent({"lost"}));
    EXPECT_EQ(game.Config().SaveCount(), 0);
    EXPECT_EQ(game.screens.failedSearches, 1);
    EXPECT_EQ(game.run.errors, std::vector<std::string>());
}

TEST(Services, TheCloudRefusesBeforeItsStartAndHasNoFilesAfterIt) {
    Device device;
    OnlineGame game(device);
    const SavedFileDefinition file("users", "p1.json", {{"userId", "p1"}, {"note", ""}, {"userName", "Ann"}});
    // The empty note is left out.
    EXPECT_EQ(file.metaData, "userId=p1\\userName=Ann");
    auto ask = [&] {
        // Only answers given inside the calls get into the returned text.
        std::string heard;
        RFirebaseManager::SetUser("p1", "Ann");
        RFirebaseManager::CheckConnection(
            [&](bool connected) { heard += connected ? "online " : "offline "; });
        RFirebaseManager::DownloadFile(
            file, [&](const std::string& text) { heard += "found" + text; }, [&] { heard += "missing"; },
            [&] { heard += "failed"; });
        return heard + (RFirebaseManager::isLogged() ? " logged" : "");
    };
    EXPECT_EQ(ask(), "offline failed");
    game.Settle();
    EXPECT_EQ(ask(), "found logged");
}
