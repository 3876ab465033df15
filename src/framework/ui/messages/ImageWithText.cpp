/*
 * Finds an image and a text on demand and keeps them, and gives the image a new sprite, resizing
 * it to the sprite's proportions when authored so.
 */
#include "framework/ui/messages/ImageWithText.h"

#include "engine/scene/RegisterComponent.h"
#include "framework/scene/ComponentExtension.h"

using Utilities::Common::ComponentExtension;

namespace Utilities::Components {

engine::Image* ImageWithText::image() {
    if (!mImg) mImg = GetObject()->GetComponentInChildren<engine::Image>(true);
    return mImg;
}

engine::Text* ImageWithText::label() {
    if (!mTxt) mTxt = GetObject()->GetComponentInChildren<engine::Text>(true);
    return mTxt;
}

void ImageWithText::SetSprite(engine::SpriteRef pSprite) {
    if (!image()) return;
    mImg->sprite = std::move(pSprite);
    if (!mAutoReize || !mImg->sprite || mAutoReizeType == AutoResizeType::None) return;
    bool byWidth = mAutoReizeType == AutoResizeType::FixedWith;
    engine::Vec2 size = mImg->GetRect()->Size();
    // Taken once, at the first such change, and kept for later sprites: an image of 100 by 50
    // stays 100 wide when the width is fixed.
    if (mFixedSize == 0) mFixedSize = byWidth ? size.x : size.y;
    if (byWidth)
        ComponentExtension::SketchByFixedWidth(mImg, mFixedSize);
    else
        ComponentExtension::SketchByFixedHeight(mImg, mFixedSize);
}

REGISTER_COMPONENT(ImageWithText)

}  // namespace Utilities::Components
