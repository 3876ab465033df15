#include "engine/draw/Cutout.h"

#include "engine/draw/pixels/SpritePixels.h"

namespace engine {

SpriteRef CutOut(const Sprite& sprite) {
    Picture picture = sprite.pixels ? sprite.pixels->Draw(1).picture : Picture();
    if (!picture) return nullptr;
    for (size_t i = 0; i < picture.rgba.size(); ++i)
        picture.rgba[i] = uint8_t(i % 4 == 3 ? 255 - picture.rgba[i] : 255);
    auto rest =
        std::make_shared<Sprite>(*Sprite::FromPixels(picture.width, picture.height, picture.rgba.data()));
    rest->pivot = sprite.pivot;
    rest->borders = sprite.borders;
    return rest;
}

}  // namespace engine
