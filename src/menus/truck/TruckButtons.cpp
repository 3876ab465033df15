#include "menus/truck/TruckButtons.h"

#include "engine/scene/RegisterComponent.h"
#include "menus/common/Widgets.h"
#include "menus/home/MainPanel.h"
#include "model/GameData.h"
#include "model/GameEvents.h"
#include "model/IDs.h"
#include "model/economy/LogicAPI.h"
#include "model/settings/TutorialsGroup.h"
#include "model/truck/FoodGuyData.h"
#include "model/truck/VehicleData.h"
#include "model/wallet/CurrenciesGroup.h"

using CoreGameBase::UI::MainPanel;
using Utilities::Common::EventDispatcher;

REGISTER_COMPONENT(BtnFood)
REGISTER_COMPONENT(BtnVehicle)

template <class UpgradeEvent>
void TruckButton::Begin(engine::Delegate<void()> showPanel) {
    objectTap->click.Add(std::move(showPanel));
    auto showBadge = [this](const BaseEvent&) { ShowBadge(); };
    auto upgraded = [this](const BaseEvent&) {
        ShowBadge();
        StartRoutine(ShowSkinLater());
    };
    EventDispatcher::AddListener<CurrencyChangedEvent>({this, showBadge});
    EventDispatcher::AddListener<TutorialFinishedEvent>({this, showBadge});
    EventDispatcher::AddListener<UpgradeEvent>({this, upgraded});
    ShowBadge();
    ShowSkin();
}

// Not before the player has learned what an upgrade is.
void TruckButton::ShowBadge() {
    const GameData& game = *GameData::Instance();
    Widgets::SetShown(imgCanUpgrade, Price() > 0 && LogicAPI::CanShowUpgrade() &&
                                         game.CurrenciesGroup()->CanPay(IDs::CURRENCY_GOLD, Price()) &&
                                         game.TutorialsGroup()->IsFinished(TutorialsGroup::UPGRADE_UNIT));
}

void TruckButton::ShowSkin() {
    model->skin = Skin();
    model->Initialize();
}

// The panel before it shows the new look first.
engine::Routine TruckButton::ShowSkinLater() {
    co_await engine::Seconds(1.7f);
    ShowSkin();
}

void BtnFood::OnStart() { Begin<FoodGuyUpgradeEvent>({this, &BtnFood::ShowFoodPanel}); }
void BtnFood::ShowFoodPanel() { MainPanel::instance()->ShowFoodPanel(); }
std::string BtnFood::Skin() const { return GameData::Instance()->FoodGuyData()->GetSkillName(); }
int BtnFood::Price() const { return GameData::Instance()->FoodGuyData()->GetCurrentCostUpgrade(); }

void BtnVehicle::OnStart() { Begin<VehicleUpgradeEvent>({this, &BtnVehicle::ShowVehiclePanel}); }
void BtnVehicle::ShowVehiclePanel() { MainPanel::instance()->ShowVehiclePanel(); }
std::string BtnVehicle::Skin() const { return GameData::Instance()->VehicleData()->GetSkillName(); }
int BtnVehicle::Price() const { return GameData::Instance()->VehicleData()->GetCurrentCostUpgrade(); }
