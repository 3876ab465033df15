/*
 * Decodes and encodes UTF-8 one letter at a time and changes case on top of that. The case
 * functions run NextLetter, a rule for single letters and ToUtf8 in a loop. Broken bytes therefore
 * come out of them as question marks.
 */
#include "engine/base/Utf8.h"

namespace engine {

char32_t NextLetter(std::string_view text, size_t& at) {
    auto first = static_cast<unsigned char>(text[at++]);
    if (first < 0x80) return first;
    int more = first >= 0xF0 && first < 0xF5   ? 3
               : first >= 0xE0 && first < 0xF0 ? 2
               : first >= 0xC2 && first < 0xE0 ? 1
                                               : 0;
    if (more == 0) return '?';
    // Keeps the payload bits of the first byte: for C3 A9, 0xC3 & 0x1F is 3, and 3 << 6 | 0x29
    // gives 0xE9, é.
    char32_t letter = first & (0x3F >> more);
    for (int i = 0; i < more; ++i) {
        // The byte that does not fit is not consumed, so the next call starts with it.
        if (at >= text.size() || (static_cast<unsigned char>(text[at]) & 0xC0) != 0x80) return '?';
        letter = letter << 6 | (static_cast<unsigned char>(text[at++]) & 0x3F);
    }
    return letter;
}

std::string ToUtf8(char32_t letter) {
    if (letter < 0x80) return {char(letter)};
    if (letter < 0x800) return {char(0xC0 | letter >> 6), char(0x80 | (letter & 0x3F))};
    if (letter < 0x10000)
        return {char(0xE0 | letter >> 12), char(0x80 | (letter >> 6 & 0x3F)), char(0x80 | (letter & 0x3F))};
    return {char(0xF0 | letter >> 18), char(0x80 | (letter >> 12 & 0x3F)), char(0x80 | (letter >> 6 & 0x3F)),
            char(0x80 | (letter & 0x3F))};
}

namespace {

// Capitals and small letters lie 32 apart in the older blocks and next to each other in the newer ones,
// nearly always the capital first.
char32_t InCase(char32_t letter, bool upper) {
    auto within = [letter](char32_t from, char32_t to) { return letter >= from && letter <= to; };
    // The gaps at 0xD7 and 0xF7 are the signs × and ÷, which also lie 32 apart but are no letters.
    if (within('A', 'Z') || within('a', 'z') || within(0xC0, 0xD6) || within(0xD8, 0xDE) ||
        within(0xE0, 0xF6) || within(0xF8, 0xFE))
        return upper ? letter & ~char32_t(32) : letter | 32;
    // This pair is 0x1AF and 0x1B0, with the capital odd, so the rule of the lowest bit below
    // cannot serve it.
    if (letter == U'Ư' || letter == U'ư') return upper ? U'Ư' : U'ư';
    if (within(0x100, 0x12F) || within(0x1A0, 0x1A5) || within(0x1EA0, 0x1EFF))
        return upper ? letter & ~char32_t(1) : letter | 1;
    return letter;
}

std::string InCase(std::string_view text, bool upper) {
    std::string result;
    for (size_t at = 0; at < text.size();) result += ToUtf8(InCase(NextLetter(text, at), upper));
    return result;
}

}  // namespace

std::string ToUpperCase(std::string_view text) { return InCase(text, true); }
std::string ToLowerCase(std::string_view text) { return InCase(text, false); }

}  // namespace engine
