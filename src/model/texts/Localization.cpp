#include "model/texts/Localization.h"

#include <algorithm>
#include <map>

#include "engine/data/Resources.h"
#include "engine/storage/Preferences.h"
#include "framework/debug/Debug.h"

using Utilities::Common::Debug;

namespace {

constexpr const char* kLanguageKey = "currentLanguage";
constexpr const char* kFolder = "Data";

const std::map<std::string, const char*, std::less<>> languageDict{
    {"english", "Localization_english"},
    {"vietnamease", "Localization_vietnamease"},
};

std::string FileOf(const std::string& language) {
    auto found = languageDict.find(language);
    return found == languageDict.end() ? FileOf(Localization::defaultLanguage)
                                       : std::string(kFolder) + "/" + found->second;
}

struct Texts {
    std::vector<std::string> keys, texts;

    // A language's own texts over those of the default one.
    static engine::Json ReadFile(const std::string& path) {
        engine::Json all = engine::Json::object();
        for (const std::string& file : {FileOf(Localization::defaultLanguage), path})
            if (auto texts = engine::Resources::Load<engine::Json>(file); texts && texts->is_object())
                all.update(*texts);
        return all;
    }
};

}  // namespace

template <>
struct engine::JsonValue<Texts> {
    static void Read(const Json& json, Texts& texts, const JsonPlace& place) {
        for (const auto& [key, text] : json.items()) {
            texts.keys.push_back(key);
            ReadJson(text, texts.texts.emplace_back(), place.Member(key));
        }
    }
};

static const Texts& CurrentTexts() {
    return *engine::Resources::Load<Texts>(FileOf(Localization::currentLanguage()));
}

bool Localization::HasLanguage(const std::string& language) { return languageDict.contains(language); }

std::string Localization::currentLanguage() {
    return engine::Preferences::GetText(kLanguageKey, defaultLanguage);
}

void Localization::currentLanguage(const std::string& language) {
    if (language != currentLanguage()) engine::Preferences::SetText(kLanguageKey, language);
}

const std::vector<std::string>& Localization::idString() { return CurrentTexts().keys; }
const std::vector<std::string>& Localization::GetTexts() { return CurrentTexts().texts; }

int Localization::Find(std::string_view key) {
    const auto& keys = idString();
    auto found = std::ranges::find(keys, key);
    return found == keys.end() ? NONE : int(found - keys.begin());
}

std::string Localization::Get(int index) {
    const auto& texts = GetTexts();
    if (index >= 0 && index < int(texts.size())) return texts[size_t(index)];
    Debug::LogError("Not found id " + std::to_string(index));
    return {};
}

std::string Localization::Get(std::string_view key) {
    int index;
    return Get(key, index);
}

std::string Localization::Get(std::string_view key, int& index) {
    index = Find(key);
    if (index != NONE) return Get(index);
    Debug::LogError("Not found idString " + std::string(key));
    return {};
}

std::string LocalizationGetter::Find() {
    if (!mCheckKey) {
        mCheckKey = true;
        return Localization::Get(key, mIndex);
    }
    return mIndex == Localization::NONE ? "" : Localization::Get(mIndex);
}

std::string LocalizationGetter::GetCached(const std::string& key) {
    static std::map<std::string, LocalizationGetter> cachedTexts;
    std::string text = cachedTexts.try_emplace(key, key).first->second.Find();
    return text.empty() ? key : text;
}

std::string LocalizationGetter::Get() {
    std::string text = Find();
    if (text.empty()) return defaultStr;
    for (size_t at = 0; (at = text.find("\\n", at)) != std::string::npos;) text.replace(at, 2, 1, '\n');
    return text;
}
