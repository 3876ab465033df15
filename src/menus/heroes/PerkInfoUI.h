#pragma once
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "model/heroes/CharacterData.h"
#include "model/heroes/UnitPerkData.h"

// The picture of a perk, grey until its hero has the rank for it. A tap tells what it does, or what it needs.
class PerkInfoUI : public engine::Component {
public:
    FIELDS(PerkInfoUI, btnSkill, imgIconPerk)
    engine::Ref<engine::Button> btnSkill;
    engine::Ref<engine::Image> imgIconPerk;

    void SetInfo(UnitPerkData* perk, CharacterData* owner);
    void RefreshInfo();
    void OnStart() override { btnSkill->click.Add({this, &PerkInfoUI::OnClick_BtnSkill}); }

private:
    bool IsReached() const { return unitData->Rank() >= unitPerkData->baseData().requiredRank; }
    void OnClick_BtnSkill();

    engine::Ref<UnitPerkData> unitPerkData;
    engine::Ref<CharacterData> unitData;
};
