#include "engine/ui/layout/Layout.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/RegisterComponent.h"

namespace engine {
namespace {
std::vector<Layout*> sRunning;
}

void Layout::OnEnable() { sRunning.push_back(this); }
void Layout::OnDisable() { std::erase(sRunning, this); }

void Layout::ArrangeBelow(const Object* top) {
    // The list keeps its room from frame to frame; a call from within a layout begins a list of its own.
    using Deep = std::pair<int, Layout*>;
    static std::vector<Deep> spare;
    std::vector<Deep> inner = std::move(spare);
    inner.clear();
    for (Layout* layout : sRunning) {
        int depth = 0;
        bool isBelow = !top;
        for (const Object* above = layout->GetObject(); above; above = above->Parent()) {
            isBelow |= above == top;
            ++depth;
        }
        if (isBelow) inner.emplace(std::ranges::upper_bound(inner, -depth, {}, &Deep::first), -depth, layout);
    }
    for (auto [depth, layout] : inner) {
        try {
            layout->Arrange();
        } catch (const std::exception& error) {
            Log::Exception("The layout of " + layout->GetObject()->Name() + " failed: " + error.what());
        }
    }
    spare = std::move(inner);
}

const std::vector<RectTransform*>& Layout::Children() {
    mChildren.clear();
    for (const auto& child : GetObject()->Children()) {
        if (!child->ActiveSelf() || !child->Rect()) continue;
        if (auto* element = child->GetComponent<LayoutElement>()) {
            if (element->ignored) continue;
            Vec2 size = child->Rect()->Size();
            if (element->preferred.x >= 0) size.x = element->preferred.x;
            if (element->preferred.y >= 0) size.y = element->preferred.y;
            child->Rect()->SetSize(size);
        }
        mChildren.push_back(child->Rect());
    }
    return mChildren;
}

// The scale does not count, so that a pressed button or one that pops up moves none of its neighbours.
void Layout::Put(RectTransform& child, Vec2 corner) const {
    Object* object = child.GetObject();
    Vec2 place = GetObject()->Rect()->Bounds().min + corner + child.pivot * child.Size();
    object->SetLocalPosition({place, object->LocalPosition().z});
}

REGISTER_COMPONENT(LayoutElement)

}  // namespace engine
