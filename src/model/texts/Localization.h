#pragma once
#include <array>
#include <string>
#include <string_view>
#include <vector>

// The game's texts in the player's language. A language is one list of texts, in the order of the keys in
// LocalizationKeys.inc; whatever it lacks is empty.
class Localization {
public:
    enum ID : int {
        NONE = -1,
#define TEXT_KEY(name) name,
#include "model/texts/LocalizationKeys.inc"
#undef TEXT_KEY
    };
    static constexpr auto idString = std::to_array<const char*>({
#define TEXT_KEY(name) #name,
#include "model/texts/LocalizationKeys.inc"
#undef TEXT_KEY
    });
    static constexpr const char* defaultLanguage = "english";  // also for a language that is not there

    static bool HasLanguage(const std::string& language);
    static std::string currentLanguage();
    static void currentLanguage(const std::string& language);  // "english" or "vietnamease"

    static void Init() { GetTexts(); }
    static const std::vector<std::string>& GetTexts();

    // An unknown number or key is logged and gives an empty text.
    static std::string Get(int index);
    static std::string Get(std::string_view key);
    static std::string Get(std::string_view key, int& index);  // -1 for an unknown key
};

// One text that is shown again and again: finds its key once, and has something to show where the language
// has nothing.
class LocalizationGetter {
public:
    explicit LocalizationGetter(std::string key = {}, std::string defaultStr = {})
        : key(std::move(key)), defaultStr(std::move(defaultStr)) {}
    // "\n" in the language file begins a new line.
    std::string Get();
    // The text of a key as the language has it, or the key itself.
    static std::string GetCached(const std::string& key);

    std::string key, defaultStr;

private:
    std::string Find();  // empty where there is none

    int mIndex = Localization::NONE;
    bool mCheckKey = false;
};
