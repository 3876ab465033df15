#include "menus/rivals/FormationViews.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/time/Tween.h"
#include "menus/common/Widgets.h"
#include "menus/rivals/UIPVP.h"
#include "model/GameData.h"
#include "model/heroes/UnitsGroup.h"

REGISTER_COMPONENT(UISlot)
REGISTER_COMPONENT(UIHeroSlotView)
REGISTER_COMPONENT(UIHeroView)
REGISTER_COMPONENT(UIHeroViewB)

void UIHeroSlotView::OnCreate() {
    GetComponent<engine::Button>()->click.Add(
        {this, [this] { GetObject()->GetComponentInParent<UIPVP>()->OnSelectedHeroSlot(mHeroId); }});
}

void UIHeroSlotView::SetInfo(const CharacterData& hero) {
    mHeroId = hero.Id();
    GetObject()->SetName("card" + std::to_string(mHeroId));
    m_Avatar->sprite = hero.GetIcon();
    m_CurrentRank->sprite = hero.GetRankIcon();
    m_TextRank->text = std::to_string(hero.Rank());
}

UIPVP& UIHeroView::Screen() const { return *GetObject()->GetComponentInParent<UIPVP>(); }

void UIHeroView::OnCreate() {
    // A drag ends on the hero too, who follows the finger; that is no tap.
    m_SelectArea->click.Add({this, [this] {
                                 if (!mDragged) Screen().OnDeselectHero(mHeroId);
                             }});
}

void UIHeroView::SetInfo(const CharacterData& hero) {
    mHeroId = hero.Id();
    GetObject()->SetName("placed" + std::to_string(mHeroId));
    Widgets::ShowHero(*m_CharacterAnim, hero);
}

void UIHeroView::LetGo() {
    mDragged = false;
    engine::Tween::Cancel(std::exchange(mGlide, 0));
}

void UIHeroView::GlideTo(engine::Object* slot, engine::Vec2 place) {
    LetGo();
    GetObject()->SetParent(slot);
    const engine::Vec2 from = GetObject()->LocalPosition();
    mGlide = engine::Tween::Start(
        {.seconds = 0.18f,
         .unscaled = true,
         .update = [=, this](float way) { GetObject()->SetLocalPosition(from + (place - from) * way); },
         .owner = this});
}

void UIHeroView::OnBeginDrag(const engine::WidgetTouch&) {
    LetGo();
    mDragged = true;
    GetObject()->SetParent(Screen().GetObject());
}

void UIHeroView::OnDrag(const engine::WidgetTouch& touch) {
    if (mDragged) GetObject()->SetPosition(touch.place + offset);
}

void UIHeroView::OnEndDrag(const engine::WidgetTouch&) {
    if (std::exchange(mDragged, false)) Screen().OnHeroDragEnd(mHeroId);
}

void UIHeroViewB::SetInfo(const CharacterInfoCloud& info) {
    const CharacterData* hero = GameData::Instance()->UnitsGroup()->GetCharacterData(info.m_Id);
    Widgets::SetShown(m_CharacterAnim, hero != nullptr);
    if (hero) Widgets::ShowHero(*m_CharacterAnim, *hero, {"idle1"}, CharacterData::SkinOfRank(info.m_Rank));
}
