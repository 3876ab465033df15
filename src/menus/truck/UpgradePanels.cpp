#include "menus/truck/UpgradePanels.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/common/Text.h"
#include "menus/common/Widgets.h"
#include "model/Config.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/GameEvents.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"
#include "model/wallet/CurrenciesGroup.h"
#include "services/device/VibrationManager.h"

using Utilities::Common::Format;

REGISTER_COMPONENT(UpgradeFoodPanel)
REGISTER_COMPONENT(UpgradeVehiclePanel)
REGISTER_COMPONENT(VehiclePanel)

static FoodGuyData& Cook() { return *GameData::Instance()->FoodGuyData(); }
static VehicleData& Truck() { return *GameData::Instance()->VehicleData(); }

template <class Upgradable>
static std::optional<int> PriceOf(const Upgradable& thing) {
    return thing.IsMaxLevel() ? std::nullopt : std::optional(thing.GetCurrentCostUpgrade());
}

// One number at this level, and at the next if that raises it.
template <class Upgradable, class Definition, class Number>
static void ShowRow(const Upgradable& thing, Number Definition::*number, const char* pattern,
                    engine::Text& now, engine::Text& next) {
    auto nextLevel = thing.GetNextLevelInfo();
    int value = thing.GetCurrentLevelInfo().*number, nextValue = nextLevel ? (*nextLevel).*number : value;
    now.text = Format(pattern, value);
    next.text = Format(pattern, nextValue);
    Widgets::SetShown(&next, nextValue > value);
    now.GetObject()->Parent()->SetActive(value > 0);
}

void TruckUpgradePanel::Init() {
    mGoldView->Init(IDs::CURRENCY_GOLD);
    ShowStats();
    ShowOffer();
}

void TruckUpgradePanel::OnStart() {
    mBtnUpgrade->click.Add({this, &TruckUpgradePanel::OnBtnUpgrade_Pressed});
    Utilities::Common::EventDispatcher::AddListener<CurrencyChangedEvent>(
        {this, &TruckUpgradePanel::OnCurrencyChanged});
}

void TruckUpgradePanel::ShowPopup() {
    StopRoutines();
    fxModel->Player().Clear(0);
    ShowModel(Skin());
    ShowStats();
    ShowOffer();
}

void TruckUpgradePanel::ShowModel(const std::string& skin) {
    mSkeGrapModel->skin = skin;
    mSkeGrapModel->flash = 0;
    mSkeGrapModel->Initialize();
}

void TruckUpgradePanel::ShowOffer() {
    std::optional<int> price = Price();
    mBtnUpgrade->SetEnable(price.has_value());
    Widgets::ShowUpgradePrice(*mBtnUpgrade->labelTMP(), price.value_or(0));
    if (!price) mBtnUpgrade->labelTMP()->text = "Maxed";
}

void TruckUpgradePanel::OnBtnUpgrade_Pressed() {
    std::optional<int> price = Price();
    if (!price) return;
    if (!GameData::Instance()->CurrenciesGroup()->Pay(IDs::CURRENCY_GOLD, *price))
        return Widgets::Refuse(mBtnUpgrade, Widgets::kNotEnoughGold);
    LevelUp();
    GameData::Instance()->Save(true);
    ShowStats();
    ShowOffer();
    StopRoutines();
    StartRoutine(UpgradeEffect());
    Config::LogEvent(mKind.event);
    VibrationManager::Vibrate(TapticModel::heavy);
}

engine::Routine TruckUpgradePanel::UpgradeEffect() {
    fxModel->Player().Set(0, mKind.effect, false);
    mSkeGrapModel->Player().Set(0, mKind.run, false);
    float seconds = mSkeGrapModel->Player().Duration(mKind.run);
    for (float time = 0; time < seconds; time += engine::Time::Delta()) {
        mSkeGrapModel->flash = mHighlightFXAnim.At(time / seconds);
        co_await engine::NextFrame();
    }
    ShowModel(Skin());
}

// ---- the cook

UpgradeFoodPanel::UpgradeFoodPanel()
    : TruckUpgradePanel({"evolveUnit1", "run1", Constants::EVENT_SAUSAGE_UPGRADE}) {}

void UpgradeFoodPanel::ShowPopup() {
    TruckUpgradePanel::ShowPopup();
    Config::LogEvent(Constants::EVENT_SAUSAGE_SHOW);
}

void UpgradeFoodPanel::ShowStats() {
    using Level = FoodGuyLevelDefinition;
    ShowRow(Cook(), &Level::level, "Level {0}", *mTxtLevelFoodGuy1, *mTxtLevelFoodGuy2);
    ShowRow(Cook(), &Level::foodSpeed, "+{0} %", *mTxtCurrentFoodSpeed, *mTxtNextFoodSpeed);
    ShowRow(Cook(), &Level::startingFood, "+{0}", *mTxtCurrentStartingFood, *mTxtNextStartingFood);
}

std::string UpgradeFoodPanel::Skin() const { return Cook().GetSkillName(); }
std::optional<int> UpgradeFoodPanel::Price() const { return PriceOf(Cook()); }
void UpgradeFoodPanel::LevelUp() { Cook().LevelUp(); }

// ---- the truck

UpgradeVehiclePanel::UpgradeVehiclePanel()
    : TruckUpgradePanel({"evolveVan", "run", Constants::EVENT_VEHICLE_UPGRADE}) {}

void UpgradeVehiclePanel::ShowStats() {
    using Level = VehicleLevelDefinition;
    ShowRow(Truck(), &Level::level, "Level {0}", *mTxtLevelVehicle1, *mTxtLevelVehicle2);
    ShowRow(Truck(), &Level::hp, "{0}", *mTxtCurrentHp, *mTxtNextHp);
    ShowRow(Truck(), &Level::atk, "{0}", *mTxtCurrentDamage, *mTxtNextDamage);
    ShowRow(Truck(), &Level::startingFood, "{0}", *mTxtCurrentStartFood, *mTxtNextStartFood);
}

std::string UpgradeVehiclePanel::Skin() const { return Truck().GetSkillName(); }
std::optional<int> UpgradeVehiclePanel::Price() const { return PriceOf(Truck()); }
void UpgradeVehiclePanel::LevelUp() { Truck().LevelUp(); }

void VehiclePanel::Init() { mGoldView->Init(IDs::CURRENCY_GOLD); }
