#pragma once
#include "engine/draw/components/SpriteRenderer.h"
#include "engine/ui/graphics/Image.h"

namespace Utilities::Components {

// A bar on a screen, filled from the left as far as Value is on the way to Max.
class ProgressBar : public engine::Component {
public:
    FIELDS(ProgressBar, imgFill, Max, Value)
    engine::Ref<engine::Image> imgFill;
    float Max = 1, Value = 0;

    void LateUpdate() override;
};

// A bar in the world, of two pictures: the value stretches before the background.
class CustomProgressBar {
public:
    FIELDS(CustomProgressBar, sprProgressBar, _sprProgressBarValue)
    engine::Ref<engine::SpriteRenderer> sprProgressBar;
    engine::Ref<engine::SpriteRenderer>
        _sprProgressBarValue;  // the first below the background unless authored

    float fillAmount();  // 0 to 1
    void SetFillAmount(float value);
    engine::Color& bgColor() { return sprProgressBar->color; }
    engine::Color& valueColor() { return SprValue()->color; }
    void SetActive(bool on) { object()->SetActive(on); }
    engine::Object* object() const { return sprProgressBar->GetObject(); }

private:
    engine::SpriteRenderer* SprValue();
};

}  // namespace Utilities::Components
