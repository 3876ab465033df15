#pragma once
#include <string>
#include <string_view>

// Texts are UTF-8 everywhere; these are for those who must look at single letters.
namespace engine {

// The letter at the place, which moves on behind it. Broken text gives question marks.
char32_t NextLetter(std::string_view text, size_t& at);
std::string ToUtf8(char32_t letter);

// In the other case, for the Latin letters of European languages and Vietnamese; all else stays.
std::string ToUpperCase(std::string_view text);
std::string ToLowerCase(std::string_view text);

}  // namespace engine
