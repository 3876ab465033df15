#include "menus/common/Widgets.h"

#include "engine/data/Resources.h"
#include "engine/skeleton/SkeletonGraphic.h"
#include "framework/ui/effects/SimpleLeanFX.h"
#include "menus/home/MainPanel.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/design/TypeManager.h"
#include "model/design/unit/ManagerInfoUnit.h"
#include "model/heroes/CharacterData.h"
#include "model/settings/GameConfigGroup.h"
#include "model/wallet/CurrenciesGroup.h"

namespace Widgets {

void Pop(engine::Object* widget, float seconds) {
    if (auto* effects = Utilities::Components::SimpleLeanFX::instance()) effects->Bubble(widget, seconds);
}

void SetWidth(engine::Image* fill, float width) {
    fill->GetRect()->SetSize({width, fill->GetRect()->Size().y});
}

void ShowUpgradePrice(engine::Text& label, int gold) {
    ShowPrice(label, IDs::CURRENCY_GOLD, gold);
    label.text = gold < 1 ? "Free" : "UPGRADE " + label.text;
}

void ShowPrice(engine::Text& label, int currency, int price) {
    label.text = std::to_string(price);
    label.color =
        GameData::Instance()->CurrenciesGroup()->CanPay(currency, price) ? engine::Color{} : kWarningColor;
}

void ShowCallPrice(engine::Text& amount, engine::Image& icon, const CharacterData& hero) {
    amount.text = std::to_string(hero.GetDeloyCost());
    icon.sprite =
        engine::Sprite::Load(hero.baseData().rageRequired > 0 ? "screens/icon-rage" : "screens/icon-food");
}

void ShowVideoPrice(engine::Object* icon, engine::Object* freeLabel) {
    bool isFree = GameData::Instance()->GameConfigGroup()->FreeVideoAds();
    SetShown(icon, !isFree);
    SetShown(freeLabel, isFree);
}

void Refuse(const engine::Component* button, std::string why, engine::Vec2 size) {
    if (auto* main = CoreGameBase::UI::MainPanel::instance())
        main->ShowWarningTooltip(button->GetObject()->Rect(), {std::move(why), size});
}

std::string_view FirstAnimation(engine::SkeletonGraphic& model, Animations names) {
    for (std::string_view name : names)
        if (model.Player().HasAnimation(name)) return name;
    return {};
}

void ShowHero(engine::SkeletonGraphic& model, const CharacterData& hero, Animations names,
              const std::string& skin) {
    model.skeleton = hero.GetSkeletonData();
    SetShown(&model, bool(model.skeleton));
    if (!model.skeleton) return;
    model.skin = skin.empty() ? hero.GetSkillName() : skin;
    model.Initialize();
    if (std::string_view name = FirstAnimation(model, names); !name.empty())
        model.Player().Set(0, name, true);
}

bool HasTouchSkill(const CharacterData& hero) {
    const auto* design = engine::Resources::Load<SetInfoUnitScriptable>(
        ManagerInfoUnit::strSrc + std::to_string(hero.baseData().oldId));
    return design && std::ranges::count(design->infoUnit.arrInfoSkillUnit,
                                        TypeManager::SKILL_TYPE_TOUCH_SKILL, &InfoSkillUnit::typeSkill) > 0;
}

const char* MoodEmoji(int mood) {
    switch (mood) {
        case TypeManager::TYPE_MOOD_UI_UNIT_LOW_LV:
            return "<sprite=15>";
        case TypeManager::TYPE_MOOD_UI_UNIT_VERRY_LOW_LV:
            return "<sprite=10>";
        case TypeManager::TYPE_MOOD_UI_UNIT_HIGHT_LV:
            return "<sprite=0>";
        case TypeManager::TYPE_MOOD_UI_UNIT_VERRY_HIGHT_LV:
            return "<sprite=5>";
        default:
            return "<sprite=14>";
    }
}

}  // namespace Widgets
