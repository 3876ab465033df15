#include "engine/storage/Preferences.h"

#include <sqlite3.h>
#include <unistd.h>

#include <charconv>
#include <map>
#include <set>
#include <utility>

#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "engine/storage/Snapshot.h"
#include "engine/time/Time.h"

namespace engine {
namespace {

using Found = Preferences::Found;
using Obstacle = Preferences::Obstacle;

constexpr double kSecondsToRetry = 5;

struct Store {
    sqlite3* database = nullptr;
    std::map<std::string, std::string> values;
    std::set<std::string> changed;  // keys whose value, or absence, is not on disk yet
    std::filesystem::path file, copy;
    Found found = Found::Whole;
    Obstacle obstacle = Obstacle::None;
    double hinderedAt = 0;
    bool isStopped = false;
};

Store& TheStore() {
    static auto* store = new Store;
    return *store;
}

bool Execute(const char* sql) {
    return sqlite3_exec(TheStore().database, sql, nullptr, nullptr, nullptr) == SQLITE_OK;
}

// Runs a statement with these texts for its places; calls `row` for each row.
template <class Row>
bool Execute(const char* sql, std::initializer_list<const std::string*> texts, Row row) {
    sqlite3_stmt* statement = nullptr;
    if (sqlite3_prepare_v2(TheStore().database, sql, -1, &statement, nullptr) != SQLITE_OK) return false;
    int place = 0;
    for (const std::string* text : texts)
        sqlite3_bind_text(statement, ++place, text->data(), int(text->size()), SQLITE_STATIC);
    int result;
    while ((result = sqlite3_step(statement)) == SQLITE_ROW) row(statement);
    sqlite3_finalize(statement);
    return result == SQLITE_DONE;
}

// Whether a failure is the fault of the file's bytes, rather than of the disk or of another run.
bool IsDamage(int reason) {
    // One byte of the file's head can say that it must not be written.
    if (reason == SQLITE_READONLY)
        return access(TheStore().file.c_str(), W_OK) == 0 &&
               access(TheStore().file.parent_path().c_str(), W_OK) == 0;
    return reason == SQLITE_NOTADB || reason == SQLITE_CORRUPT || reason == SQLITE_ERROR ||
           reason == SQLITE_CONSTRAINT || reason == SQLITE_TOOBIG;
}

// Gives SQLITE_OK or why not. A new file has the checksum 0.
int OpenDatabase(Snapshot::Values& values, int32_t& checksum) {
    Store& store = TheStore();
    auto text = [](sqlite3_stmt* row, int column) {
        auto* start = reinterpret_cast<const char*>(sqlite3_column_text(row, column));
        return std::string(start ? start : "", size_t(sqlite3_column_bytes(row, column)));
    };
    bool opened = sqlite3_open(store.file.c_str(), &store.database) == SQLITE_OK;
    sqlite3_busy_timeout(store.database, 1000);
    // Locked for the whole run: each run writes what it read at its start, so a second one beside it would
    // undo what the first has saved.
    if (opened && Execute("PRAGMA locking_mode = EXCLUSIVE") && Execute("BEGIN EXCLUSIVE") &&
        Execute("COMMIT") && Execute("PRAGMA synchronous = FULL") &&
        Execute("CREATE TABLE IF NOT EXISTS preferences (key TEXT PRIMARY KEY, value TEXT) WITHOUT ROWID") &&
        Execute("PRAGMA user_version", {},
                [&](sqlite3_stmt* row) { checksum = sqlite3_column_int(row, 0); }) &&
        Execute("SELECT key, value FROM preferences", {},
                [&](sqlite3_stmt* row) { values[text(row, 0)] = text(row, 1); }))
        return SQLITE_OK;
    int reason = sqlite3_errcode(store.database);
    Log::Error("The preferences " + store.file.string() +
               " can't be read: " + sqlite3_errmsg(store.database));
    sqlite3_close(std::exchange(store.database, nullptr));
    values.clear();
    return reason;
}

// Removed, or another file lies in its place: what is written then can never be read again.
bool HasMoved() {
    int moved = 0;
    sqlite3_file_control(TheStore().database, "main", SQLITE_FCNTL_HAS_MOVED, &moved);
    if (moved) Log::Error("The preferences " + TheStore().file.string() + " are gone, and written anew");
    return moved;
}

// Puts all changes on disk together. Gives SQLITE_OK or why not.
int WriteChanges(int32_t checksum) {
    Store& store = TheStore();
    bool written =
        Execute("BEGIN IMMEDIATE") && Execute(("PRAGMA user_version = " + std::to_string(checksum)).c_str());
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
    if (store.obstacle == Obstacle::None)
        Log::Error(std::string("The preferences were not saved, and will be tried again: ") +
                   sqlite3_errmsg(store.database));
    if (!sqlite3_get_autocommit(store.database)) Execute("ROLLBACK");
    return reason;
}

// Where this run's file has gone, another run may have begun its own.
bool IsHeldByOtherRun(const std::filesystem::path& file) {
    sqlite3* other = nullptr;
    bool isHeld = sqlite3_open_v2(file.c_str(), &other, SQLITE_OPEN_READWRITE, nullptr) == SQLITE_OK &&
                  sqlite3_exec(other, "BEGIN EXCLUSIVE", nullptr, nullptr, nullptr) == SQLITE_BUSY;
    sqlite3_close(other);
    return isHeld;
}

// Keeps the damaged file for whoever can mend it, and begins a new one that shall hold all values. Gives
// SQLITE_OK or why not.
int ReplaceDatabase() {
    Store& store = TheStore();
    sqlite3_close(std::exchange(store.database, nullptr));
    for (const auto& [key, value] : store.values) store.changed.insert(key);
    Snapshot::Values none;
    int32_t checksum = 0;
    if (IsHeldByOtherRun(store.file)) return SQLITE_BUSY;
    std::error_code error;
    std::filesystem::create_directories(store.file.parent_path(), error);
    bool hasRoom = !std::filesystem::exists(store.file, error) || Files::SetAside(store.file);
    return hasRoom ? OpenDatabase(none, checksum) : SQLITE_CANTOPEN;
}

void LeaveBeside() {
    Store& store = TheStore();
    store.file.replace_filename("preferences.other.sqlite");
    if (ReplaceDatabase() == SQLITE_OK && WriteChanges(Snapshot(store.values).Checksum()) == SQLITE_OK)
        Log::Warning("Another run holds the preferences; those of this one are left as " +
                     store.file.string());
}

// Gives SQLITE_OK or why there is no file to write to.
int ReadValues() {
    Store& store = TheStore();
    int32_t checksum = 0;
    int reason = OpenDatabase(store.values, checksum);
    if (reason != SQLITE_OK && !IsDamage(reason)) return reason;
    // A file without a checksum is new, unless a copy shows that something was saved before.
    std::error_code none;
    bool hasCopy = std::filesystem::exists(store.copy, none);
    if (reason == SQLITE_OK && (checksum ? checksum == Snapshot(store.values).Checksum() : !hasCopy))
        return SQLITE_OK;

    if (reason == SQLITE_OK)
        Log::Error("The preferences " + store.file.string() + " are not what was written");
    auto restored = Snapshot::Read(store.copy);
    if (hasCopy && !restored) Files::SetAside(store.copy);
    store.values = restored.value_or(Snapshot::Values());
    store.found = restored ? Found::Restored : Found::Lost;
    return ReplaceDatabase();
}

Obstacle ObstacleOf(int reason) {
    if (reason == SQLITE_BUSY || reason == SQLITE_LOCKED) return Obstacle::OtherRun;
    bool isFolder = reason == SQLITE_CANTOPEN || reason == SQLITE_READONLY || reason == SQLITE_PERM;
    return isFolder ? Obstacle::Folder : Obstacle::Disk;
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
    TheStore().file = folder / "preferences.sqlite";
    TheStore().copy = folder / "preferences.copy";
    if (int reason = ReadValues(); reason != SQLITE_OK) StopSaving(ObstacleOf(reason));
    Flush();
}

void Preferences::Close() {
    if (!Flush() && !IsStopped() && WhyNotSaved() == Obstacle::OtherRun) LeaveBeside();
    sqlite3_close(TheStore().database);
    TheStore() = {};
}

Found Preferences::WhatWasFound() { return TheStore().found; }
void Preferences::NoteLoss() { TheStore().found = Found::Lost; }
Obstacle Preferences::WhyNotSaved() { return TheStore().obstacle; }
bool Preferences::IsStopped() { return TheStore().isStopped; }

void Preferences::StopSaving(Obstacle reason) {
    sqlite3_close(std::exchange(TheStore().database, nullptr));
    TheStore().obstacle = reason;
    TheStore().isStopped = true;
}

bool Preferences::Flush() {
    Store& store = TheStore();
    if (IsStopped()) return false;
    if (store.file.empty()) return true;
    bool isWhole = store.database && !HasMoved();
    if (isWhole && store.changed.empty()) return true;
    Snapshot snapshot(store.values);
    int result = isWhole ? WriteChanges(snapshot.Checksum()) : SQLITE_CORRUPT;
    // All values are in memory, so damage that shows only now costs none of them.
    if (IsDamage(result) && (result = ReplaceDatabase()) == SQLITE_OK)
        result = WriteChanges(snapshot.Checksum());
    if (result != SQLITE_OK) {
        store.obstacle = ObstacleOf(result);
        store.hinderedAt = Time::SinceStart();
        return false;
    }
    store.obstacle = Obstacle::None;
    store.changed.clear();
    snapshot.Write(store.copy);
    return true;
}

void Preferences::RetryIfDue() {
    bool isDue = Time::SinceStart() - TheStore().hinderedAt >= kSecondsToRetry;
    if (WhyNotSaved() != Obstacle::None && isDue) Flush();
}

bool Preferences::Has(const std::string& key) { return TheStore().values.contains(key); }

std::string Preferences::GetText(const std::string& key, const std::string& orElse) {
    auto found = TheStore().values.find(key);
    return found == TheStore().values.end() ? orElse : found->second;
}
int Preferences::GetInt(const std::string& key, int orElse) { return Parse(GetText(key), orElse); }
float Preferences::GetFloat(const std::string& key, float orElse) { return Parse(GetText(key), orElse); }

void Preferences::SetText(const std::string& key, const std::string& value) {
    auto [place, isNew] = TheStore().values.try_emplace(key, value);
    if (!isNew && place->second == value) return;
    place->second = value;
    TheStore().changed.insert(key);
}
void Preferences::SetInt(const std::string& key, int value) { SetText(key, std::to_string(value)); }
void Preferences::SetFloat(const std::string& key, float value) {
    char text[32];
    SetText(key, std::string(text, std::to_chars(text, text + sizeof text, value).ptr));
}

void Preferences::Delete(const std::string& key) {
    if (TheStore().values.erase(key)) TheStore().changed.insert(key);
}

}  // namespace engine
