/*
 * Sets a marked text as glyphs in lines and draws them. Place runs the letters along a base line
 * from x = 0, wraps and measures them; Align then moves each line to its place in the box, whose
 * middle is the origin, with y upwards. Align needs the measured sizes and adds to the places, so
 * it must run exactly once, after Place. Draw and Prepare only read the result, and TextCache
 * keeps one layout until its input changes.
 */
#include "engine/draw/TextLayout.h"

#include "engine/draw/Painter.h"
#include "engine/draw/text/Font.h"
#include "engine/draw/text/TextMarks.h"

namespace engine {
namespace {

constexpr Color kOutlineColor{0x2b / 255.f, 0x1d / 255.f, 0x3a / 255.f, 1};

// The bold face of a family whose other face is used.
std::string BoldOf(const std::string& font) {
    // "Quicksand-Regular" becomes "Quicksand-Bold"; a name without a dash is used as it is.
    size_t dash = font.rfind('-');
    return dash == font.npos ? font : font.substr(0, dash) + "-Bold";
}

}  // namespace

struct TextLayout::Glyphs {
    struct Glyph {
        SpriteRef sprite;  // none for a space
        Vec2 place;        // of its origin on the base line
        Vec2 size;
        Color color;
        bool isPicture;
        float advance;
        bool endsWord;
    };
    // `end` is one past the last glyph. The indices hold only until Align drops the glyphs without
    // a sprite.
    struct Line {
        size_t begin, end;  // glyphs
        float width, ascent, height;
    };

    std::vector<Glyph> glyphs;
    std::vector<Line> lines;
    Vec2 size;
    float outline = 0;

    void Place(std::string_view text, const TextStyle& style, Vec2 box);
    void Align(const TextStyle& style, Vec2 box);
};

void TextLayout::Glyphs::Place(std::string_view text, const TextStyle& style, Vec2 box) {
    Font& plain = Font::Load(style.font);
    Font* bold = nullptr;
    outline = style.outline;
    // Starts with the plain font's measures, so that a line without letters still has its height;
    // larger letters can only raise them.
    Line line{0, 0, 0, plain.Ascent() * style.size, plain.LineHeight() * style.size};
    const Line empty = line;
    float x = 0;
    size_t word = 0;  // where the word that is being set begins
    char32_t before = 0;
    // Spaces at the end of a line have no width.
    auto endLine = [&](size_t end, size_t next) {
        line.end = end;
        line.width = 0;
        // The last glyph that is no space sets the width, so a line of nothing but spaces is 0
        // wide.
        for (size_t i = line.begin; i < end; ++i)
            if (!glyphs[i].endsWord) line.width = glyphs[i].place.x + glyphs[i].advance;
        lines.push_back(line);
        line = empty;
        line.begin = next;
    };
    for (const MarkedLetter& letter : ReadMarks(text, style.marks)) {
        if (letter.letter == '\n') {
            // The break itself becomes no glyph. A text that ends with one gets a further, empty
            // line from the last endLine below.
            endLine(glyphs.size(), glyphs.size());
            x = 0, word = glyphs.size(), before = 0;
            continue;
        }
        if (letter.bold && !bold) bold = &Font::Load(BoldOf(style.font));
        Font& font = letter.bold ? *bold : plain;
        // A negative size is in pixels, a positive one is a share of the style's: 0.8 of 36 gives
        // 28.8, and -20 gives 20.
        float size = letter.size < 0 ? -letter.size : letter.size * style.size;
        Color color = letter.color ? letter.color->WithAlpha(letter.color->a * style.color.a) : style.color;
        Glyph glyph{nullptr, {x, 0}, {size, size}, color, letter.letter == 0, 0, false};
        if (glyph.isPicture) {
            glyph.sprite = Sprite::Load(style.sprites + "/" + std::to_string(letter.picture));
            // Scaled to the height of the text: a sprite of 128 by 64 at size 32 is shown as 64 by
            // 32.
            glyph.size = glyph.sprite->size * (size / glyph.sprite->size.y);
            glyph.color = Color{1, 1, 1, style.color.a};
            glyph.advance = glyph.size.x;
        } else {
            if (before) glyph.place.x += font.Kerning(before, letter.letter) * size;
            glyph.sprite = font.Letter(letter.letter, size, style.outline);
            glyph.advance = font.Advance(letter.letter) * size;
            glyph.endsWord = letter.letter == ' ' || letter.letter == '\t';
        }
        // A picture leaves 0 here, so the letter after it is not kerned.
        before = letter.letter;
        x = glyph.place.x + glyph.advance;
        // Only a word that does not begin its line can move down, so one wider than the box stays
        // and sticks out, and no empty line arises. Spaces may run past the edge without a break.
        if (style.wrap && !glyph.endsWord && x > box.x && word > line.begin) {
            // The word goes to the next line.
            endLine(word, word);
            // The word's first glyph moves to 0: if it began at 90, a letter at 110 goes to 20.
            // When `word` is the end of the list, the new glyph is itself the first and is not
            // stored yet, so its own place counts.
            float shift = word < glyphs.size() ? glyphs[word].place.x : glyph.place.x;
            for (size_t i = word; i < glyphs.size(); ++i) glyphs[i].place.x -= shift;
            glyph.place.x -= shift;
            x -= shift;
        }
        // Comes after the wrapping, so that a glyph that moved down raises the new line and not
        // the one it left.
        line.ascent = std::max(line.ascent, font.Ascent() * size);
        line.height = std::max(line.height, font.LineHeight() * size);
        glyphs.push_back(std::move(glyph));
        // The next word begins behind the space. Pictures end no word, so they wrap together with
        // the letters they touch.
        if (glyphs.back().endsWord) word = glyphs.size();
    }
    endLine(glyphs.size(), glyphs.size());
    for (const Line& each : lines) size = {std::max(size.x, each.width), size.y + each.height};
}

void TextLayout::Glyphs::Align(const TextStyle& style, Vec2 box) {
    // The upper edge of the first line. With a box 100 high and lines of 60 in all, Top gives 50,
    // Middle 30 and Bottom 10, from where the lines reach down to -50.
    float top = style.verticalAlign == TextStyle::VerticalAlign::Top      ? box.y / 2
                : style.verticalAlign == TextStyle::VerticalAlign::Middle ? size.y / 2
                                                                          : size.y - box.y / 2;
    for (const Line& line : lines) {
        // For a box 200 wide and a line of 80 the left edge is at -100, -40 or 20.
        float left = style.align == TextStyle::Align::Left     ? -box.x / 2
                     : style.align == TextStyle::Align::Center ? -line.width / 2
                                                               : box.x / 2 - line.width;
        for (size_t i = line.begin; i < line.end; ++i) {
            glyphs[i].place += Vec2{left, top - line.ascent};
            // Pictures stand a little below the base line, as high as the letters around them.
            if (glyphs[i].isPicture) glyphs[i].place.y -= glyphs[i].size.y * 0.15f;
        }
        top -= line.height;
    }
    // Must wait until the loop is done, since the lines count by index. Draw and Prepare rely on
    // it: they use each sprite without a test.
    std::erase_if(glyphs, [](const Glyph& glyph) { return !glyph.sprite; });
}

// These stand here because the header only declares Glyphs, and unique_ptr needs the whole type to
// delete it.
TextLayout::TextLayout() = default;
TextLayout::~TextLayout() = default;
TextLayout::TextLayout(TextLayout&&) noexcept = default;
TextLayout& TextLayout::operator=(TextLayout&&) noexcept = default;

TextLayout::TextLayout(std::string_view text, const TextStyle& style, Vec2 box)
    : mGlyphs(std::make_unique<Glyphs>()) {
    mGlyphs->Place(text, style, box);
    mGlyphs->Align(style, box);
}

Vec2 TextLayout::Size() const { return mGlyphs ? mGlyphs->size : Vec2{}; }

void TextLayout::Draw(Painter& painter, const Affine& place, const Color& color,
                      const CornerColors& shades) const {
    if (!mGlyphs) return;
    Affine start = place;
    float pixels = painter.SnapToPixels(start);
    auto area = [&](const Glyphs::Glyph& glyph, float drop) {
        Vec2 corner = glyph.place - Vec2{0, drop};
        // Rounds to whole pixels of the screen: at 2 pixels per unit, 10.3 becomes 21 / 2 = 10.5.
        if (pixels > 0)
            corner = {std::round(corner.x * pixels) / pixels, std::round(corner.y * pixels) / pixels};
        return Rect{corner, corner + glyph.size};
    };
    // All outlines come before the first letter, so that none covers its neighbour's face. The
    // first round lies half the width lower, which makes the rim heavier below.
    if (mGlyphs->outline > 0)
        for (float drop : {mGlyphs->outline / 2, 0.f})
            for (const auto& glyph : mGlyphs->glyphs)
                if (!glyph.isPicture)
                    painter.DrawSprite(*glyph.sprite, start, area(glyph, drop),
                                       kOutlineColor.WithAlpha(color.a * glyph.color.a), Look::Outline);
    bool isShaded = !(shades == CornerColors{});
    for (const auto& glyph : mGlyphs->glyphs) {
        // Pictures have colours of their own, and only fade with the text.
        Color shown = glyph.isPicture ? glyph.color.WithAlpha(glyph.color.a * color.a) : glyph.color * color;
        if (isShaded && !glyph.isPicture)
            painter.DrawShaded(*glyph.sprite, start, area(glyph, 0), shown, shades);
        else
            painter.DrawSprite(*glyph.sprite, start, area(glyph, 0), shown);
    }
}

void TextLayout::Prepare(Painter& painter, float scale) const {
    if (!mGlyphs) return;
    for (const auto& glyph : mGlyphs->glyphs) {
        // A picture's scale is relative to its own size: one 64 high, set at 32 and shown at scale
        // 2, is needed at 1.
        if (glyph.isPicture)
            painter.Prepare(*glyph.sprite, scale * glyph.size.y / glyph.sprite->size.y);
        else  // A font's pen serves one thread only.
            painter.PrepareNow(*glyph.sprite, scale, mGlyphs->outline > 0 ? Look::Outline : Look::Normal);
    }
}

const TextLayout& TextCache::Get(const std::string& text, const TextStyle& style, Vec2 box) {
    // The box starts as (-1, -1), which no real room equals, so the first call sets even an empty
    // text. The returned reference shows the new text after the next change.
    if (text != mText || style != mStyle || box != mBox) {
        mLayout = TextLayout(text, style, box);
        mText = text, mStyle = style, mBox = box;
    }
    return mLayout;
}

}  // namespace engine
