/*
 * Keeps pairs of key and text in one JSON document, stored under a single key of the preferences.
 * The document is read once, when the instance is made, and lookups then work on the copy in
 * memory. Keys and texts are both held encrypted: a lookup encrypts the key it is given and
 * compares that. Changes reach the preferences with SaveAll.
 */
#include "framework/data/savers/PreferenceSaver.h"

#include <algorithm>

#include "engine/storage/Preferences.h"
#include "framework/data/savers/DataSaverContainer.h"

namespace Utilities::Pattern::Data {

using engine::Json;
using engine::Preferences;

PreferenceSaver& PreferenceSaver::Instance() {
    // The constructor reads the preferences, so they must be ready before the first call.
    static PreferenceSaver instance;
    return instance;
}

PreferenceSaver::PreferenceSaver() {
    std::string text = Preferences::GetText(KEY);
    if (text.empty()) return;
    Json json = engine::TryParseJson(text);
    if (json.is_object())
        engine::ReadJson(json, mDocument, engine::JsonPlace{KEY});
    else
        DataSaverContainer::SetAside(KEY, text);
}

int PreferenceSaver::Find(const std::string& finalKey) const {
    auto found = std::ranges::find(mDocument.data, finalKey, &KeyValue::k);
    return found == mDocument.data.end() ? -1 : int(found - mDocument.data.begin());
}
// Works only if the cipher gives the same result for the same key each time.
int PreferenceSaver::FindIndex(const std::string& key) const { return Find(mEncryption.Encrypt(key)); }

// Takes key and text in the form in which they are kept, so they must already be encrypted.
void PreferenceSaver::SetFinal(const std::string& finalKey, const std::string& finalText) {
    if (int index = Find(finalKey); index >= 0)
        mDocument.data[size_t(index)].v = finalText;
    else
        mDocument.data.push_back({finalKey, finalText});
    mIsChanged = true;
}

std::string PreferenceSaver::GetString(const std::string& key, const std::string& orElse) const {
    int index = FindIndex(key);
    // A text that can't be decrypted gives orElse, just like a missing key.
    return index < 0 ? orElse : mEncryption.Decrypt(mDocument.data[size_t(index)].v).value_or(orElse);
}
float PreferenceSaver::GetNumber(const std::string& key, float orElse) const {
    return Common::ParseFloat(GetString(key)).value_or(orElse);
}
bool PreferenceSaver::GetBoolean(const std::string& key, bool orElse) const {
    return Common::ParseBool(GetString(key)).value_or(orElse);
}
engine::Vec3 PreferenceSaver::GetVector3(const std::string& key, engine::Vec3 orElse) const {
    Json json = engine::TryParseJson(GetString(key));
    // Reads into orElse, which is this method's own copy, so the caller's vector is not touched.
    if (json.is_object()) engine::ReadJson(json, orElse, engine::JsonPlace{key});
    return orElse;
}

void PreferenceSaver::DeleteKey(const std::string& key) {
    if (int index = FindIndex(key); index >= 0) {
        // Later pairs move down by one, so an index must not be kept across calls.
        mDocument.data.erase(mDocument.data.begin() + index);
        mIsChanged = true;
    }
}

void PreferenceSaver::DeleteAll() {
    Preferences::Delete(KEY);
    Preferences::Flush();
    mIsChanged = false;
}

void PreferenceSaver::SaveAll() {
    if (!mIsChanged) return;
    Preferences::SetText(KEY, engine::WriteJsonText(engine::WriteJson(mDocument)));
    // If the flush fails the change stays marked, and the next SaveAll writes the document again.
    mIsChanged = !Preferences::Flush();
}

}  // namespace Utilities::Pattern::Data
