#pragma once
#include "framework/ui/panels/PanelController.h"

namespace Utilities::Components {

// Slides or fades a panel; for its IE_ShowFX and IE_HideFX. Each call returns at once, while the tween goes
// on for the seconds given.
class TransitionFX {
public:
    // The place is where the panel rests.
    TransitionFX(PanelController* panel, engine::Vec2 defaultPosition)
        : panel(panel), mDefaultAnchoredPosition(defaultPosition) {}

    void TransitLeftToMid(float pTime);  // in from the left edge of the root
    void TransitMidToRight(float pTime);
    void Fade(float pFrom, float pTo, float pTime);

private:
    void Slide(float from, float to, float seconds);
    float Outside() const;  // how far from its resting place the panel is out of sight

    engine::Ref<PanelController> panel;
    engine::Vec2 mDefaultAnchoredPosition;
};

}  // namespace Utilities::Components
