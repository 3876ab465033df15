#include "menus/heroes/EditTeamPanel.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/layout/Layout.h"
#include "framework/scene/ComponentExtension.h"
#include "menus/common/Widgets.h"
#include "menus/home/MainMenuPanel.h"
#include "menus/home/MainPanel.h"
#include "model/Constants.h"
#include "model/GameData.h"
#include "model/IDs.h"
#include "model/heroes/UnitsGroup.h"

using CoreGameBase::UI::MainPanel;
using Utilities::Common::ComponentExtension;
using Widgets::SetShown;

REGISTER_COMPONENT(EditTeamHeroSlotView)
REGISTER_COMPONENT(EditTeamPanel)

void EditTeamHeroSlotView::OnCreate() {
    togViewDetail->changed.Add({this, &EditTeamHeroSlotView::OnTogViewDetail_Pressed});
    auto sayWhy = [this] {
        MainPanel::instance()->ShowLockReasonMessage(GetObject()->Rect(), {LockReasonType::NotUnlocked});
    };
    imgLock->click.Add({this, sayWhy});
}

void EditTeamHeroSlotView::Init(CharacterData* hero, engine::Delegate<void(CharacterData*)> onChosen) {
    characterData = hero;
    showInfoHero = std::move(onChosen);
    imgHero->sprite = hero->GetIcon();
    txtName->text = hero->GetName();
    imgFrame->sprite = frames.at(size_t(hero->baseData().rarity - IDs::HERO_RARITY_COMMON));
    SetShown(imgHero, hero->Unlocked());
    SetShown(imgCheck, hero->Unlocked() && hero->IsEquipped());
    SetShown(imgLock, !hero->Unlocked());
    SetShown(imgNoti, hero->Buzzed());
    togViewDetail->SetEnabled(false);  // out of its group, which lets nobody else switch the last one off
    togViewDetail->SetOnSilently(false);
    togViewDetail->SetEnabled(hero->Unlocked());
}

void EditTeamHeroSlotView::OnTogViewDetail_Pressed(bool on) {
    if (!on || !showInfoHero) return;
    characterData->Buzz(false);
    SetShown(imgNoti, false);
    showInfoHero(characterData);
    MainPanel::instance()->MainMenuPanel()->CheckEditTeamBuzz();
}

// ---- the panel

// The team in its own order, then those who could join it, then those still to be won.
static std::vector<UnitData*> HeroesInShownOrder() {
    const UnitsGroup& units = *GameData::Instance()->UnitsGroup();
    std::vector<UnitData*> heroes = units.GetUnits(true, false);
    for (auto place = heroes.begin(); place != heroes.end(); ++place)
        if (auto unlocked = std::find_if(place, heroes.end(), std::mem_fn(&UnitData::Unlocked));
            unlocked != heroes.end())
            std::iter_swap(place, unlocked);
    const std::vector<int>& team = units.CharactersEquipped();
    std::ranges::stable_sort(heroes, {}, [&](UnitData* hero) { return std::ranges::find(team, hero->Id()); });
    return heroes;
}

void EditTeamPanel::FillCells() {
    ComponentExtension::Free(heroSlotViewsPool);
    for (UnitData* hero : HeroesInShownOrder()) {
        EditTeamHeroSlotView* cell = ComponentExtension::Obtain(heroSlotViewsPool, heroSlotViewsGrid.Get());
        cell->Init(static_cast<CharacterData*>(hero), {this, &EditTeamPanel::ShowInfoHero});
        SetShown(cell, true);
    }
}

void EditTeamPanel::Refresh() {
    if (!heroChoice)
        heroChoice = GameData::Instance()->UnitsGroup()->GetCharacterData(Constants::DEFAULT_CHARACTER_ID);
    FillCells();
    size_t chosen = 0;
    for (size_t i = 0; i < heroSlotViewsPool.size(); ++i)
        if (heroChoice == heroSlotViewsPool[i]->Hero()) chosen = i;
    heroSlotViewsPool[chosen]->togViewDetail->SetOn(true);
    ScrollTo(int(chosen), int(heroSlotViewsPool.size()));
}

void EditTeamPanel::ScrollTo(int index, int count) {
    constexpr int kPerRow = 4;
    engine::Layout::ArrangeBelow(GetObject());
    scroll->StopMotion();
    scroll->SetVerticalPlace(1 - float(index / kPerRow) / float(std::max(count / kPerRow, 1)));
}

void EditTeamPanel::ShowInfoHero(CharacterData* hero) {
    heroChoice = hero;
    SetShown(btnJoin, !hero->IsEquipped());
    txtName->text = hero->GetName();
    imgRank->sprite = hero->GetRankIcon();
    txtRank->text = std::to_string(hero->Rank());
    Widgets::ShowCallPrice(*txtFood, *imgFood, *hero);
    if (hero->baseData().mainAttackType == IDs::MELEE)
        Widgets::ShowHero(*model, *hero, {"attackMelee", "attackMelee1", "attackMelee2", "attackRange1"});
    else
        Widgets::ShowHero(*model, *hero,
                          {"attackRange", "attackRange1", "attackRange2", "attackGun", "attackMelee1"});
}

void EditTeamPanel::OnBtnJoin_Pressed() {
    Back();
    MainPanel::instance()->ShowEditTeamInMainMenu(heroChoice);
}
