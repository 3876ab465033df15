/*
 * Sells the goods of the shop and keeps its cards up to date. ProductOffers and HeroOffers are
 * tables built anew at each call from the cards and the save; setting up, drawing and buying all
 * loop over them. Store products are granted through the delegate from GrantOf, heroes and the
 * gold box are paid from the wallet, and the video boxes are granted after a video. These paths
 * change the save first and then call RefreshBtn, which derives the state of the cards from it.
 * Init registers the grants, OnStart connects buttons and events, and SetInfo writes the texts.
 */
#include "menus/shop/ShopPanel.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "framework/time/TimeHelper.h"
#include "menus/common/VideoOffer.h"
#include "menus/common/Widgets.h"
#include "menus/home/MainPanel.h"
#include "menus/shop/GemVideo.h"
#include "model/Config.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/GameEvents.h"
#include "model/IDs.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/wallet/CurrenciesGroup.h"
#include "services/cloud/CloudInfo.h"
#include "services/store/PaymentHelper.h"

using CoreGameBase::UI::MainPanel;
using Utilities::Common::EventDispatcher;
using Utilities::Common::Format;

REGISTER_COMPONENT(ShopPanel)

// ---- what is sold

namespace {

constexpr int kGemsForGoldBox = 60;
constexpr int kStarterHero = IDs::UNIT_5_WATER_WITCH, kStarterGems = 2000;

RewardInfo GoldOfBox() { return {IDs::REWARD_TYPE_GOLD_FACTOR, 3, 2}; }
RewardInfo GoldOfVideo() { return {IDs::REWARD_TYPE_GOLD_FACTOR, 3, 1}; }
RewardInfo GemsReward(int gems) { return {IDs::REWARD_TYPE_CURRENCY, IDs::CURRENCY_CASH, gems}; }
RewardInfo HeroReward(int id) { return {IDs::REWARD_TYPE_UNLOCK_CHARACTER, id, 1}; }

GameConfigGroup& Purchases() { return *GameData::Instance()->GameConfigGroup(); }
// None when the authors' tables lack him.
CharacterData* HeroOnSale(int id) { return GameData::Instance()->UnitsGroup()->GetCharacterData(id); }
// False also for a hero that the tables lack, so such a hero never counts as sold out.
bool Owns(int hero) { return HeroOnSale(hero) && HeroOnSale(hero)->Unlocked(); }

void StarterPack_Purchased() {
    // The pack counts as sold out through Owns(kStarterHero), not through the flag set below, so
    // unlocking the hero is what turns its card to bought.
    LogicAPI::ClaimRewards({GemsReward(kStarterGems), HeroReward(kStarterHero)});
    Purchases().SetBuyStarterPack(true);
}

void RemoveAds_Purchased() { Purchases().SetNoAds(true); }

void FreeVideoAds_Purchased() {
    // Free videos include the removal of adverts: both flags are set, so the card for removing
    // adverts also becomes bought.
    Purchases().SetFreeVideoAds(true);
    Purchases().SetNoAds(true);
}

// The first pack of each size is doubled.
void Cash1_Purchased() {
    // Read before BuyGem1Active and kept, because the amount below depends on the state before
    // this purchase: with a count of 0 the player gets 1600 gems, with 1 or more 800.
    bool isFirst = Purchases().CountBuyGem1() <= 0;
    if (isFirst) Purchases().BuyGem1Active();
    LogicAPI::ClaimReward(GemsReward(isFirst ? 1600 : 800));
}

void Cash2_Purchased() {
    // As for the smaller pack: 7000 gems with a count of 0, then 3500.
    bool isFirst = Purchases().CountBuyGem2() <= 0;
    if (isFirst) Purchases().BuyGem2Active();
    LogicAPI::ClaimReward(GemsReward(isFirst ? 7000 : 3500));
}

}  // namespace

std::vector<ShopPanel::Product> ShopPanel::ProductOffers() const {
    // The soldOut field is a snapshot of the save at the time of the call, so drawing needs a
    // fresh list. The two gem packs pass false because they can be bought again and again.
    return {{recRemoveAds, Products::kRemoveAds, "$1.99", Purchases().NoAds(), RemoveAds_Purchased},
            {recFreeVideoAds, Products::kFreeVideoAds, "$99.99", Purchases().FreeVideoAds(),
             FreeVideoAds_Purchased},
            {recCash1, Products::kGem1, "$1.99", false, Cash1_Purchased},
            {recCash2, Products::kGem2, "$7.99", false, Cash2_Purchased},
            {recStarterPack, Products::kStarterPack, "$1.99", Owns(kStarterHero), StarterPack_Purchased}};
}

std::vector<ShopPanel::Hero> ShopPanel::HeroOffers() const {
    return {
        {recIceDrake, IDs::UNIT_28_ICE_DRAKE, IDs::CURRENCY_CASH, 5900, "buy_ice_drake"},
        {recGolemFire, IDs::UNIT_25_FIRE_GOLEM, IDs::CURRENCY_CASH, 5900, "buy_golem_fire"},
        {recHeadlessKnight, IDs::UNIT_27_HEADLESS_KNIGHT, IDs::CURRENCY_GOLD, 999000, "buy_headless_knight"},
        {recMorgan, IDs::UNIT_31_MORGAN_LEFAY, IDs::CURRENCY_CASH, 5900, "buy_morgan_lefay"},
        {recRobinH, IDs::UNIT_30_ROBIN_H, IDs::CURRENCY_CASH, 5900, "buy_Robin_h"}};
}

// ---- setting up

void ShopPanel::Init() {
    goldView->Init(IDs::CURRENCY_GOLD);
    cashView->Init(IDs::CURRENCY_CASH);
    // The grants are registered here and not at the first press, so a delivery by the store finds
    // its goods without the player touching a button.
    for (const Product& product : ProductOffers()) PaymentHelper::SetGrant(product.id, GrantOf(product));
}

void ShopPanel::OnStart() {
    // The lambda copies the product, since the list is gone after the loop. Its soldOut may be out
    // of date by the time of a press, but only the id and the grant are used then.
    for (const Product& product : ProductOffers())
        product.offer->btnBuy->click.Add(
            {this, [this, product] { PaymentHelper::Purchase(product.id, GrantOf(product)); }});
    // Copied for the same reason; the price and currency in the table are constants, and BuyHero
    // checks ownership afresh.
    for (const Hero& hero : HeroOffers())
        hero.offer->btnBuy->click.Add({this, [this, hero] { BuyHero(hero); }});
    recBoxGold->btnBuy->click.Add({this, &ShopPanel::BtnGoldBox_Pressed});
    recBoxGoldAds->btnBuy->click.Add({this, &ShopPanel::BtnGoldBoxAds_Pressed});
    recBoxGemAds->btnBuy->click.Add({this, &ShopPanel::BtnGemBoxAds_OnClick});
    // The button is disabled while no gem video can be watched. A press then still goes to the
    // same handler, where GemVideo::Watch answers with the time to wait.
    recBoxGemAds->btnBuy->SetInactiveStateAction({this, &ShopPanel::BtnGemBoxAds_OnClick});
    mBtnNoteRemoveAds->click.Add({MainPanel::instance(), &MainPanel::ShowRemoveAdsPopup});
    mBtnNoteFreeVideoAds->click.Add({MainPanel::instance(), &MainPanel::ShowFreeVideoAdsPopup});

    // The reset concerns both video boxes, whereas the end of the delay below concerns gems alone.
    EventDispatcher::AddListener<ResetCountWatchGemEvent>({this, [this](const ResetCountWatchGemEvent&) {
                                                               RefreshBtnGoldAds();
                                                               RefreshBtnWatchGetGem();
                                                           }});
    EventDispatcher::AddListener<DelayDoneCountWatchGemEvent>(
        {this, [this](const DelayDoneCountWatchGemEvent&) { RefreshBtnWatchGetGem(); }});
    // The shop may have been drawn before the payment service was ready, so offers and prices are
    // drawn again.
    EventDispatcher::AddListener<GamePaymentInitializedEvent>(
        {this, [this](const GamePaymentInitializedEvent&) { RefreshBtn(); }});
}

// ---- showing

void ShopPanel::SetInfo() {
    recBoxGold->txtContent->text = Format("{0} Gold", GoldOfBox().GetShortDescription());
    recBoxGoldAds->txtContent->text = Format("{0} Gold", GoldOfVideo().GetShortDescription());
    recBoxGemAds->txtContent->text = Format("{0} Gems", GemVideo::kGems);
    CharacterData* starter = HeroOnSale(kStarterHero);
    if (starter)
        recStarterPack->txtContent->text = Format("{0}\nand {1} Gems", starter->GetName(), kStarterGems);
    for (const Hero& offered : HeroOffers()) {
        CharacterData* hero = HeroOnSale(offered.id);
        // A hero missing from the tables hides the card here. RefreshBtn doesn't bring it back, as
        // for heroes it only changes what the card says.
        Widgets::SetShown(offered.offer, hero);
        if (hero) offered.offer->txtContent->text = hero->GetRarity();
    }
    RefreshBtn();
}

// Sold-out cards move to the end in the order of these steps: gold video, gem video, products,
// heroes. Repeating the whole pass therefore gives the same order again.
void ShopPanel::RefreshBtn() {
    RefreshBtnGoldAds();
    RefreshBtnWatchGetGem();
    recBoxGold->ShowPrice(IDs::CURRENCY_CASH, kGemsForGoldBox);
    // The same condition as in Cash1_Purchased, so the bonus is shown exactly while the next pack
    // is doubled.
    recCash1->txtBonus->SetActive(Purchases().CountBuyGem1() <= 0);
    recCash2->txtBonus->SetActive(Purchases().CountBuyGem2() <= 0);
    for (const Product& product : ProductOffers()) {
        Widgets::SetShown(product.offer, PaymentHelper::Sells(product.id));
        product.soldOut ? product.offer->ShowBought()
                        : product.offer->ShowStorePrice(product.id, product.defaultPrice);
    }
    // Has to follow the loop, which would show the pack again whenever the store sells it.
    if (!HeroOnSale(kStarterHero)) Widgets::SetShown(recStarterPack, false);
    for (const Hero& hero : HeroOffers())
        Owns(hero.id) ? hero.offer->ShowBought() : hero.offer->ShowPrice(hero.currency, hero.price);
}

void ShopPanel::RefreshBtnGoldAds() {
    recBoxGoldAds->ShowVideosWatched(Purchases().CountWatchGetGold(), ConfigGP::MAX_WATCH_GET_GOLD);
    // The button stays enabled here, unlike that of the gem box; BtnGoldBoxAds_Pressed does the
    // refusing.
    if (!Purchases().CheckCanWhatchGetGold()) recBoxGoldAds->GetObject()->SetAsLastSibling();
}

void ShopPanel::RefreshBtnWatchGetGem() {
    bool onOffer = Purchases().CheckCanWhatchGetGem();
    recBoxGemAds->ShowVideosWatched(Purchases().CountWatchGetGem(), ConfigGP::MAX_WATCH_GET_GEM);
    // Must come after ShowVideosWatched, which enables the button in any case.
    recBoxGemAds->btnBuy->SetEnable(onOffer);
    Widgets::SetShown(recBoxGemAds->txtCountTime, !onOffer);
    if (!onOffer) recBoxGemAds->GetObject()->SetAsLastSibling();
    RefreshTimeCountWatchGem();
}

void ShopPanel::RefreshTimeCountWatchGem() { recBoxGemAds->txtCountTime->text = GemVideo::WaitText(); }

// Rewrites only the countdown, once a second. Enabling the button and moving the card are left to
// the events connected in OnStart and to RefreshBtn.
engine::Routine ShopPanel::UpdateTimeWatchGem() {
    while (true) {
        co_await engine::Seconds(1);
        RefreshTimeCountWatchGem();
    }
}

// ---- buying

// GamePayment saves the goods together with the end of the purchase.
engine::Delegate<void(bool)> ShopPanel::GrantOf(const Product& product) {
    // Copies the id and the grant function instead of the product, because the delegate is kept
    // beyond the call that made it. A purchase that wasn't paid changes nothing.
    return {this, [this, id = product.id, grant = product.grant](bool paid) {
                if (!paid) return;
                // The goods come first, so that the cloud save below contains them.
                grant();
                CloudInfo::Instance()->SaveUserDataToCloud();
                int wins = GameData::Instance()->MissionsGroup()->CountMissionWin();
                Config::LogEvent(Constants::EVENT_PURCHASE_IAP, Constants::PARAM_PACK_NAME, std::string(id));
                // The second event joins the product with the missions won so far: after 12 wins
                // the value is the id followed by "_12".
                Config::LogEvent(Constants::EVENT_PURCHASE_IAP, Constants::PARAM_LEVEL_NAME,
                                 Format("{0}_{1}", id, wins));
                RefreshBtn();
            }};
}

void ShopPanel::BuyHero(const Hero& hero) {
    if (Owns(hero.id)) return RefreshBtn();  // from elsewhere, since the card was drawn
    // Pay is both the check and the payment: on false the purchase ends before the hero is
    // unlocked.
    if (!GameData::Instance()->CurrenciesGroup()->Pay(hero.currency, hero.price))
        return Widgets::Refuse(
            hero.offer->btnBuy,
            hero.currency == IDs::CURRENCY_GOLD ? "Not enough Gold" : Widgets::kNotEnoughGems, {500, 70});
    LogicAPI::ClaimReward(HeroReward(hero.id));
    CloudInfo::Instance()->SaveUserDataToCloud();
    RefreshBtn();
    Config::LogEvent(hero.event);
    GameData::Instance()->SaveGame();
}

void ShopPanel::BtnGoldBox_Pressed() {
    // The reward is claimed only after the payment went through, and the local save follows both.
    if (!GameData::Instance()->CurrenciesGroup()->Pay(IDs::CURRENCY_CASH, kGemsForGoldBox))
        return Widgets::Refuse(recBoxGold->btnBuy, Widgets::kNotEnoughGems);
    LogicAPI::ClaimReward(GoldOfBox());
    Config::LogEvent(Constants::EVENT_CHEST_GOLD_OPEN);
    GameData::Instance()->SaveGame();
    RefreshBtn();
}

void ShopPanel::BtnGoldBoxAds_Pressed() {
    // This check is needed because the card never disables its button.
    if (!Purchases().CheckCanWhatchGetGold()) {
        auto seconds = double(Purchases().TimeResetWatchGem());
        return Widgets::Refuse(recBoxGoldAds->btnBuy,
                               "Wait " + Utilities::Common::TimeHelper::FormatHHMMss(seconds, true));
    }
    VideoOffer{"watch_get_gold", Constants::EVENT_MAIN_GOLD_REWARDED}.Watch(
        recBoxGoldAds->btnBuy, {this, &ShopPanel::OnRewardedGoldAdCompleted});
}

// After either video all cards are drawn anew: a price may have come within reach.
void ShopPanel::OnRewardedGoldAdCompleted() {
    // Reward and count are both changed before the saves, so that neither is stored without the
    // other.
    LogicAPI::ClaimReward(GoldOfVideo());
    Purchases().WatchGetGoldDone();
    CloudInfo::Instance()->SaveUserDataToCloud();
    GameData::Instance()->SaveGame();
    RefreshBtn();
}

void ShopPanel::BtnGemBoxAds_OnClick() {
    // The limit, the reward and the saves are handled in GemVideo; the shop only adds the redraw.
    GemVideo::Watch(recBoxGemAds->btnBuy, {this, &ShopPanel::RefreshBtn});
}
