/*
 * Brackets the drawing of what lies below an object: BeginDraw pushes an opacity or a clip on the
 * painter and EndDraw pops it, so the two must be called in pairs.
 */
#include "engine/scene/RectTransform.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/ui/graphics/CanvasGroup.h"
#include "engine/ui/graphics/RectMask.h"

namespace engine {

void CanvasGroup::BeginDraw(Painter& painter) { painter.PushOpacity(opacity); }
void CanvasGroup::EndDraw(Painter& painter) { painter.PopOpacity(); }

void RectMask::BeginDraw(Painter& painter) {
    Object* object = GetObject();
    painter.PushClip(object->Place(), object->Rect() ? object->Rect()->Bounds() : Rect{});
}
void RectMask::EndDraw(Painter& painter) { painter.PopClip(); }

REGISTER_COMPONENT(CanvasGroup)
REGISTER_COMPONENT(RectMask)

}  // namespace engine
