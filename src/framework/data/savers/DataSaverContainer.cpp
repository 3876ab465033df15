/*
 * Owns the open savers and moves their texts to and from storage. Put hands a text to the storages
 * that are switched on, and a flush then brings the preferences to disk: once for all changed
 * savers in Save, once for each text in SetData. The list of ids is stored as well and outlasts
 * the savers, so backup, log and import also reach slots that have no saver open. An import writes
 * below the open savers and then makes them read again.
 */
#include "framework/data/savers/DataSaverContainer.h"

#include <algorithm>

#include "engine/data/Resources.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "framework/common/JsonHelper.h"
#include "framework/data/savers/BinarySaver.h"

namespace Utilities::Pattern::Data {

using Common::Format;
using Common::JsonHelper;
using engine::Preferences;

std::map<std::string, std::unique_ptr<DataSaver>>& DataSaverContainer::Savers() {
    // Made at the first call, so savers can be created even while other static objects are being
    // set up.
    static std::map<std::string, std::unique_ptr<DataSaver>> savers;
    return savers;
}

DataSaver* DataSaverContainer::CreateSaver(const std::string& id,
                                           std::shared_ptr<const IEncryption> encryption) {
    if (GetSaver(id)) {
        engine::Log::Error("Saver " + id + " Existed");
        return nullptr;
    }
    StoreSaverKey(id);
    // The constructor reads the stored text at once, so the choice of storage must be made before
    // this. The map owns the saver, and the pointer is good until RemoveSaver.
    return (Savers()[id] = std::make_unique<DataSaver>(id, std::move(encryption))).get();
}

DataSaver* DataSaverContainer::GetSaver(const std::string& id) {
    auto found = Savers().find(id);
    return found == Savers().end() ? nullptr : found->second.get();
}

// Destroys the saver along with its unsaved changes. Values that name it by id find no saver from
// then on.
void DataSaverContainer::RemoveSaver(const std::string& id) { Savers().erase(id); }

// ---- storage

std::string DataSaverContainer::GetData(const std::string& id) {
    std::string text = USE_BINARY ? BinarySaver::LoadBinary(id) : "";
    // The fallback finds a text that went to the preferences before files were switched on.
    return text.empty() && USE_PREFERENCES ? Preferences::GetText(id) : text;
}

// Preferences reach the disk with their next flush.
bool DataSaverContainer::Put(const std::string& id, const std::string& text) {
    if (USE_PREFERENCES) Preferences::SetText(id, text);
    // Only the file can fail here; trouble with the preferences shows when they are flushed.
    return !USE_BINARY || BinarySaver::SaveBinary(text, id);
}

bool DataSaverContainer::SetData(const std::string& id, const std::string& text) {
    bool written = Put(id, text);
    // Flush stands first so that it runs even when the file could not be written.
    return Preferences::Flush() && written;
}

bool DataSaverContainer::Save() {
    std::vector<DataSaver*> written;
    bool all = true;
    for (auto& [id, saver] : Savers()) {
        if (!saver->mIsChanged) continue;
        if (Put(id, JsonHelper::ListToJson(saver->mList)))
            written.push_back(saver.get());
        else
            all = false;
    }
    // Runs even if no saver has changed. If it fails, all the change flags stay set and the next
    // Save writes those savers again.
    if (!Preferences::Flush()) return false;  // with what others keep in them beside the savers
    // Only savers whose text was put are cleared; one whose file failed stays marked for the next
    // Save.
    for (DataSaver* saver : written) saver->mIsChanged = false;
    return all;
}

void DataSaverContainer::SetAside(const std::string& id, const std::string& text) {
    std::string key;
    for (int i = 1;; ++i) {
        key = id + ".unreadable-" + std::to_string(i);
        // Stops at the first number that is free or already holds this same text. A damaged save
        // that is read at every start thus takes up one key, while a different text under
        // "unreadable-1" leads to "unreadable-2".
        if (std::string kept = GetData(key); kept.empty() || kept == text) break;
    }
    // This key does not enter the list of ids, so backups leave it out.
    SetData(key, text);
    engine::Log::Error("The save " + id + " can't be read. Its text is kept under " + key);
    Preferences::NoteLoss();
}

void DataSaverContainer::StoreSaverKey(const std::string& id) {
    auto ids = GetSaverKeys();
    if (std::ranges::find(ids, id) != ids.end()) return;
    std::string stored = Preferences::GetText(NOTHING);
    // The ids "a" and "b" are stored as "a:b", so an id must not contain a colon: it would be read
    // back as two.
    Preferences::SetText(NOTHING, stored.empty() ? id : stored + ":" + id);
    Preferences::Flush();
}

std::vector<std::string> DataSaverContainer::GetSaverKeys() {
    auto ids = Common::Split(Preferences::GetText(NOTHING), ':');
    std::erase(ids, "");
    return ids;
}

// ---- all savers at once

std::string DataSaverContainer::GetAllData() {
    std::vector<KeyValue> texts;
    // Takes what is stored, not what the savers hold in memory, so unsaved changes are missing.
    // Each text is a whole slot, still encrypted if its saver has a cipher.
    for (const std::string& id : GetSaverKeys()) texts.push_back({id, GetData(id)});
    return JsonHelper::ListToJson(texts);
}

std::vector<KeyValue> DataSaverContainer::GetAllDataKeyValues(const std::string& id) {
    // A text that does not read gives an empty list here and is not set aside.
    return JsonHelper::GetJsonList<KeyValue>(GetData(id)).value_or(std::vector<KeyValue>());
}

std::map<std::string, std::vector<KeyValue>> DataSaverContainer::GetAllDataKeyValues() {
    std::map<std::string, std::vector<KeyValue>> lists;
    for (const std::string& id : GetSaverKeys()) lists[id] = GetAllDataKeyValues(id);
    return lists;
}

void DataSaverContainer::LogData() {
    auto ids = GetSaverKeys();
    for (const std::string& id : ids) engine::Log::Info(Format("Key {0}: {1}", id, GetData(id)));
    if (ids.empty()) engine::Log::Info("No Data");
}

void DataSaverContainer::DeleteAll() {
    // Reaches only the open savers; a stored slot without one keeps its text.
    for (auto& [id, saver] : Savers()) saver->RemoveAll();
}

// ---- backups

bool DataSaverContainer::BackupData(const std::filesystem::path& file) {
    std::string text = GetAllData();
    if (!engine::Files::Write(file, text + "\n")) return false;
    engine::Log::Info("Backup Success full\n" + text);
    return true;
}

bool DataSaverContainer::RestoreData(const std::filesystem::path& file) {
    auto text = engine::Resources::ReadFile(file);
    return text && ImportData(*text);
}

bool DataSaverContainer::ImportData(const std::string& text) {
    auto ids = GetSaverKeys();
    std::vector<DataSaver*> imported;
    bool any = false;
    for (const KeyValue& pair : JsonHelper::GetJsonList<KeyValue>(text).value_or(std::vector<KeyValue>())) {
        DataSaver* saver = GetSaver(pair.k);
        bool known = saver || std::ranges::find(ids, pair.k) != ids.end();
        // An empty text is accepted, because GetAllData writes one for a slot that stores nothing.
        if (!known || !(pair.v.empty() || JsonHelper::GetJsonList<KeyValue>(pair.v))) {
            engine::Log::Error("A backup's entry " + pair.k + " is no save of this game");
            continue;
        }
        if (!Put(pair.k, pair.v)) continue;
        engine::Log::Info(Format("Restored {0}\n{1}", pair.k, pair.v));
        // A slot without an open saver needs no more than the write: its saver reads the text when
        // it is created.
        if (saver) imported.push_back(saver);
        any = true;
    }
    if (any) Preferences::Flush();
    // Drops the unsaved changes of these savers and raises their generation, so remembered places
    // are looked up anew. Values already in memory keep their contents until they are reloaded.
    for (DataSaver* saver : imported) saver->Reread();
    return any;
}

}  // namespace Utilities::Pattern::Data
