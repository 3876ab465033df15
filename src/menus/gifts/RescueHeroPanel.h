#pragma once
#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/ui/graphics/Text.h"
#include "framework/ui/controls/JustButton.h"
#include "menus/common/GameBasePanel.h"
#include "model/heroes/CharacterData.h"

// Offers a hero who was met in a battle. The first one is free and can't be declined; later ones cost a
// video. The offer is gone once the panel is left.
class RescueHeroPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(RescueHeroPanel, GameBasePanel, model, txtName, txtRarity, txtDescription, objPerk,
                     imgPerk, btnRescue, imgAds, objTextFree)
    engine::Ref<engine::SkeletonGraphic> model;
    engine::Ref<engine::Text> txtName, txtRarity, txtDescription;
    engine::Ref<engine::Object> objPerk;  // for a hero whose skill a tap sets off
    engine::Ref<engine::Image> imgPerk;
    engine::Ref<Utilities::Components::JustButton> btnRescue;
    engine::Ref<engine::Object> imgAds, objTextFree;
    bool initialized = false;

    using GameBasePanel::Init;
    void Init(int heroId);
    void Back() override;  // an advert may follow a hero who was declined

    void OnStart() override { btnRescue->click.Add({this, &RescueHeroPanel::OnBtnRescue_Pressed}); }
    void Update() override;

private:
    void OnBtnRescue_Pressed();
    void ClaimHero();

    engine::Ref<CharacterData> hero;
    bool m_Opened = false;  // the hero is taken
};
