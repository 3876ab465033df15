#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/draw/Sprite.h"

namespace engine {

class Painter;

struct TextStyle {
    enum class Align { Left, Center, Right };
    enum class VerticalAlign { Top, Middle, Bottom };

    std::string font = "Quicksand-Bold";
    float size = 36;  // in pixels of the canvas
    Color color{1, 1, 1, 1};
    float outline = 0;  // its width, in the colour of all outlines
    Align align = Align::Center;
    VerticalAlign verticalAlign = VerticalAlign::Middle;
    bool wrap = false;                    // at the width of the box
    std::string sprites = "texts/emoji";  // the folder of the pictures that <sprite=N> shows: 0, 1, ...
    bool marks = true;                    // off for what players have written
    FIELDS(TextStyle, font, size, color, outline, align, verticalAlign, wrap, sprites, marks)
    bool operator==(const TextStyle&) const = default;
};
constexpr auto EnumNames(TextStyle::Align) { return std::array{"left", "center", "right"}; }
constexpr auto EnumNames(TextStyle::VerticalAlign) { return std::array{"top", "middle", "bottom"}; }

// A text set in lines, ready to be drawn. Knows the marks <b>, <color=#rrggbb> or a colour's name, <size=80%>
// and <sprite=N>; what is no mark stays text.
class TextLayout {
public:
    TextLayout();
    // `box` is the room for wrapping and alignment, in pixels of the canvas, centred on the origin.
    TextLayout(std::string_view text, const TextStyle& style, Vec2 box);
    ~TextLayout();
    TextLayout(TextLayout&&) noexcept;
    TextLayout& operator=(TextLayout&&) noexcept;

    Vec2 Size() const;  // what the lines need
    // `shades` colour each letter from corner to corner.
    void Draw(Painter& painter, const Affine& place, const Color& color = {},
              const CornerColors& shades = {}) const;
    void Prepare(Painter& painter, float scale) const;  // its letters, for a first Draw at that scale

private:
    struct Glyphs;
    std::unique_ptr<Glyphs> mGlyphs;
};

// Sets a text anew only when it, its style or its room has changed.
class TextCache {
public:
    const TextLayout& Get(const std::string& text, const TextStyle& style, Vec2 box);

private:
    TextLayout mLayout;
    std::string mText;
    TextStyle mStyle;
    Vec2 mBox{-1, -1};
};

}  // namespace engine
