#pragma once
#include <vector>

#include "engine/skeleton/SkeletonRenderer.h"
#include "framework/ui/controls/JustButton.h"
#include "menus/common/CurrencyView.h"

class LoadingPanel;

// The home screen: the truck, the team around it, the wallet and the way to the next battle.
class MainMenuPanel : public engine::Component {
public:
    FIELDS(MainMenuPanel, btnCharacters, goldView, cashView, medalView, btnFight, txtFight, loadingPanel)
    std::vector<engine::Ref<engine::SkeletonRenderer>> btnCharacters;  // in team order
    engine::Ref<CurrencyView> goldView, cashView, medalView;
    engine::Ref<Utilities::Components::JustButton> btnFight;
    engine::Ref<engine::Text> txtFight;
    engine::Ref<LoadingPanel> loadingPanel;

    void OnStart() override;

private:
    void ShowTeam();
    void BtnFight_Pressed();
};
