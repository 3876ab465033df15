#pragma once
#include <memory>
#include <string>

#include "engine/base/Json.h"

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

class Sprite;
using SpriteRef = std::shared_ptr<const Sprite>;

// A picture by its path below assets/, without ending ("screens/panel"). A piece of a drawing is
// "PATH#PIECE", where the folder's sprites.json names the piece. The pixels are drawn when they are first
// shown, at the size that the screen asks for.
class Sprite {
public:
    struct Borders {
        float left = 0, right = 0, top = 0, bottom = 0;
        FIELDS(Borders, left, right, top, bottom)
    };

    // The same path gives the same sprite. A missing picture is a bright placeholder, logged once.
    static SpriteRef Load(const std::string& path);
    static SpriteRef FromPixels(int width, int height, const void* rgba);

    std::string path;
    Vec2 size;               // of the drawing, in its own pixels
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
