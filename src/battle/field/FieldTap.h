#pragma once
#include "engine/base/Delegate.h"
#include "engine/scene/Object.h"

// Makes something on the battlefield answer a finger that comes down on it, beside the widgets.
class FieldTap : public engine::Component {
public:
    FIELDS(FieldTap, offset, size)
    engine::Vec2 offset, size{1, 1};  // of the box round its object, in units
    engine::Event<> tapped;
    engine::Event<> released;  // that finger is lifted again, here or elsewhere

    // Whether a finger at that place of the world would tap it now.
    bool Covers(engine::Vec2 place) const { return IsRunning() && LiesAt(place); }
    bool LiesAt(engine::Vec2 place) const;
    // Late, so that the battle can see beforehand that a finger is meant for this and not for a hero.
    void LateUpdate() override;
    void OnDisable() override { mFinger = -1; }

private:
    int mFinger = -1;  // that has tapped and is still down
};
