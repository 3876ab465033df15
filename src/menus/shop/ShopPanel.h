#pragma once
#include <vector>

#include "menus/common/CurrencyView.h"
#include "menus/common/GameBasePanel.h"
#include "menus/shop/ShopOffer.h"

// The shop: five products of the store, gold for gems, gold and gems for videos, and five heroes. What is
// sold out stands in the save and moves to the end of the list; what the store doesn't have isn't shown.
//
// From Init on it grants whatever the store delivers, open or not, also a purchase of an earlier run.
class ShopPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(ShopPanel, GameBasePanel, goldView, cashView, recStarterPack, recRemoveAds,
                     recFreeVideoAds, recCash1, recCash2, recBoxGold, recBoxGoldAds, recBoxGemAds,
                     recIceDrake, recGolemFire, recHeadlessKnight, recMorgan, recRobinH, mBtnNoteRemoveAds,
                     mBtnNoteFreeVideoAds)
    using Offer = engine::Ref<ShopOffer>;
    engine::Ref<CurrencyView> goldView, cashView;
    Offer recStarterPack, recRemoveAds, recFreeVideoAds, recCash1, recCash2;
    Offer recBoxGold, recBoxGoldAds, recBoxGemAds;
    Offer recIceDrake, recGolemFire, recHeadlessKnight, recMorgan, recRobinH;
    engine::Ref<engine::Button> mBtnNoteRemoveAds, mBtnNoteFreeVideoAds;

    void Init() override;
    void SetInfo();
    void RefreshBtn();
    void RefreshBtnGoldAds();
    void RefreshBtnWatchGetGem();
    void RefreshTimeCountWatchGem();

    void OnStart() override;
    void OnEnable() override { StartRoutine(UpdateTimeWatchGem()); }

private:
    struct Product {
        ShopOffer* offer;
        const char *id, *defaultPrice;
        bool soldOut;
        void (*grant)();
    };
    struct Hero {
        ShopOffer* offer;
        int id, currency, price;
        const char* event;
    };
    // Both in the order in which sold-out ones stand.
    std::vector<Product> ProductOffers() const;
    std::vector<Hero> HeroOffers() const;

    engine::Delegate<void(bool)> GrantOf(const Product& product);
    void BuyHero(const Hero& hero);
    void BtnGoldBox_Pressed();
    void BtnGoldBoxAds_Pressed();
    void OnRewardedGoldAdCompleted();
    void BtnGemBoxAds_OnClick();
    engine::Routine UpdateTimeWatchGem();
};
