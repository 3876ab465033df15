#pragma once
#include <array>
#include <memory>
#include <string>

#include "engine/base/Math.h"
#include "engine/data/Fields.h"
#include "engine/data/JsonFwd.h"

namespace engine {

// Pixels per world unit of every drawing, and of the screens' canvas.
inline constexpr float kPixelsPerUnit = 100;

// What else than itself a picture can be drawn as. Each is made when it is first asked for.
enum class Look : unsigned char {
    Normal,
    Outline,  // its silhouette, grown; white, to be coloured
    White,    // its silhouette in its own size; white, for flashes and tints
    Grey      // without colours, for what is disabled
};
constexpr auto EnumNames(Look) { return std::array{"normal", "outline", "white", "grey"}; }

// Colours that run over a picture.
struct CornerColors {
    Color topLeft, topRight, bottomLeft, bottomRight;
    FIELDS(CornerColors, topLeft, topRight, bottomLeft, bottomRight)
    bool operator==(const CornerColors&) const = default;
};

class Sprite;
using SpriteRef = std::shared_ptr<const Sprite>;

// A picture by its path below assets/, without ending ("screens/panel"). A piece of a drawing is
// "PATH#PIECE". The pixels are drawn when they are first shown, at the size that the screen asks for.
//
// What a drawing cannot say of itself stands in the folder's sprites.json, by name of the drawing:
//
//     "panel": {"borders": {"left": 56, "right": 56, "top": 56, "bottom": 56}},
//     "hand": {"pivot": [0.34, 0.8], "pieces": {"finger": [20, 0, 48, 64]}}
//
// with pieces as x, y, width, height from the upper left. A piece that is not named there may be a square
// [x, y, size] in the drawing's own record (characters/guard.json: "portrait").
class Sprite {
public:
    struct Borders {
        float left = 0, right = 0, top = 0, bottom = 0;
        FIELDS(Borders, left, right, top, bottom)
        bool Any() const { return left + right + top + bottom > 0; }
    };

    // The same path gives the same sprite. A missing picture is a bright placeholder, logged once.
    static SpriteRef Load(const std::string& path);
    static SpriteRef FromPixels(int width, int height, const void* rgba);
    // An SVG text, cut to what is visible of it; `origin` tells where the cut lies. None when nothing is.
    static SpriteRef FromSvg(std::string_view text);
    static SpriteRef White();  // a plain area, to be coloured
    // Forgets what was loaded, so that changed files are read again.
    static void Clear();

    std::string path;
    Vec2 size;               // of the drawing, in its own pixels
    Vec2 origin;             // of a cut: its upper left corner in the whole drawing
    Vec2 pivot{0.5f, 0.5f};  // from the lower left
    Borders borders;         // of the corners that keep their size when it is stretched
    struct Pixels;           // what the painter keeps of it
    mutable std::shared_ptr<Pixels> pixels;
};

template <>
struct JsonValue<SpriteRef> {
    static void Read(const Json& json, SpriteRef& value, const JsonPlace& place);
    static Json Write(const SpriteRef& value);
};

}  // namespace engine
