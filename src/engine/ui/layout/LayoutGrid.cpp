/*
 * Sets its children to one cell size and places them line by line, after working out the columns,
 * the room needed and, if wanted, its own new height.
 */
#include "engine/ui/layout/LayoutGrid.h"

#include "engine/scene/RegisterComponent.h"

namespace engine {

void LayoutGrid::Arrange() {
    RectTransform* own = GetObject()->Rect();
    if (!own) return;
    const std::vector<RectTransform*>& children = Children();
    Vec2 step = cellSize + spacing;
    Vec2 edges{padding.left + padding.right, padding.top + padding.bottom};

    int across = columns;
    // The last cell needs no spacing after it: a width of 320 with cells of 100 and spacing of 10
    // gives 330 / 110 = 3. The small addition keeps a rounding error from losing a column.
    if (across <= 0 && step.x > 0) across = int((own->Size().x - edges.x + spacing.x) / step.x + 0.001f);
    across = std::max(across, 1);
    int count = int(children.size()), lines = (count + across - 1) / across;
    Vec2 needed =
        step * Vec2{float(std::min(across, std::max(count, 1))), float(std::max(lines, 1))} - spacing;
    if (count == 0) needed = {};
    if (fitsContent) own->SetSize({own->Size().x, needed.y + edges.y});

    // Measured after the resize, so a fitted grid has no height left over to align in.
    Vec2 free = own->Size() - edges - needed;
    Vec2 upperLeft = Vec2{padding.left, padding.bottom + needed.y} + free * align;
    for (int i = 0; i < count; ++i) {
        children[size_t(i)]->SetSize(cellSize);
        Vec2 cell{float(i % across), float(i / across)};
        Put(*children[size_t(i)], upperLeft + Vec2{cell.x * step.x, -cell.y * step.y - cellSize.y});
    }
}

REGISTER_COMPONENT(LayoutGrid)

}  // namespace engine
