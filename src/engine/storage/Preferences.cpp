#include "engine/storage/Preferences.h"

#include <sqlite3.h>

#include <charconv>
#include <map>
#include <set>
#include <utility>

#include "engine/base/Log.h"
#include "engine/data/Json.h"
#include "engine/storage/Files.h"

namespace engine {
namespace {

struct Store {
    sqlite3* database = nullptr;
    std::map<std::string, std::string> values;
    std::set<std::string> changed;  // keys whose value, or absence, is not on disk yet
    std::filesystem::path file;
    bool isOutOfReach = false;  // there should be a file, but it can't be opened in this run
};

Store& Get() {
    static auto* store = new Store;
    return *store;
}

bool Execute(const char* sql) {
    return sqlite3_exec(Get().database, sql, nullptr, nullptr, nullptr) == SQLITE_OK;
}

// Runs a statement with these texts for its places; calls `row` for each row.
template <class Row>
bool Execute(const char* sql, std::initializer_list<const std::string*> texts, Row row) {
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v2(Get().database, sql, -1, &statement, nullptr) != SQLITE_OK) return false;
    int place = 0;
    for (const std::string* text : texts)
        sqlite3_bind_text(statement, ++place, text->data(), int(text->size()), SQLITE_STATIC);
    int result;
    while ((result = sqlite3_step(statement)) == SQLITE_ROW) row(statement);
    sqlite3_finalize(statement);
    return result == SQLITE_DONE;
}

enum class Opened { Yes, Damaged, OutOfReach };

Opened OpenDatabase(const std::filesystem::path& file) {
    Store& store = Get();
    auto text = [](sqlite3_stmt* row, int column) {
        auto* start = reinterpret_cast<const char*>(sqlite3_column_text(row, column));
        return std::string(start ? start : "", size_t(sqlite3_column_bytes(row, column)));
    };
    bool opened = sqlite3_open(file.c_str(), &store.database) == SQLITE_OK;
    sqlite3_busy_timeout(store.database, 1000);
    // Locked for the whole run: each run writes what it read at its start, so a second one beside it would
    // undo what the first has saved.
    if (opened && Execute("PRAGMA locking_mode = EXCLUSIVE") && Execute("BEGIN EXCLUSIVE") &&
        Execute("COMMIT") && Execute("PRAGMA synchronous = FULL") &&
        Execute("CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID") &&
        Execute("SELECT key, value FROM preferences", {},
                [&](sqlite3_stmt* row) { store.values[text(row, 0)] = text(row, 1); }))
        return Opened::Yes;
    int reason = sqlite3_errcode(store.database);
    Log::Error("The preferences " + file.string() + " can't be read: " + sqlite3_errmsg(store.database));
    sqlite3_close(store.database);
    store.database = nullptr;
    store.values.clear();
    bool isDamaged = reason == SQLITE_NOTADB || reason == SQLITE_CORRUPT || reason == SQLITE_ERROR;
    return isDamaged ? Opened::Damaged : Opened::OutOfReach;
}

// Puts all changes on disk together. Gives SQLITE_OK or why not.
int WriteChanges() {
    Store& store = Get();
    bool written = Execute("BEGIN IMMEDIATE");
    auto ignore = [](sqlite3_stmt*) {};
    for (const std::string& key : store.changed) {
        if (!written) break;
        auto found = store.values.find(key);
        written =
            found == store.values.end()
                ? Execute("DELETE FROM preferences WHERE key = ?", {&key}, ignore)
                : Execute("INSERT OR REPLACE INTO preferences VALUES (?, ?)", {&key, &found->second}, ignore);
    }
    if (written && Execute("COMMIT")) return SQLITE_OK;
    int reason = sqlite3_errcode(store.database);
    Log::Error(std::string("The preferences were not saved, and will be tried again: ") +
               sqlite3_errmsg(store.database));
    if (!sqlite3_get_autocommit(store.database)) Execute("ROLLBACK");
    return reason;
}

// Begins a new file that shall hold all values.
bool ReplaceDatabase() {
    Store& store = Get();
    auto values = store.values;
    sqlite3_close(std::exchange(store.database, nullptr));
    store.isOutOfReach = !Files::SetAside(store.file) || OpenDatabase(store.file) != Opened::Yes;
    store.values = std::move(values);
    for (const auto& [key, value] : store.values) store.changed.insert(key);
    return !store.isOutOfReach;
}

template <class Number>
Number Parse(const std::string& text, Number orElse) {
    Number value;
    auto end = std::from_chars(text.data(), text.data() + text.size(), value);
    return end.ec == std::errc() && end.ptr == text.data() + text.size() ? value : orElse;
}

}  // namespace

void Preferences::Open(const std::filesystem::path& folder) {
    Close();
    if (folder.empty()) return;
    std::error_code none;
    std::filesystem::create_directories(folder, none);
    auto file = folder / "preferences.sqlite";
    Get().file = file;
    Opened opened = OpenDatabase(file);
    // A damaged file is kept for whoever can mend it; the game goes on with a new one. A file that is only
    // locked is whole and stays.
    if (opened == Opened::Damaged && Files::SetAside(file)) opened = OpenDatabase(file);
    Get().isOutOfReach = opened != Opened::Yes;
}

void Preferences::Close() {
    Store& store = Get();
    if (store.database) {
        Flush();
        sqlite3_close(store.database);
    }
    store = {};
}

bool Preferences::CanSave() { return !Get().isOutOfReach; }

bool Preferences::Flush() {
    Store& store = Get();
    if (store.isOutOfReach) return false;
    if (!store.database || store.changed.empty()) return true;
    int result = WriteChanges();
    // All values are in memory, so damage that shows only now costs none of them.
    if (result == SQLITE_CORRUPT && ReplaceDatabase()) result = WriteChanges();
    if (result != SQLITE_OK) return false;
    store.changed.clear();
    return true;
}

bool Preferences::Has(const std::string& key) { return Get().values.contains(key); }

std::string Preferences::GetText(const std::string& key, const std::string& orElse) {
    auto found = Get().values.find(key);
    return found == Get().values.end() ? orElse : found->second;
}
int Preferences::GetInt(const std::string& key, int orElse) { return Parse(GetText(key), orElse); }
float Preferences::GetFloat(const std::string& key, float orElse) { return Parse(GetText(key), orElse); }

void Preferences::SetText(const std::string& key, const std::string& value) {
    auto [place, isNew] = Get().values.try_emplace(key, value);
    if (!isNew && place->second == value) return;
    place->second = value;
    Get().changed.insert(key);
}
void Preferences::SetInt(const std::string& key, int value) { SetText(key, std::to_string(value)); }
void Preferences::SetFloat(const std::string& key, float value) {
    char text[32];
    SetText(key, std::string(text, std::to_chars(text, text + sizeof text, value).ptr));
}

void Preferences::Delete(const std::string& key) {
    if (Get().values.erase(key)) Get().changed.insert(key);
}
void Preferences::DeleteAll() {
    while (!Get().values.empty()) Delete(std::string(Get().values.begin()->first));
}

}  // namespace engine
