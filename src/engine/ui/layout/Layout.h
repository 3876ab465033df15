#pragma once
#include "engine/scene/RectTransform.h"

namespace engine {

// What decides over places and sizes of widgets. All running ones arrange once a frame after the late
// updates, inner ones first; call ArrangeBelow where the result is needed at once.
class Layout : public Component {
public:
    FIELDS(Layout)
    virtual void Arrange() = 0;

    void OnEnable() override;
    void OnDisable() override;
    // All below the object at once, or all that there are.
    static void ArrangeBelow(const Object* top = nullptr);

protected:
    // The active children that take part, in their preferred size.
    const std::vector<RectTransform*>& Children();
    // Puts the lower left corner of a child there, measured from this rectangle's lower left.
    void Put(RectTransform& child, Vec2 corner) const;

private:
    std::vector<RectTransform*> mChildren;  // kept for its room
};

struct Padding {
    float left = 0, right = 0, top = 0, bottom = 0;
    FIELDS(Padding, left, right, top, bottom)
};

// What a widget asks of the layout above it.
class LayoutElement : public Component {
public:
    FIELDS(LayoutElement, preferred, ignored)
    Vec2 preferred{-1, -1};  // its size; negative keeps what it has
    bool ignored = false;    // keeps its own place
};

}  // namespace engine
