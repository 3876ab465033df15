#pragma once
#include <optional>

#include "engine/time/Routine.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "framework/scene/CustomPool.h"
#include "model/economy/RewardInfo.h"

// A picture with an amount that flies from one widget to another, or a little upwards without one, and fades.
class UIEffectItem : public engine::Component {
public:
    FIELDS(UIEffectItem, mImgIcon, mTxtValue)
    engine::Ref<engine::Image> mImgIcon;
    engine::Ref<engine::Text> mTxtValue;

    struct Flight {
        engine::SpriteRef icon;
        int value = 0;
        engine::Vec2 from;  // in the world
        engine::Ref<engine::Object> to;
        float seconds = 1;
        engine::Delegate<void(UIEffectItem*)> release;  // at the end
    };
    // Waits for half of the time, and then goes straight.
    void Init(Flight flight) { StartRoutine(FlyStraight(std::move(flight))); }
    // Drops a little first, then speeds to its goal, which pops.
    void InitRandom(Flight flight) { StartRoutine(DropAndFly(std::move(flight))); }

private:
    engine::Routine FlyStraight(Flight flight);
    engine::Routine DropAndFly(Flight flight);
    engine::Vec2 Begin(const Flight& flight);  // gives the goal
    void Show(engine::Vec2 place, float opacity);
};

// Sends gifts flying over the home screen: gold to its counter, heroes to the team's button. Ask MainPanel
// for them. The object rests while nothing flies.
class UIEffects : public engine::Component {
public:
    struct Info {
        engine::SpriteRef icon;
        int value = 0;
    };

    FIELDS(UIEffects, mUITooltipEffect)

    void Init();
    void SpawnEffect(const engine::RectTransform* from, const Info& info, float seconds);
    void SpawnEffectRandomNearByFrom(const engine::RectTransform* from, const RewardInfo& reward,
                                     float seconds);
    void Release(UIEffectItem* item) { UIEffectItemsPool->Release(item); }

    void Update() override;

private:
    UIEffectItem* Spawn();

    engine::Ref<UIEffectItem> mUITooltipEffect;
    engine::Ref<engine::Object> goldTarget, troopTarget;
    std::optional<Utilities::Common::CustomPool<UIEffectItem>> UIEffectItemsPool;
};
