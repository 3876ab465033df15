#pragma once
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace Utilities::Components {

// A picture with a text that belongs to it: the first ones at or below its object unless authored.
class ImageWithText : public engine::Component {
public:
    enum class AutoResizeType { None, FixedWith, FixedHeight };

    FIELDS(ImageWithText, mImg, mTxt, mAutoReize, mAutoReizeType, mFixedSize)

    engine::Image* image();
    engine::Text* label();
    engine::RectTransform* rectTransform() const { return GetObject()->Rect(); }
    engine::SpriteRef sprite() { return image() ? image()->sprite : nullptr; }
    // The image takes the proportions of the new picture if it is authored so.
    void SetSprite(engine::SpriteRef pSprite);

private:
    engine::Ref<engine::Image> mImg;
    engine::Ref<engine::Text> mTxt;
    bool mAutoReize = false;
    AutoResizeType mAutoReizeType = AutoResizeType::None;
    float mFixedSize = 0;  // of the side that keeps its length; 0 takes the image's own
};

constexpr auto EnumNames(ImageWithText::AutoResizeType) {
    return std::array{"none", "fixedWidth", "fixedHeight"};
}

}  // namespace Utilities::Components
