#pragma once
#include "engine/ui/layout/Layout.h"

namespace engine {

// Children in cells of one size, line by line from the upper left.
class LayoutGrid : public Layout {
public:
    FIELDS(LayoutGrid, cellSize, spacing, padding, columns, align, fitsContent)
    Vec2 cellSize{100, 100}, spacing;
    Padding padding;
    int columns = 0;           // 0: as many as fit
    Vec2 align{0, 1};          // where the cells stand when there is room left: shares from the lower left
    bool fitsContent = false;  // becomes as high as they need

    void Arrange() override;
};

}  // namespace engine
