#include "menus/common/rewards/UIEffects.h"

#include "engine/base/Random.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/time/Tween.h"
#include "menus/common/Widgets.h"
#include "menus/home/MainMenuPanel.h"
#include "menus/home/MainPanel.h"
#include "model/IDs.h"

using engine::Lerp;
using engine::Vec2;

REGISTER_COMPONENT(UIEffectItem)
REGISTER_COMPONENT(UIEffects)

// How far a part of the flight has come that begins and ends at these shares of the whole.
static float Phase(float share, float begin, float end) {
    return std::clamp((share - begin) / (end - begin), 0.f, 1.f);
}

Vec2 UIEffectItem::Begin(const Flight& flight) {
    mImgIcon->sprite = flight.icon;
    mTxtValue->text = std::to_string(flight.value);
    return flight.to ? Vec2(flight.to->Position()) : flight.from + Vec2{0, 1};
}

void UIEffectItem::Show(Vec2 place, float opacity) {
    GetObject()->SetPosition(place);
    mImgIcon->color.a = mTxtValue->color.a = opacity;
}

engine::Routine UIEffectItem::FlyStraight(Flight flight) {
    using engine::ease::QuadOut;
    Vec2 goal = Begin(flight);
    for (float share = 0; share < 1; share += engine::Time::Delta() / flight.seconds) {
        Show(Lerp(flight.from, goal, QuadOut(Phase(share, 0.5f, 0.9f))), 1 - QuadOut(Phase(share, 0.3f, 1)));
        co_await engine::NextFrame();
    }
    flight.release(this);
}

engine::Routine UIEffectItem::DropAndFly(Flight flight) {
    using engine::ease::ExpoIn;
    Vec2 goal = Begin(flight);
    Vec2 drop{(goal.x - flight.from.x) * 0.1f, engine::LooksRandom::Range(-1.f, -0.55f)};
    for (float share = 0; share < 1; share += engine::Time::Delta() / flight.seconds) {
        float falling = Phase(share, 0, 0.3f);
        Vec2 dropped = flight.from + drop * Vec2{falling * falling, ExpoIn(falling)};
        Show(Lerp(dropped, goal, ExpoIn(Phase(share, 0.35f, 1))), 1 - Phase(share, 0.5f, 1) / 2);
        co_await engine::NextFrame();
    }
    Widgets::Pop(flight.to, 0.25f);
    flight.release(this);
}

// ---- all of them

void UIEffects::Init() {
    MainMenuPanel* home = CoreGameBase::UI::MainPanel::instance()->MainMenuPanel();
    goldTarget = home->goldView->GetObject();
    troopTarget = home->btnEditTeam->GetObject();
    if (!UIEffectItemsPool) UIEffectItemsPool.emplace(mUITooltipEffect.Get(), 6, GetObject());
    UIEffectItemsPool->ReleaseAll();
}

UIEffectItem* UIEffects::Spawn() {
    if (!UIEffectItemsPool) Init();
    GetObject()->SetActive(true);
    return UIEffectItemsPool->Spawn();
}

void UIEffects::SpawnEffect(const engine::RectTransform* from, const Info& info, float seconds) {
    Spawn()->Init(
        {info.icon, info.value, from->WorldBounds().Center(), {}, seconds, {this, &UIEffects::Release}});
}

void UIEffects::SpawnEffectRandomNearByFrom(const engine::RectTransform* from, const RewardInfo& reward,
                                            float seconds) {
    UIEffectItem* item = Spawn();
    engine::Ref<engine::Object> goal;
    if (reward.Type() == IDs::REWARD_TYPE_UNLOCK_CHARACTER) goal = troopTarget;
    if (reward.Type() == IDs::REWARD_TYPE_CURRENCY && reward.Id() == IDs::CURRENCY_GOLD) goal = goldTarget;
    item->InitRandom({reward.GetIcon(),
                      reward.Value(),
                      from->WorldBounds().Center(),
                      goal,
                      seconds,
                      {this, &UIEffects::Release}});
}

void UIEffects::Update() {
    GetObject()->SetAsLastSibling();
    if (!UIEffectItemsPool || UIEffectItemsPool->ActiveList().empty()) GetObject()->SetActive(false);
}
