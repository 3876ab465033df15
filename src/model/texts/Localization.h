#pragma once
#include <string>
#include <string_view>
#include <vector>

// The keys that code asks for by name. All others are made of a word and a number, or stand in a template.
// clang-format off
#define TEXT_KEYS(KEY)                                                                          \
    KEY(CASH) KEY(DRAG_ITEM) KEY(GOLD) KEY(IGNORE) KEY(LOAD) KEY(LOSE_ALONE) KEY(LOSE_GIFT)     \
    KEY(LOSE_RESCUE) KEY(LOSE_SEND) KEY(NOTIFICATION) KEY(PRE_RANDOM_UNIT) KEY(PRE_UNIT)        \
    KEY(QUIT_BATTLE) KEY(QUIT_RUN) KEY(UNIT_TALK_UNHURT) KEY(UNLOCK_RANDOM_UNIT) KEY(UNLOCK_UNIT)
// clang-format on

// The game's texts in the player's language. A language is one file of texts by key.
class Localization {
public:
#define NAME_KEY(key) static constexpr std::string_view key = #key;
    TEXT_KEYS(NAME_KEY)
#undef NAME_KEY
    static constexpr int NONE = -1;
    static constexpr const char* defaultLanguage = "english";  // also for whatever another language lacks

    static bool HasLanguage(const std::string& language);
    static std::string currentLanguage();
    static void currentLanguage(const std::string& language);  // "english" or "vietnamease"

    // All keys, in the order of the default language's file, and their texts.
    static const std::vector<std::string>& idString();
    static const std::vector<std::string>& GetTexts();
    static void Init() { GetTexts(); }

    static bool Has(std::string_view key) { return Find(key) != NONE; }
    // An unknown key is logged and gives an empty text, and so does a place that is none.
    static std::string Get(int index);
    static std::string Get(std::string_view key);
    static std::string Get(std::string_view key, int& index);  // NONE for an unknown key

private:
    static int Find(std::string_view key);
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
