#pragma once
#include <array>
#include <optional>

#include "battle/field/FieldTap.h"
#include "engine/frames/FrameAnimator.h"
#include "engine/time/Time.h"
#include "units/effects/KeyedTimer.h"

// What a fallen devil leaves on the field. It lies still, blinks and is gone, unless the player taps it in
// time; a bonus token collects itself.
class GoldDrop : public engine::Component {
public:
    enum class Kind { Food, Gold, Bonus };

    FIELDS(GoldDrop, typeItem, animator, tap, txtSl, hand, timeWaitFace, timeFace, goldAdd, bonusAdd, foodAdd)
    Kind typeItem = Kind::Gold;
    engine::Ref<engine::FrameAnimator> animator;
    engine::Ref<FieldTap> tap;
    engine::Ref<engine::Object> txtSl;     // the amount, shown once it is collected
    engine::Ref<engine::Object> hand;      // over the food, until the player has collected some
    float timeWaitFace = 5, timeFace = 5;  // seconds of lying still, then of blinking
    int goldAdd = 15, bonusAdd = 1, foodAdd = 15;

    void UpdateMe(float deltaTime);
    void Collect();         // as a tap does
    void ActiveFace();      // begins to blink
    void ActiveWaitFace();  // lies still anew
    bool CanBeCollected() const { return tap->IsRunning(); }
    void Hide();  // back to its pool
    // Whether a finger there means this drop: a hasty one taps twice, and a late one finds it just gone.
    bool IsMeantAt(engine::Vec2 place) const;

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override { mGoneAt = engine::Time::SinceStart(); }

private:
    bool isFace = false;
    float countTimeFace = 0;
    std::optional<double> mGoneAt;  // when it was put away last
    KeyedTimer eCtAutoPick;
};
constexpr auto EnumNames(GoldDrop::Kind) { return std::array{"food", "gold", "bonus"}; }

// Puts something away when the animator on its object calls "Hide".
class HideSceneObject : public engine::Component {
public:
    FIELDS(HideSceneObject, objNeedHide, goldDrop)
    engine::Ref<engine::Object> objNeedHide;
    engine::Ref<GoldDrop> goldDrop;  // goes back to its pool; need not be there

    void Hide();
    void OnCreate() override;
};
