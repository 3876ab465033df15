#include "menus/rivals/UIPVP.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/scene/ComponentExtension.h"
#include "menus/common/Widgets.h"
#include "menus/home/MainPanel.h"
#include "menus/rivals/PlayerCard.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"
#include "model/settings/GameConfigGroup.h"
#include "services/cloud/CloudInfo.h"
#include "services/rivals/ExchangeSort.h"

using CoreGameBase::UI::MainPanel;
using Utilities::Common::ComponentExtension;

REGISTER_COMPONENT(UIPVP)

static const CharacterData& HeroWithId(int id) {
    return *GameData::Instance()->UnitsGroup()->GetCharacterData(id);
}

template <class View, class Info>
static View& TakeView(std::vector<engine::Ref<View>>& pool, engine::Object* parent, const Info& info) {
    View& view = *ComponentExtension::Obtain(pool, parent);
    view.GetObject()->SetAsLastSibling();
    view.GetObject()->SetLocalScale({1, 1});
    view.GetObject()->SetActive(true);
    view.SetInfo(info);
    return view;
}

void UIPVP::SetInfo() {
    RefreshHeroSlotView();
    PlayerCard::ShowName(*m_TextAName, PlayerCard::MyName());
    LoadFormationData();
    LoadOpponentFormationData();
    ShowMarksAndPower();
}

void UIPVP::RefreshHeroSlotView() {
    std::vector<UnitData*> heroes = GameData::Instance()->UnitsGroup()->GetUnitsUnlocked();
    ExchangeSort(heroes, [](const UnitData* a, const UnitData* b) { return a->Rank() < b->Rank(); });
    ComponentExtension::Free(m_HeroSlots);
    for (const UnitData* hero : heroes)
        TakeView(m_HeroSlots, mRectUIHeroSlotViewContainer, HeroWithId(hero->Id()));
}

void UIPVP::LoadFormationData() {
    const std::vector<int>& saved = GameData::Instance()->GameConfigGroup()->PVPSlotChoosing();
    ComponentExtension::Free(m_AHeroes);
    for (const auto& slot : m_ASlots) slot->m_ChoosingHero = UISlot::kNobody;
    // Somebody who could not be seen on a place could never be taken off it.
    for (const UnitData* hero : GameData::Instance()->UnitsGroup()->GetUnitsUnlocked())
        if (size_t index = size_t(std::ranges::find(saved, hero->Id()) - saved.begin());
            index < std::min(saved.size(), m_ASlots.size()))
            Place(HeroWithId(hero->Id()), *m_ASlots[index]);
}

void UIPVP::LoadOpponentFormationData() {
    ComponentExtension::Free(m_BHeroes);
    CloudInfo::Opponent rival = CloudInfo::Instance()->m_BattleWithId;
    if (!rival) return;
    rival->FillFormation();
    PlayerCard::ShowName(*m_TextBName, rival->m_UserName);
    m_TextBPower->text = std::to_string(rival->Power());
    for (size_t index = 0; index < m_BSlots.size(); ++index) {
        auto hero = std::ranges::find(rival->m_CharacterInfos, rival->m_PVPSlotChoosing.at(index),
                                      &CharacterInfoCloud::m_Id);
        if (hero != rival->m_CharacterInfos.end())
            TakeView(m_BHeroes, m_BSlots[index], *hero).GetObject()->SetLocalPosition(defaultHeroPos);
    }
}

void UIPVP::Place(const CharacterData& hero, UISlot& slot) {
    slot.m_ChoosingHero = hero.Id();
    TakeView(m_AHeroes, slot.GetObject(), hero).GetObject()->SetLocalPosition(defaultHeroPos);
}

UISlot* UIPVP::PlacedOnSlot(int heroId) const {
    for (const auto& slot : m_ASlots)
        if (slot->m_ChoosingHero == heroId) return slot;
    return nullptr;
}

UIHeroView* UIPVP::GetAHeroes(int heroId) const {
    for (const auto& view : m_AHeroes)
        if (view->GetObject()->ActiveSelf() && view->HeroId() == heroId) return view;
    return nullptr;
}

void UIPVP::OnSelectedHeroSlot(int heroId) {
    if (OnDeselectHero(heroId)) return;
    UISlot* free = PlacedOnSlot(UISlot::kNobody);
    if (!free) return;
    Place(HeroWithId(heroId), *free);
    SaveFormationData();
}

bool UIPVP::OnDeselectHero(int heroId) {
    UISlot* slot = PlacedOnSlot(heroId);
    if (!slot) return false;
    slot->m_ChoosingHero = UISlot::kNobody;
    Widgets::SetShown(GetAHeroes(heroId), false);
    SaveFormationData();
    return true;
}

void UIPVP::OnHeroDragEnd(int heroId) {
    UIHeroView* view = GetAHeroes(heroId);
    UISlot* from = PlacedOnSlot(heroId);
    if (!view || !from) return;
    const engine::Vec2 place = view->GetObject()->Position();
    auto to = std::ranges::find_if(
        m_ASlots, [&](const auto& slot) { return slot->m_SelectArea->WorldBounds().Contains(place); });
    if (to != m_ASlots.end()) {
        if (UIHeroView* occupant = GetAHeroes((*to)->m_ChoosingHero))
            occupant->GlideTo(from->GetObject(), defaultHeroPos);
        std::swap(from->m_ChoosingHero, (*to)->m_ChoosingHero);
        view->GlideTo((*to)->GetObject(), defaultHeroPos);
        SaveFormationData();
    } else if (m_ChooseHeroLayout->WorldBounds().Contains(place)) {
        OnDeselectHero(heroId);
    } else {
        view->GlideTo(from->GetObject(), defaultHeroPos);
    }
}

void UIPVP::SaveFormationData() {
    for (size_t index = 0; index < m_ASlots.size(); ++index)
        GameData::Instance()->GameConfigGroup()->AddPVPSlotChoosing(int(index),
                                                                    m_ASlots[index]->m_ChoosingHero);
    GameData::Instance()->SaveGame();
    ShowMarksAndPower();
}

void UIPVP::ShowMarksAndPower() {
    for (const auto& card : m_HeroSlots) card->m_Selected->SetActive(PlacedOnSlot(card->HeroId()) != nullptr);
    m_TextAPower->text = std::to_string(CloudInfo::MyPower());
}

void UIPVP::OnBattle() {
    if (MainPanel::instance()->TopPanel() != this) return;
    if (PlacedOnSlot(UISlot::kNobody))
        return Widgets::Refuse(m_ButtonBattle,
                               R"(<color="white">Need </color><color="red">5 Heroes</color>)");
    GameBasePanel::Back();
    MainPanel::instance()->OnPlayPVP();
}

void UIPVP::Back() {
    if (MainPanel::instance()->TopPanel() != this) return;
    GameBasePanel::Back();
    MainPanel::instance()->ShowPVPLobby();
}
