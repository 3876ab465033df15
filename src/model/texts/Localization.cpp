#include "model/texts/Localization.h"

#include <map>

#include "engine/data/Resources.h"
#include "engine/storage/Preferences.h"
#include "framework/debug/Debug.h"

using Utilities::Common::Debug;

namespace {

using Texts = std::vector<std::string>;

constexpr const char* kLanguageKey = "currentLanguage";
constexpr const char* kFolder = "Data";

const std::map<std::string, const char*, std::less<>> languageDict{
    {"english", "Localization_english"},
    {"vietnamease", "Localization_vietnamease"},
};

const Texts* Load(const std::string& language) {
    auto found = languageDict.find(language);
    if (found == languageDict.end()) return nullptr;
    return engine::Resources::Load<Texts>(std::string(kFolder) + "/" + found->second);
}

}  // namespace

bool Localization::HasLanguage(const std::string& language) { return languageDict.contains(language); }

std::string Localization::currentLanguage() {
    return engine::Preferences::GetText(kLanguageKey, defaultLanguage);
}

void Localization::currentLanguage(const std::string& language) {
    if (language != currentLanguage()) engine::Preferences::SetText(kLanguageKey, language);
}

const Texts& Localization::GetTexts() {
    static const Texts none;
    const Texts* texts = Load(currentLanguage());
    if (!texts) texts = Load(defaultLanguage);
    return texts ? *texts : none;
}

std::string Localization::Get(int index) {
    const Texts& texts = GetTexts();
    if (index >= 0 && index < int(texts.size())) return texts[size_t(index)];
    Debug::LogError("Not found id " + std::to_string(index));
    return {};
}

std::string Localization::Get(std::string_view key) {
    int index;
    return Get(key, index);
}

std::string Localization::Get(std::string_view key, int& index) {
    for (index = 0; index < int(idString.size()); ++index)
        if (key == idString[size_t(index)]) return Get(index);
    index = NONE;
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
