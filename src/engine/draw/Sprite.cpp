/*
 * Turns a path, raw pixels or SVG text into a Sprite that many users share. Load keeps one table
 * by path; on a miss, Read splits off the piece's name, finds the file and the folder's notes, and
 * settles size, origin, pivot and borders. Bitmaps are decoded at once, while an SVG keeps its
 * parsed drawing and is rasterised at each scale asked for. Sprites from FromPixels and FromSvg
 * stay out of the table and have no path.
 */
#include "engine/draw/Sprite.h"

#include <unordered_map>

#include "engine/base/Log.h"
#include "engine/data/Resources.h"
#include "engine/draw/pixels/SpritePixels.h"

namespace engine {
namespace {

// What a folder's sprites.json says of one drawing.
struct SpriteNotes {
    Sprite::Borders borders;
    Vec2 pivot{0.5f, 0.5f};
    std::map<std::string, std::array<float, 4>> pieces;
    bool band = false;  // a large layer with much empty room above or below, which is always drawn whole
    FIELDS(SpriteNotes, borders, pivot, pieces, band)
};
using FolderNotes = std::map<std::string, SpriteNotes>;

// Holds the drawing itself, so that a larger scale is drawn afresh from the shapes instead of
// being stretched. The view is in the drawing's own units and may be the whole, a piece or a cut.
struct SvgPixels : Sprite::Pixels {
    SvgPixels(SvgDrawing drawing, const Rect& view) : drawing(std::move(drawing)), view(view) {}
    Drawing Draw(float scale) const override { return {drawing.Draw(view, scale), scale}; }
    SvgDrawing drawing;
    Rect view;
};

std::unordered_map<std::string, SpriteRef>& Loaded() {
    static std::unordered_map<std::string, SpriteRef> sprites;
    return sprites;
}

std::shared_ptr<Sprite> FromPicture(Picture picture) {
    auto sprite = std::make_shared<Sprite>();
    sprite->size = {float(picture.width), float(picture.height)};
    sprite->pixels = std::make_shared<PicturePixels>(std::move(picture));
    return sprite;
}

std::shared_ptr<Sprite> Placeholder() {
    Picture checker(64, 64);
    for (int y = 0; y < 64; ++y)
        for (int x = 0; x < 64; ++x) {
            uint8_t* pixel = checker.At(x, y);
            // Squares of 16 pixels: at (20, 0) the sum is 1 + 0, which is odd, so the pixel is
            // dark.
            bool bright = (x / 16 + y / 16) % 2 == 0;
            pixel[0] = pixel[2] = bright ? 255 : 60;
            pixel[3] = 255;
        }
    return FromPicture(std::move(checker));
}

// For "screens/panel" this looks in "screens/sprites" for "panel". The result points into the
// record that Resources handed out, so use it at once and do not keep it.
const SpriteNotes* NotesOf(const std::string& drawing) {
    size_t slash = drawing.rfind('/');
    std::string folder = slash == drawing.npos ? "sprites" : drawing.substr(0, slash) + "/sprites";
    if (!Resources::Find(folder, {".json"})) return nullptr;
    auto* notes = Resources::Load<FolderNotes>(folder);
    // Without a slash, npos + 1 wraps to 0 and the whole name is looked up. The empty iterator
    // only gives both branches one type; the next line tests `notes` before it compares.
    auto found = notes ? notes->find(drawing.substr(slash + 1)) : FolderNotes::iterator{};
    return notes && found != notes->end() ? &found->second : nullptr;
}

// The part of the drawing that the piece shows; an empty one when there is none of that name.
Rect PieceOf(const std::string& drawing, const std::string& piece, const SpriteNotes* notes) {
    if (notes)
        if (auto found = notes->pieces.find(piece); found != notes->pieces.end()) {
            // From a corner and a size to two corners: 20, 0, 48, 64 becomes (20, 0) to (68, 64).
            auto [x, y, width, height] = found->second;
            return {{x, y}, {x + width, y + height}};
        }
    // Stays zero if the record is absent or lacks the piece, which makes the empty result that
    // Read reports.
    std::array<float, 3> square{};
    if (Resources::Find(drawing, {".json"}))
        if (auto* record = Resources::Load<Json>(drawing);
            record && record->is_object() && record->contains(piece))
            ReadJson((*record)[piece], square, JsonPlace{drawing}.Member(piece));
    return {{square[0], square[1]}, {square[0] + square[2], square[1] + square[2]}};
}

// Never gives null: each failure is logged and answered with the placeholder. As Load stores that
// under the path too, the message comes once and not at each use.
std::shared_ptr<Sprite> Read(const std::string& path) {
    size_t mark = path.find('#');
    std::string drawing = path.substr(0, mark);
    const SpriteNotes* notes = NotesOf(drawing);
    auto file = Resources::Find(drawing, {".svg", ".png", ".jpg"});
    auto text = file ? Resources::ReadFile(*file) : std::nullopt;
    if (!text) {
        Log::Error("There is no picture " + drawing + ".svg, .png or .jpg");
        return Placeholder();
    }
    std::shared_ptr<Sprite> sprite;
    Rect piece = mark == path.npos ? Rect{} : PieceOf(drawing, path.substr(mark + 1), notes);
    // Both sides must be positive, so a piece noted with a negative width counts as absent too.
    if (mark != path.npos && !(piece.Size().x > 0 && piece.Size().y > 0)) {
        Log::Error("The picture " + drawing + " has no piece " + path.substr(mark + 1) + ": neither " +
                   drawing + ".json nor the folder's sprites.json says where it is");
        return Placeholder();
    }
    if (file->extension() == ".svg") {
        SvgDrawing svg(*text);
        if (svg.IsReadable()) {
            Rect view = mark == path.npos ? svg.View() : piece;
            sprite = std::make_shared<Sprite>();
            sprite->size = view.Size();
            sprite->origin = view.min;
            sprite->pixels = std::make_shared<SvgPixels>(std::move(svg), view);
        }
    } else if (Picture picture = Picture::Decode(*text)) {
        if (mark != path.npos) picture = picture.Part(piece);
        if (picture) sprite = FromPicture(std::move(picture));
    }
    if (!sprite) {
        Log::Error("The picture " + path + " cannot be read");
        return Placeholder();
    }
    // A piece does not inherit the notes of its drawing: its borders and pivot are looked up under
    // its full name, such as "hand#finger".
    if (const SpriteNotes* own = mark == path.npos ? notes : NotesOf(path)) {
        sprite->borders = own->borders;
        sprite->pivot = own->pivot;
        sprite->pixels->isBand = own->band;
    }
    return sprite;
}

}  // namespace

SpriteRef Sprite::Load(const std::string& path) {
    // A reference to the entry, so that one lookup serves both the test and the storing. The path
    // is written before the sprite goes into the table, from where it can only be had as const.
    SpriteRef& loaded = Loaded()[path];
    if (!loaded) {
        auto sprite = Read(path);
        sprite->path = path;
        loaded = sprite;
    }
    return loaded;
}

// `rgba` must hold four bytes for each pixel, row after row; they are copied, so the caller may
// free them at once.
SpriteRef Sprite::FromPixels(int width, int height, const void* rgba) {
    if (width <= 0 || height <= 0) return nullptr;
    Picture picture(width, height);
    std::copy_n(static_cast<const uint8_t*>(rgba), picture.rgba.size(), picture.rgba.data());
    return FromPicture(std::move(picture));
}

SpriteRef Sprite::FromSvg(std::string_view text) {
    SvgDrawing svg(text);
    if (!svg.IsReadable()) return nullptr;
    // A small sketch shows which part of the canvas is used.
    constexpr float kSketch = 0.25f;
    Rect used = svg.Draw(svg.View(), kSketch).VisiblePart();
    if (used.Size().x == 0) return nullptr;
    const Rect& canvas = svg.View();
    // The sketch can miss thin edges, so the part grows by one sketch pixel, which is 4 units: 10
    // to 20 in the sketch becomes 36 to 84. The next two lines keep it inside the canvas.
    Vec2 min = (used.min - Vec2{1, 1}) / kSketch, max = (used.max + Vec2{1, 1}) / kSketch;
    min = {std::max(min.x, 0.f), std::max(min.y, 0.f)};
    max = {std::min(max.x, canvas.Size().x), std::min(max.y, canvas.Size().y)};
    auto sprite = std::make_shared<Sprite>();
    sprite->size = max - min;
    sprite->origin = min;
    // `min` and `max` count from the canvas's corner, while the view needs the drawing's units,
    // hence `canvas.min`. The move only passes a reference, so `canvas` can still be read for the
    // Rect.
    sprite->pixels = std::make_shared<SvgPixels>(std::move(svg), Rect{canvas.min + min, canvas.min + max});
    sprite->pixels->isCut = true;
    return sprite;
}

SpriteRef Sprite::White() {
    static const SpriteRef white = [] {
        // 4 by 4 pixels of four bytes make the 64. The text lives until the call is over, which is
        // enough as FromPixels copies it.
        SpriteRef sprite = FromPixels(4, 4, std::string(64, '\xff').data());
        sprite->pixels->isPlain = true;
        return sprite;
    }();
    return white;
}

// Sprites that are still held elsewhere live on with their old pixels; the next Load of such a
// path makes a second, separate one.
void Sprite::Clear() { Loaded().clear(); }

void JsonValue<SpriteRef>::Read(const Json& json, SpriteRef& value, const JsonPlace& place) {
    if (!json.is_string()) return place.Expected("the path of a picture");
    std::string path = json.get<std::string>();
    // An empty path means no picture and never reaches Load, which would report it as missing.
    value = path.empty() ? nullptr : Sprite::Load(path);
}
Json JsonValue<SpriteRef>::Write(const SpriteRef& value) { return value ? Json(value->path) : Json(nullptr); }

}  // namespace engine
