/*
 * Measures and draws letters from one font file held in memory, which SDL_ttf has open twice. The
 * ruler stays at one large size and gives Advance and Kerning as shares of the text's size; the
 * pen changes its size with each drawing. Letter makes a sprite without drawing it: the pixels
 * come later, when LetterPixels::Draw is called with a scale. Measures and sprites are cached in
 * the font, and Load keeps the fonts themselves until the program ends.
 */
#include "engine/draw/text/Font.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Utf8.h"
#include "engine/data/Resources.h"
#include "engine/draw/pixels/SpritePixels.h"
#include "engine/draw/text/TextMarks.h"

namespace engine {
namespace {

constexpr int kRulerSize = 1000;

// The game's own fonts go before the system's. The error code keeps a missing or locked folder
// from throwing; the search then goes on with the next folder.
std::string FindFile(const std::string& name) {
    if (auto own = Resources::Find("fonts/" + name, {".ttf", ".otf"})) return own->string();
    std::error_code none;
    const char* home = std::getenv("HOME");
    for (std::filesystem::path folder :
         {std::filesystem::path("/usr/share/fonts"), std::filesystem::path("/usr/local/share/fonts"),
          std::filesystem::path(home ? home : "/") / ".local/share/fonts",
          std::filesystem::path("/System/Library/Fonts"), std::filesystem::path("C:/Windows/Fonts")})
        for (std::filesystem::recursive_directory_iterator entry(folder, none), end; !none && entry != end;
             entry.increment(none))
            if (entry->path().stem() == name &&
                (entry->path().extension() == ".ttf" || entry->path().extension() == ".otf"))
                return entry->path().string();
    return {};
}

}  // namespace

// One letter at one size; drawn by the font's pen.
struct Font::LetterPixels : Sprite::Pixels {
    LetterPixels(Font& font, char32_t letter, float size) : font(font), letter(letter), size(size) {}
    Drawing Draw(float scale) const override;
    Font& font;
    char32_t letter;
    float size;
};

Sprite::Pixels::Drawing Font::LetterPixels::Draw(float scale) const {
    // One point at that many dots per inch is the one way to a size that is no whole number.
    auto dots = unsigned(std::lround(std::clamp(size * scale, 2.f, 1000.f) * 72));
    TTF_SetFontSizeDPI(font.mPen, 1, dots, dots);
    int minX = 0, maxX = 0, minY = 0, maxY = 0;
    TTF_GlyphMetrics32(font.mPen, letter, &minX, &maxX, &minY, &maxY, nullptr);
    Picture line = Picture::FromSurface(TTF_RenderGlyph32_Blended(font.mPen, letter, {255, 255, 255, 255}));
    if (!line) return {};
    // The picture is a line of text; cut the letter out of it.
    float penX = float(std::max(0, -minX)), base = float(std::max(TTF_FontAscent(font.mPen), maxY));
    Picture own =
        line.Part({{penX + float(minX), base - float(maxY)}, {penX + float(maxX), base - float(minY)}});
    own.MakeWhite();
    return {std::move(own), float(dots) / 72 / size, {float(minX), size * scale - float(maxY)}};
}

Font::Font(const std::string& file) : mFile(Resources::ReadFile(file).value_or("")) {
    if (!TTF_WasInit()) TTF_Init();
    auto open = [&](int size) {
        return TTF_OpenFontRW(SDL_RWFromConstMem(mFile.data(), int(mFile.size())), 1, size);
    };
    // Both fonts go on reading from mFile, which SDL does not copy, so its bytes must stay in
    // place until they are closed. If either fails to open, the default measures stand and Letter
    // gives nothing.
    mRuler = open(kRulerSize);
    mPen = open(36);
    if (!mRuler || !mPen) return;
    TTF_SetFontHinting(mRuler, TTF_HINTING_NONE);
    TTF_SetFontHinting(mPen, TTF_HINTING_LIGHT);
    mAscent = float(TTF_FontAscent(mRuler)) / kRulerSize;
    // The descent is negative, so subtracting it adds: 800 and -200 make a line height of 1.
    mLineHeight = float(TTF_FontAscent(mRuler) - TTF_FontDescent(mRuler)) / kRulerSize;
}

Font::~Font() {
    if (mRuler) TTF_CloseFont(mRuler);
    if (mPen) TTF_CloseFont(mPen);
}

Font& Font::Load(const std::string& name) {
    static std::unordered_map<std::string, std::unique_ptr<Font>> fonts;
    auto& font = fonts[name];
    if (font) return *font;
    std::string file = FindFile(name);
    if (file.empty()) {
        Log::Error("There is no font " + name);
        for (const char* other : {"Quicksand-Bold", "Comfortaa-Bold", "DejaVuSans-Bold"})
            if (file.empty()) file = FindFile(other);
    }
    font.reset(new Font(file));
    return *font;
}

float Font::Advance(char32_t letter) {
    // The 0.5 stays, and is not asked for again, where the ruler is missing or knows no measure.
    auto [found, isNew] = mAdvances.try_emplace(letter, 0.5f);
    int advance = 0;
    if (isNew && mRuler &&
        TTF_GlyphMetrics32(mRuler, letter, nullptr, nullptr, nullptr, nullptr, &advance) == 0)
        found->second = float(advance) / kRulerSize;
    return found->second;
}

float Font::Kerning(char32_t left, char32_t right) {
    auto [found, isNew] = mKernings.try_emplace(uint64_t(left) << 32 | right, 0.f);
    if (isNew && mRuler) {
        // The library tells the distance of a pair only through the length of their text, to which a letter
        // that begins left of its origin adds as the first one.
        auto measure = [&](const std::string& text, char32_t first) {
            int length = 0, begin = 0;
            TTF_SizeUTF8(mRuler, text.c_str(), &length, nullptr);
            TTF_GlyphMetrics32(mRuler, first, &begin, nullptr, nullptr, nullptr, nullptr);
            return float(length + std::min(0, begin)) / kRulerSize;
        };
        std::string second = ToUtf8(right);
        // If a pair is 1300 long, its second letter alone 700 and the first advances by 0.68, the
        // kerning is 1.3 - 0.7 - 0.68 = -0.08.
        found->second = measure(ToUtf8(left) + second, left) - measure(second, right) - Advance(left);
    }
    return found->second;
}

SpriteRef Font::Letter(char32_t letter, float size, float outline) {
    // Written as !(size > 0) to catch NaN as well, which would upset the order of the map's keys.
    if (letter <= ' ' || letter == 0xA0 || !mPen || !(size > 0)) return nullptr;
    SpriteRef& sprite = mLetters[{letter, size, outline}];
    if (!sprite) {
        auto made = std::make_shared<Sprite>();
        made->size = {size, size};
        made->pivot = {0, 0};
        made->pixels = std::make_shared<LetterPixels>(*this, letter, size);
        made->pixels->growth = outline;
        made->pixels->isForAnyThread = false;  // as the pen is
        sprite = made;
    }
    return sprite;
}

}  // namespace engine
