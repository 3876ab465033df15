/*
 * Shows a share from 0 to 1, either as the fill amount of an image, refreshed late in each frame,
 * or as the horizontal scale of a sprite.
 */
#include "framework/ui/controls/ProgressBars.h"

#include "engine/scene/RegisterComponent.h"

namespace Utilities::Components {

void ProgressBar::LateUpdate() {
    // A Max of 0 or less gives an empty bar instead of a division by zero. 30 of 120 fills 0.25,
    // and 150 of 120 stays at 1.
    if (imgFill) imgFill->amount = Max > 0 ? std::clamp(Value / Max, 0.f, 1.f) : 0;
}

engine::SpriteRenderer* CustomProgressBar::SprValue() {
    // Keeps the first renderer found in the order of the children; later calls reuse it.
    for (const auto& child : object()->Children())
        if (!_sprProgressBarValue)
            _sprProgressBarValue = child->GetComponentInChildren<engine::SpriteRenderer>();
    return _sprProgressBarValue;
}

float CustomProgressBar::fillAmount() { return SprValue()->GetObject()->LocalScale().x; }

void CustomProgressBar::SetFillAmount(float value) {
    engine::Object* object = SprValue()->GetObject();
    object->SetLocalScale({std::clamp(value, 0.f, 1.f), object->LocalScale().y});
}

REGISTER_COMPONENT(ProgressBar)

}  // namespace Utilities::Components
