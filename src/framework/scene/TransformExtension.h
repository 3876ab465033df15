#pragma once
#include "engine/scene/RectTransform.h"

namespace Utilities::Common {

// Corners and centre of a widget in the space of its anchored position.
class TransformExtension {
public:
    static void Reset(engine::Object* object) {
        object->SetLocalPosition({});
        object->SetLocalScale({1, 1});
        object->SetLocalAngle(0);
    }
    static void SetX(engine::RectTransform* rect, float x) { rect->anchoredPosition.x = x; }

    static engine::Vec2 TopLeft(const engine::RectTransform* rect) { return Corner(rect, {0, 1}); }
    static engine::Vec2 TopRight(const engine::RectTransform* rect) { return Corner(rect, {1, 1}); }
    static engine::Vec2 BotLeft(const engine::RectTransform* rect) { return Corner(rect, {0, 0}); }
    static engine::Vec2 Center(const engine::RectTransform* rect) { return Corner(rect, {0.5f, 0.5f}); }
    static engine::Rect Bounds(const engine::RectTransform* rect) {
        return engine::Rect::Around(Center(rect), rect->Size());
    }
    // Where the content of a list must stand to show the item at the list's reference point.
    static engine::Vec2 CovertAnchoredPosFromChildToParent(const engine::RectTransform* item,
                                                           const engine::RectTransform* content) {
        return content->Size() * (content->pivot - item->anchorMax) - item->anchoredPosition;
    }

private:
    static engine::Vec2 Corner(const engine::RectTransform* rect, engine::Vec2 share) {
        return rect->anchoredPosition + (share - rect->pivot) * rect->Size();
    }
};

}  // namespace Utilities::Common
