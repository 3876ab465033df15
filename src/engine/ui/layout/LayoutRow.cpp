/*
 * Lines its children up along one axis and aligns them across the other. The total length comes
 * first, as it decides both the fitted size and where the first child stands.
 */
#include "engine/ui/layout/LayoutRow.h"

#include "engine/scene/RegisterComponent.h"

namespace engine {

void LayoutRow::Arrange() {
    RectTransform* own = GetObject()->Rect();
    if (!own) return;
    const std::vector<RectTransform*>& children = Children();

    float length = children.empty() ? 0 : spacing * float(children.size() - 1);
    for (RectTransform* child : children) length += vertical ? child->Size().y : child->Size().x;
    Vec2 edges{padding.left + padding.right, padding.top + padding.bottom};
    if (fitsContent)
        own->SetSize(vertical ? Vec2{own->Size().x, length + edges.y}
                              : Vec2{length + edges.x, own->Size().y});

    // Read after the resize: a fitted row then has no room left along its axis, and align works
    // only across it.
    Vec2 room = own->Size() - edges;
    // The upper left corner of the next child.
    Vec2 pen{padding.left + (vertical ? 0 : (room.x - length) * align.x),
             padding.bottom + (vertical ? length + (room.y - length) * align.y : 0)};
    for (RectTransform* child : children) {
        Vec2 size = child->Size();
        if (vertical) {
            // Going down, the pen is at the child's top and Put wants its lower corner, so the
            // height comes off first. With a length of 110, children of 50 and a spacing of 10
            // stand at 60 and 0 above the start.
            pen.y -= size.y;
            Put(*child, {pen.x + (room.x - size.x) * align.x, pen.y});
            pen.y -= spacing;
        } else {
            Put(*child, {pen.x, pen.y + (room.y - size.y) * align.y});
            pen.x += size.x + spacing;
        }
    }
}

REGISTER_COMPONENT(LayoutRow)

}  // namespace engine
