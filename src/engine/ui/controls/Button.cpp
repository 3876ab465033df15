#include "engine/ui/controls/Button.h"

#include "engine/scene/RegisterComponent.h"
#include "engine/ui/touch/TouchRouter.h"

namespace engine {

void Button::OnCreate() {
    if (!target) target = GetComponent<Graphic>();
}

void Button::OnPress(const WidgetTouch&) { down(); }
void Button::OnRelease(const WidgetTouch&) { up(); }
void Button::OnClick(const WidgetTouch&) {
    bool answers = !quiet && click.HasListeners();  // they may leave at the click
    click();
    if (answers) TouchRouter::Answered()();
}
void Button::OnSelect() { select(); }

REGISTER_COMPONENT(Button)

}  // namespace engine
