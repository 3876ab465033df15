#pragma once
#include "engine/scene/Object.h"

namespace engine {

// The layout rectangle of a widget, in relation to its parent's: anchors are shares of the parent's
// rectangle, the pivot is a share of its own. Places follow from these at every reading, so nothing has to be
// laid out anew when a parent changes.
class RectTransform : public Component {
public:
    FIELDS(RectTransform, anchorMin, anchorMax, pivot, anchoredPosition, sizeDelta)

    Vec2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f};
    Vec2 pivot{0.5f, 0.5f};    // setting it moves the picture, since the pivot stays in its place
    Vec2 anchoredPosition;     // of the pivot, from the anchors
    Vec2 sizeDelta{100, 100};  // beyond the anchored share of the parent; the size itself when anchors meet

    Vec2 Size() const;
    void SetSize(Vec2 size);
    Rect Bounds() const;  // in its own plane, whose origin is the pivot
    Rect WorldBounds() const;
    Vec2 ParentSize() const;
    Vec2 AnchorReference() const;  // where anchoredPosition counts from, in the parent's plane
};

}  // namespace engine
