#include "engine/draw/Cutout.h"

#include "engine/draw/pixels/SpritePixels.h"

namespace engine {

SpriteRef CutOut(const Sprite& sprite) {
    Picture picture = sprite.pixels ? sprite.pixels->Draw(1).picture : Picture();
    if (!picture) return nullptr;
    for (size_t i = 0; i < picture.rgba.size(); i += 4)
        std::fill_n(&picture.rgba[i], 4, uint8_t(picture.rgba[i + 3] == 0 ? 255 : 0));
    auto rest =
        std::make_shared<Sprite>(*Sprite::FromPixels(picture.width, picture.height, picture.rgba.data()));
    rest->pivot = sprite.pivot;
    rest->borders = sprite.borders;
    return rest;
}

}  // namespace engine
