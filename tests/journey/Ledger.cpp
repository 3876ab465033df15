/*
 * Keeps the sums of what the screen has shown and compares them with the save. Each frame,
 * ReadScreen adds what is new on popups and coins to the diary's shown amounts, and BeginPayment
 * takes prices off them. Wins, heroes and the other kinds beyond the wallet are copied from the
 * save instead. CheckAfterStart holds the sums against a freshly loaded save, and CheckAtHome
 * against the labels of the home screen.
 */
#include "journey/Ledger.h"

#include "battle/field/GoldDrop.h"
#include "battle/loop/MainGamePlay.h"
#include "battle/popups/WinPopup.h"
#include "engine/scene/World.h"
#include "menus/common/CurrencyView.h"
#include "menus/common/rewards/RewardView.h"
#include "menus/home/MainMenuPanel.h"
#include "menus/home/MainPanel.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/art/AssetsCollection.h"
#include "model/heroes/UnitsGroup.h"
#include "model/missions/MissionsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"
#include "model/wallet/CurrenciesGroup.h"

using CoreGameBase::UI::MainPanel;
using enum Belongings::Kind;

Belongings Belongings::InTheSave() {
    constexpr int kAboveAllLevels = 1000;
    GameData& game = *GameData::Instance();
    const CurrenciesGroup& wallet = *game.CurrenciesGroup();
    const GameConfigGroup& config = *game.GameConfigGroup();
    std::vector<UnitData*> heroes = game.UnitsGroup()->GetUnitsUnlocked();
    int growth = game.VehicleData()->Level() + game.FoodGuyData()->Level();
    // A rank counts as 1000 levels, so that growth rises with a new rank even if the level drops:
    // rank 1 at level 20 gives 20, rank 2 at level 1 gives 1001.
    for (const UnitData* hero : heroes) growth += hero->Level() + kAboveAllLevels * (hero->Rank() - 1);
    // The values must stand in the order of Belongings::Kind, as the array is filled by position.
    return {{wallet.GetGold(), wallet.GetCash(), wallet.GetMedal(), game.MissionsGroup()->CountMissionWin(),
             config.PlayingBoss() - 1, int(heroes.size()), growth,
             config.BuyStartPack() + config.CountBuyGem1()}};
}

std::string Belongings::ToText() const {
    std::string text;
    for (size_t kind = 0; kind < kKinds; ++kind)
        text += (kind ? ", " : "") + std::to_string(amounts[kind]) + " " + kNames[kind];
    return text;
}

namespace {

int AmountOn(const engine::Text& label) {
    // A hidden label counts as 0, whatever text it still holds.
    return label.GetObject()->ActiveInHierarchy() ? Ledger::NumberIn(label.text) : 0;
}

int AmountOn(const CurrencyView& view) {
    return AmountOn(*view.GetObject()->GetComponentInChildren<engine::Text>(true));
}

// Gems are told from gold by their picture, and power-ups from both by their name.
std::optional<Belongings> OnRewardCards(const engine::Component* popup) {
    std::vector<RewardView*> cards;
    if (popup) cards = popup->GetObject()->GetComponentsInChildren<RewardView>();
    // No cards is not the same as cards worth 0: ReadScreen forgets the popup when it gets
    // nullopt.
    if (cards.empty()) return std::nullopt;
    Belongings sums;
    for (const RewardView* card : cards) {
        if (!card->mTxtInfo1->text.empty()) continue;
        int amount = AmountOn(*card->mTxtQuantity);
        // The currency icon depends on the amount as well, so the card's own amount is needed to
        // find the picture to compare with.
        bool isGems = card->mImgIcon->sprite ==
                      AssetsCollection::instance().GetCurrencyIcon(IDs::CURRENCY_CASH, amount);
        sums.amounts[isGems ? Gems : Gold] += amount;
    }
    return sums;
}

std::optional<Belongings> OnResultPopup() {
    auto* popup = engine::World::FindComponent<ResultPopup>();
    if (!popup || !popup->txtGoldRW->IsRunning()) return std::nullopt;
    Belongings sums = OnRewardCards(popup).value_or(Belongings());
    sums.amounts[Gold] += AmountOn(*popup->txtGoldRW);
    sums.amounts[Medals] += AmountOn(*popup->txtMedalRW);
    if (auto* win = dynamic_cast<WinPopup*>(popup)) sums.amounts[Gems] += AmountOn(*win->txtGemRW);
    return sums;
}

bool Covers(const Belongings& these, const Belongings& those) {
    // Every kind must be at least as large. The negation therefore means that some kind of those
    // exceeds these, not that all do.
    return std::ranges::equal(these.amounts, those.amounts, std::greater_equal());
}

}  // namespace

int Ledger::NumberIn(const std::string& label) {
    size_t first = label.find_first_of("0123456789");
    return first == label.npos ? 0 : std::atoi(label.c_str() + first);
}

// ---- booking

void Ledger::ReadScreen() {
    std::optional<Belongings> onPopup;
    if (MainGamePlay::Instance) {
        ReadCoinsPickedUp();
        if (Config::stageGamePlay.IsOver()) onPopup = OnResultPopup();
    }
    if (MainPanel::instance()) onPopup = OnRewardCards(MainPanel::instance()->TopPanel());
    // With the popup gone its booked amounts are cleared, so that the next one is booked from
    // zero.
    if (!onPopup) return void(mOnPopup = {});

    // Only the change since the last frame is booked. A label that counts up from 50 to 120 adds
    // 50 and then 70, and one tripled from 120 to 360 adds another 240.
    for (auto currency : {Gold, Gems, Medals})
        mDiary.shown.amounts[currency] += onPopup->amounts[currency] - mOnPopup.amounts[currency];
    mOnPopup = *onPopup;
    NoteAllButTheWallet();
}

// From the coins' own labels: on the HUD, one that is taken with the last blow is lost in the battle's pay.
void Ledger::ReadCoinsPickedUp() {
    // Labels that are gone or no longer running are dropped, so that a label which shows again
    // later is read as a new coin.
    std::erase_if(mCoinsRead, [](const auto& label) { return !label || !label->IsRunning(); });
    for (const GoldDrop* drop : MainGamePlay::Instance->listGoldDrop) {
        if (drop->typeItem != GoldDrop::Kind::Gold || !drop->txtSl->ActiveInHierarchy()) continue;
        auto* label = drop->txtSl->GetComponent<engine::TextRenderer>();
        // A label shows for many frames but may be booked only once.
        if (std::count(mCoinsRead.begin(), mCoinsRead.end(), label) > 0) continue;
        mCoinsRead.push_back(label);
        mDiary.shown.amounts[Gold] += NumberIn(label->text);
    }
}

void Ledger::NoteAllButTheWallet() {
    Belongings saved = Belongings::InTheSave();
    // Relies on gold, gems and medals standing before Wins in the enum; those three must stay as
    // the screen gave them.
    std::copy(saved.amounts.begin() + Wins, saved.amounts.end(), mDiary.shown.amounts.begin() + Wins);
}

void Ledger::BeginPayment(Belongings::Kind currency, int price) {
    // The copy is made before the flag is set and the price taken off, so that a kill at any point
    // in between finds a valid state from before the payment.
    mDiary.beforePaying = mDiary.shown;
    mDiary.isPaying = true;
    mDiary.shown.amounts[currency] -= price;
}

void Ledger::EndPayment() {
    // The goods are noted while the payment still counts as open; a kill between the two lines is
    // then judged as one during a payment.
    NoteAllButTheWallet();
    mDiary.isPaying = false;
}

// ---- checking

std::string Ledger::CheckAfterStart() {
    Belongings saved = Belongings::InTheSave();
    bool isSound = mDiary.wasKilled ? Covers(saved, mDiary.shown) : saved.amounts == mDiary.shown.amounts;
    if (mDiary.wasKilled && mDiary.isPaying) {
        // Paying 120 of 500 gold for growth from 30 to 31 may leave 500 and 30, or 380 and 31. A
        // save with 380 and 30 covers the shown sums, but nothing in it exceeds the state before,
        // so it is refused.
        bool hasGained = !Covers(mDiary.beforePaying, saved);
        isSound = saved.amounts == mDiary.beforePaying.amounts || (isSound && hasGained);
    }
    // In the first sitting nothing has been shown yet, so any save is accepted as the starting
    // point.
    if (!isSound && mDiary.sittings > 1)
        return "The game had shown " + mDiary.shown.ToText() + ", and starts with " + saved.ToText();
    // After a kill the save may hold more than was shown; the books go on from the save.
    mDiary.shown = saved;
    mDiary.isPaying = mDiary.wasKilled = false;
    return "";
}

std::string Ledger::CheckAtHome() const {
    const MainMenuPanel& home = *MainPanel::instance()->MainMenuPanel();
    // The save fills in the other kinds for the text of the complaint; only the three currencies
    // are compared.
    Belongings seen = Belongings::InTheSave();
    seen.amounts[Gold] = AmountOn(*home.goldView);
    seen.amounts[Gems] = AmountOn(*home.cashView);
    for (auto currency : {Gold, Gems, Medals})
        if (seen.amounts[currency] != mDiary.shown.amounts[currency])
            return "Earned less spent is " + mDiary.shown.ToText() + ", but the home screen has " +
                   seen.ToText();
    return "";
}
