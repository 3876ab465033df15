#pragma once
#include "engine/ui/graphics/Graphic.h"

// Dusk over the whole screen, but for a soft pool of light round its own rectangle. The light reaches beyond
// the rectangle, the further the higher that is, since a figure's sword and bubble do so too.
class Spotlight : public engine::Graphic {
public:
    FIELDS_WITH_BASE(Spotlight, Graphic, reach, softness)
    float reach = 0.24f;   // of the full light, as a share of the rectangle's height
    float softness = 120;  // pixels over which the light fades

    void Draw(engine::Painter& painter) override;
};
