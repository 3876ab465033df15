/*
 * Notes which opaque widget fills the window: each BeginDraw claims or gives up the one shared
 * place, and Current reads it.
 */
#include "engine/draw/components/Cover.h"

#include "engine/draw/pixels/PainterBackend.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/RegisterComponent.h"

namespace engine {

static Ref<Cover> sCovering;

const Object* Cover::Current() { return sCovering ? sCovering->GetObject() : nullptr; }

void Cover::BeginDraw(Painter& painter) {
    constexpr Vec2 kRounding{0.5f, 0.5f};
    const Object& object = *GetObject();
    Rect shown = BoundsOf(painter.View() * object.Place(), object.Rect() ? object.Rect()->Bounds() : Rect{});
    // The corners are tested half a pixel inwards, so that rounding at the edges does not matter.
    // A cover that is fading does not count.
    if (painter.GetBackend().opacity.back() == 1 && shown.Contains(kRounding) &&
        shown.Contains(painter.WindowSize() - kRounding))
        sCovering = this;
    else
        OnDisable();
}

void Cover::OnDisable() {
    // Gives up only its own claim; another cover's stays.
    if (sCovering.Get() == this) sCovering = nullptr;
}

REGISTER_COMPONENT(Cover)

}  // namespace engine
