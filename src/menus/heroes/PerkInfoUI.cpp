#include "menus/heroes/PerkInfoUI.h"

#include "engine/scene/RegisterComponent.h"
#include "menus/common/Widgets.h"
#include "menus/home/MainPanel.h"

REGISTER_COMPONENT(PerkInfoUI)

void PerkInfoUI::SetInfo(UnitPerkData* perk, CharacterData* owner) {
    unitPerkData = perk;
    unitData = owner;
    RefreshInfo();
}

void PerkInfoUI::RefreshInfo() {
    imgIconPerk->sprite = unitPerkData->GetIcon();
    imgIconPerk->look = IsReached() ? engine::Look::Normal : engine::Look::Grey;
}

void PerkInfoUI::OnClick_BtnSkill() {
    const UnitPerkDefinition& perk = unitPerkData->baseData();
    if (IsReached())
        CoreGameBase::UI::MainPanel::instance()->ShowMessageTooltip(GetObject()->Rect(),
                                                                    {unitPerkData->GetDescription()});
    else
        Widgets::Refuse(this, "Need Rank " + std::to_string(perk.requiredRank));
}
