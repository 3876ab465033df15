/*
 * Moves a panel sideways or changes its opacity through tweens. Each effect sets its starting
 * value at once, then leaves the rest to a tween owned by the object that it changes.
 */
#include "framework/ui/panels/TransitionFX.h"

#include "engine/time/Tween.h"

using engine::RectTransform;
using engine::Tween;

namespace Utilities::Components {

// Half the root's width plus the part of the panel right of its pivot. A panel 400 wide with its
// pivot at 0.5, in a root 1000 wide, gives 700: its near edge then lies at 500, just on the root's
// edge.
float TransitionFX::Outside() const {
    const RectTransform *own = panel->GetObject()->Rect(), *root = panel->GetRootPanel()->GetObject()->Rect();
    return own->Size().x * (1 - own->pivot.x) + root->Size().x / 2;
}

void TransitionFX::Slide(float from, float to, float seconds) {
    RectTransform* rect = panel->GetObject()->Rect();
    rect->anchoredPosition.x = from;
    Tween::Start({.from = from,
                  .to = to,
                  .seconds = seconds,
                  .update = [rect](float x) { rect->anchoredPosition.x = x; },
                  .owner = rect});
}

void TransitionFX::TransitLeftToMid(float pTime) { Slide(-Outside(), mDefaultAnchoredPosition.x, pTime); }
void TransitionFX::TransitMidToRight(float pTime) { Slide(mDefaultAnchoredPosition.x, Outside(), pTime); }

void TransitionFX::Fade(float pFrom, float pTo, float pTime) {
    engine::CanvasGroup* group = panel->CanvasGroup();
    group->opacity = pFrom;
    Tween::Start({.from = pFrom,
                  .to = pTo,
                  .seconds = pTime,
                  .update = [group](float opacity) { group->opacity = opacity; },
                  .owner = group});
}

}  // namespace Utilities::Components
