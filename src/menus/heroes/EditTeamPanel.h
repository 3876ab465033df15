#pragma once
#include <vector>

#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "menus/common/GameBasePanel.h"
#include "model/heroes/CharacterData.h"

// A hero in the list: locked, free, or with the mark of the team.
class EditTeamHeroSlotView : public engine::Component {
public:
    FIELDS(EditTeamHeroSlotView, imgHero, txtName, imgCheck, imgNoti, imgLock, togViewDetail, imgFrame,
           frames)
    engine::Ref<engine::Image> imgHero, imgFrame;
    engine::Ref<engine::Text> txtName;
    engine::Ref<engine::Object> imgCheck, imgNoti;
    engine::Ref<engine::Button> imgLock;  // lies over the cell, and says why it can't be chosen
    engine::Ref<engine::Toggle> togViewDetail;
    std::vector<engine::SpriteRef> frames;  // by rarity

    void Init(CharacterData* hero, engine::Delegate<void(CharacterData*)> onChosen);
    CharacterData* Hero() const { return characterData; }
    void OnCreate() override;

private:
    void OnTogViewDetail_Pressed(bool on);

    engine::Ref<CharacterData> characterData;
    engine::Delegate<void(CharacterData*)> showInfoHero;
};

// All heroes, the team first. Whoever is chosen shows a blow; one from outside can join, and the home screen
// then asks in whose place.
class EditTeamPanel : public GameBasePanel {
public:
    FIELDS_WITH_BASE(EditTeamPanel, GameBasePanel, txtName, imgRank, txtRank, txtFood, imgFood, model,
                     heroSlotViewsPool, heroSlotViewsGrid, btnJoin, scroll)
    engine::Ref<engine::Text> txtName, txtRank, txtFood;
    engine::Ref<engine::Image> imgRank, imgFood;  // food or rage
    engine::Ref<engine::SkeletonGraphic> model;
    std::vector<engine::Ref<EditTeamHeroSlotView>> heroSlotViewsPool;
    engine::Ref<engine::Object> heroSlotViewsGrid;
    engine::Ref<engine::Button> btnJoin;
    engine::Ref<engine::ScrollView> scroll;

    void ShowPopup() { Refresh(); }
    void Refresh();
    void FillCells();  // and chooses none of them
    void ShowInfoHero(CharacterData* hero);
    void OnStart() override { btnJoin->click.Add({this, &EditTeamPanel::OnBtnJoin_Pressed}); }

private:
    void ScrollTo(int index, int count);
    void OnBtnJoin_Pressed();

    engine::Ref<CharacterData> heroChoice;  // stays from one opening to the next
};
