#pragma once
#include <vector>

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "menus/common/GameBasePanel.h"

// One thing that the wheel's hero sector can give, and its odds in percent.
class ItemRateView : public engine::Component {
public:
    FIELDS(ItemRateView, imgIcon, txtRate, txtRateBonus, txtAmount)
    engine::Ref<engine::Image> imgIcon;
    engine::Ref<engine::Text> txtRate, txtRateBonus, txtAmount;

    void SetInfo(engine::SpriteRef icon, float rate, float bonusRate, int amount);
};

// The odds of the wheel's hero sector: the heroes still to win, and gems in place of the others.
class NoteSpinPopup : public GameBasePanel {
public:
    FIELDS_WITH_BASE(NoteSpinPopup, GameBasePanel, btnBack2, txtExplanation, contentView, m_ListViews)
    engine::Ref<engine::Button> btnBack2;
    engine::Ref<engine::Text> txtExplanation;
    engine::Ref<engine::Object> contentView;
    std::vector<engine::Ref<ItemRateView>> m_ListViews;

    void SetInfo();
    void AddItemView(engine::SpriteRef icon, float rate, float bonusRate, int amount);
    void OnStart() override;
};
