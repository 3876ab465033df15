#pragma once
#include "engine/ui/layout/Layout.h"

namespace engine {

// Children side by side, or one below the other.
class LayoutRow : public Layout {
public:
    FIELDS(LayoutRow, vertical, spacing, padding, align, fitsContent)
    bool vertical = false;
    float spacing = 0;
    Padding padding;
    Vec2 align{0, 1};          // where they stand when there is room left: shares from the lower left
    bool fitsContent = false;  // becomes as long as they need

    void Arrange() override;
};

}  // namespace engine
