#pragma once
#include "framework/ui/controls/JustButton.h"
#include "menus/common/GameBasePanel.h"

// Offers a hero who was met in a battle.
class RescueHeroPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(RescueHeroPanel, GameBasePanel, btnRescue)
    engine::Ref<Utilities::Components::JustButton> btnRescue;
    bool initialized = false;

    using GameBasePanel::Init;
    void Init(int /*heroId*/) { initialized = true; }
};
