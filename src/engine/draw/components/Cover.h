#pragma once
#include "engine/draw/Drawable.h"

namespace engine {

// Says that this widget is opaque all over, as a loading screen is. While it fills the window, nothing that
// lies behind it is drawn, and so the pictures of all that can go.
class Cover : public DrawScope {
public:
    FIELDS(Cover)
    // The widget that filled the window when it was last drawn, if it is still shown.
    static const Object* Current();

    void BeginDraw(Painter& painter) override;
    void EndDraw(Painter&) override {}
    void OnDisable() override;
};

}  // namespace engine
