#pragma once
#include "engine/draw/Drawable.h"

namespace engine {

// Fades, locks or opens all widgets below it together.
class CanvasGroup : public DrawScope {
public:
    FIELDS(CanvasGroup, opacity, interactable, blocksTouches)
    float opacity = 1;
    bool interactable = true;   // if not, its widgets take touches and do nothing with them
    bool blocksTouches = true;  // if not, touches go to what lies behind

    void BeginDraw(Painter& painter) override;
    void EndDraw(Painter& painter) override;
};

}  // namespace engine
