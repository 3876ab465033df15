#pragma once
#include <SDL_ttf.h>

#include <string>
#include <unordered_map>

#include "engine/draw/Sprite.h"

namespace engine {

// A font file. All measures are shares of the text's size, so that a text is as long on every screen; the
// letters themselves are sprites, drawn at the screen's resolution.
class Font {
public:
    // By file name without ending, from assets/fonts or the system's folders. Another font stands in for a
    // missing one.
    static Font& Load(const std::string& name);
    ~Font();
    Font(const Font&) = delete;

    float Ascent() const { return mAscent; }
    float LineHeight() const { return mLineHeight; }
    float Advance(char32_t letter);
    float Kerning(char32_t left, char32_t right);
    // A sprite of size x size whose lower left corner is the letter's origin on the base line; the letter may
    // reach out of it. Its Look::Outline is grown by `outline`. None for a space.
    SpriteRef Letter(char32_t letter, float size, float outline);

private:
    explicit Font(const std::string& file);
    struct LetterPixels;

    std::string mFile;           // its bytes, or each letter would be fetched from the disk
    TTF_Font* mRuler = nullptr;  // at a size that is good to measure with
    TTF_Font* mPen = nullptr;    // at the size of the last letter that was drawn
    float mAscent = 1, mLineHeight = 1.25f;
    std::unordered_map<char32_t, float> mAdvances;
    std::unordered_map<uint64_t, float> mKernings;
    std::map<std::tuple<char32_t, float, float>, SpriteRef> mLetters;
};

}  // namespace engine
