#pragma once
#include "engine/draw/Sprite.h"

namespace engine {

// What a picture leaves free: white where it shows nothing, and empty where it shows something. None for one
// without pixels.
SpriteRef CutOut(const Sprite& sprite);

}  // namespace engine
