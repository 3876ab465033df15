#pragma once
#include "engine/draw/Drawable.h"

namespace engine {

// Shows, and lets fingers reach, only what lies inside its rectangle.
class RectMask : public DrawScope {
public:
    FIELDS(RectMask)
    void BeginDraw(Painter& painter) override;
    void EndDraw(Painter& painter) override;
};

}  // namespace engine
