#pragma once
#include "engine/skeleton/SkeletonGraphic.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "model/heroes/CharacterInfoCloud.h"

class CharacterData;
class UIPVP;

// The parts of the formation screen. They tell UIPVP what the player does.

// One of the player's five places.
class UISlot : public engine::Component {
public:
    static constexpr int kNobody = -1;

    FIELDS(UISlot, m_SelectArea)
    engine::Ref<engine::RectTransform> m_SelectArea;  // where a hero is dropped on it
    int m_ChoosingHero = kNobody;
};

// A hero's card in the roster.
class UIHeroSlotView : public engine::Component {
public:
    FIELDS(UIHeroSlotView, m_Avatar, m_TextRank, m_CurrentRank, m_Selected)
    engine::Ref<engine::Image> m_Avatar, m_CurrentRank;
    engine::Ref<engine::Text> m_TextRank;
    engine::Ref<engine::Object> m_Selected;  // while the hero stands in the formation

    void SetInfo(const CharacterData& hero);
    int HeroId() const { return mHeroId; }
    void OnCreate() override;

private:
    int mHeroId = UISlot::kNobody;
};

// A hero of the player's on a place. A tap takes it off, and it can be dragged.
class UIHeroView : public engine::Component, public engine::DragListener {
public:
    FIELDS(UIHeroView, m_SelectArea, offset, m_CharacterAnim)
    engine::Ref<engine::Button> m_SelectArea;
    engine::Vec2 offset{0, 0.5f};  // from the finger that drags it, which would hide it
    engine::Ref<engine::SkeletonGraphic> m_CharacterAnim;

    void SetInfo(const CharacterData& hero);
    int HeroId() const { return mHeroId; }
    void GlideTo(engine::Object* slot, engine::Vec2 place);

    void OnCreate() override;
    void OnDisable() override { LetGo(); }
    void OnBeginDrag(const engine::WidgetTouch& touch) override;
    void OnDrag(const engine::WidgetTouch& touch) override;
    void OnEndDrag(const engine::WidgetTouch& touch) override;

private:
    UIPVP& Screen() const;
    void LetGo();

    int mHeroId = UISlot::kNobody;
    int mGlide = 0;
    bool mDragged = false;
};

// A hero of the rival's.
class UIHeroViewB : public engine::Component {
public:
    FIELDS(UIHeroViewB, m_CharacterAnim)
    engine::Ref<engine::SkeletonGraphic> m_CharacterAnim;

    void SetInfo(const CharacterInfoCloud& info);
};
