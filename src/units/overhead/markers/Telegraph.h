#pragma once
#include "engine/scene/Object.h"
#include "units/effects/KeyedTimer.h"

// A pooled warning of where a blow will land. It goes by itself after its time, so whoever keeps it must
// forget it then:
//
//     line->actionHide = {this, [this] { line = nullptr; }};
class Telegraph : public engine::Component {
public:
    FIELDS(Telegraph)

    engine::Delegate<void()> actionHide;  // called once, however it goes

    void Hide();

protected:
    void ShowFor(float seconds) { eCd.Start(seconds, {this, &Telegraph::Hide}); }

private:
    KeyedTimer eCd;
};
