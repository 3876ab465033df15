/*
 * Switches objects on and off and sizes images after their sprites. The two sketch methods fix one
 * side and derive the other from the sprite's proportions, then read the size back from the
 * rectangle.
 */
#include "framework/scene/ComponentExtension.h"

#include "engine/ui/graphics/Image.h"
#include "framework/debug/Debug.h"

namespace Utilities::Common {

void ComponentExtension::SetActive(engine::Object* object, bool on) {
    if (object)
        object->SetActive(on);
    else
        Debug::LogError(std::string("There is no object to switch ") + (on ? "on" : "off"));
}

engine::Vec2 ComponentExtension::SketchByFixedHeight(engine::Image* image, float height) {
    if (!image->sprite) return {height, height};
    engine::Vec2 native = NativeSize(image->sprite);
    // A sprite of 200 by 100 at height 50 becomes 100 by 50.
    image->GetObject()->Rect()->SetSize({native.x * height / native.y, height});
    return image->GetObject()->Rect()->Size();
}

engine::Vec2 ComponentExtension::SketchByFixedWidth(engine::Image* image, float width) {
    if (!image->sprite) return {width, width};
    engine::Vec2 native = NativeSize(image->sprite);
    image->GetObject()->Rect()->SetSize({width, native.y * width / native.x});
    return image->GetObject()->Rect()->Size();
}

engine::Vec2 ComponentExtension::SetNativeSize(engine::Image* image, engine::Vec2 maximum) {
    engine::Vec2 size = image->sprite ? NativeSize(image->sprite) : maximum;
    // Each side is capped by itself: 300 by 100 under a maximum of 200 by 200 becomes 200 by 100.
    size = {std::min(size.x, maximum.x), std::min(size.y, maximum.y)};
    image->GetObject()->Rect()->SetSize(size);
    return size;
}

}  // namespace Utilities::Common
