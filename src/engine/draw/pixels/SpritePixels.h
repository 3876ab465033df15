#pragma once
#include <array>

#include "engine/draw/Sprite.h"
#include "engine/draw/pixels/Atlas.h"
#include "engine/draw/pixels/Hull.h"

namespace engine {

// What the painter keeps of a sprite: where its pixels come from, and the copies of them that lie on the
// graphics chip, one for each look and range of sizes that was asked for.
struct Sprite::Pixels {
    struct Drawing {
        Picture picture;
        float scale = 1;  // its pixels for each of the sprite's
        Vec2 corner;      // of the picture, in its own pixels from the upper left of the sprite
    };
    struct Copy {
        SDL_Texture* texture = nullptr;
        float scale = 0;  // that was asked for
        bool isLarge = false;
        // Texture places are uv + share * uvPerShare, with shares of the sprite from its upper left; the copy
        // covers those from min to max, which may lie outside 0 to 1.
        Vec2 uv, uvPerShare, min, max;
        // Round what is visible of it, in shares and as texture places.
        Hull hull;
        decltype(Hull::corners) hullUv;
        std::weak_ptr<Atlas::Large> large;  // gone when it has not been shown for a while
    };
    // A drawing with all the work done that needs no graphics chip.
    struct Ready {
        Look look;
        Drawing drawing;
        bool isLarge;
        Hull hull;
        Coverage coverage;  // of a large one
    };

    virtual ~Pixels() = default;
    // At the scale that is asked for, or as near to it as there are pixels.
    virtual Drawing Draw(float scale) const = 0;
    Ready As(Look look, Drawing drawing, int largestOnPage) const;

    float growth = 9;      // of the outline, in pixels of the drawing
    bool isPlain = false;  // the same everywhere: its edges stay hard however far it is stretched
    bool isBand = false;   // only its rows with something in them are kept
    bool isCut = false;    // a part of a figure: always drawn whole, so it needs no margins, and on the move
    bool isForAnyThread = true;               // false if only the main thread may draw it
    int orders = 0;                           // drawings of it that are under way on other threads
    int atlas = 0;                            // which one the copies lie in; 0 is none
    std::array<std::vector<Copy>, 4> copies;  // by look; the last one used stands first
};

// Pixels that are there already.
struct PicturePixels : Sprite::Pixels {
    explicit PicturePixels(Picture picture) : picture(std::move(picture)) {}
    Drawing Draw(float scale) const override {
        Drawing drawing{picture};
        for (; scale <= drawing.scale / 2; drawing.scale /= 2) drawing.picture = drawing.picture.Halved();
        return drawing;
    }
    Picture picture;
};

}  // namespace engine
