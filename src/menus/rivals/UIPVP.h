#pragma once
#include <vector>

#include "menus/common/GameBasePanel.h"
#include "menus/rivals/FormationViews.h"

// The formation for a fight against the rival whom the lobby chose: the player's five places face the
// rival's. A tap on a card of the roster puts the hero in or takes it out; a hero who is dragged changes
// places, or leaves over the roster. Every change is saved.
class UIPVP : public GameBasePanel {
public:
    FIELDS_WITH_BASE(UIPVP, GameBasePanel, mRectUIHeroSlotViewContainer, m_HeroSlots, m_AHeroes, m_ASlots,
                     m_BHeroes, m_BSlots, m_TextAName, m_TextBName, m_TextAPower, m_TextBPower,
                     m_ButtonBattle, m_ChooseHeroLayout, defaultHeroPos)
    engine::Ref<engine::Object> mRectUIHeroSlotViewContainer;
    // Pools, which grow from their first element. A is the player's side and B the rival's.
    std::vector<engine::Ref<UIHeroSlotView>> m_HeroSlots;
    std::vector<engine::Ref<UIHeroView>> m_AHeroes;
    std::vector<engine::Ref<UIHeroViewB>> m_BHeroes;
    std::vector<engine::Ref<UISlot>> m_ASlots;
    std::vector<engine::Ref<engine::Object>> m_BSlots;
    engine::Ref<engine::Text> m_TextAName, m_TextBName, m_TextAPower, m_TextBPower;
    engine::Ref<engine::Button> m_ButtonBattle;
    engine::Ref<engine::RectTransform> m_ChooseHeroLayout;  // the roster's area
    engine::Vec2 defaultHeroPos{0, 95};                     // of a hero on its place

    void Init() override { m_ButtonBattle->click.Add({this, &UIPVP::OnBattle}); }
    void SetInfo();
    void Back() override;  // to the lobby

    void OnSelectedHeroSlot(int heroId);
    bool OnDeselectHero(int heroId);  // whether it stood in the formation
    void OnHeroDragEnd(int heroId);

private:
    void RefreshHeroSlotView();
    void LoadFormationData();
    void LoadOpponentFormationData();
    void SaveFormationData();
    void ShowMarksAndPower();
    void Place(const CharacterData& hero, UISlot& slot);
    void OnBattle();
    UISlot* PlacedOnSlot(int heroId) const;  // the first that holds it
    UIHeroView* GetAHeroes(int heroId) const;
};
