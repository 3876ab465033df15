#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Texts under keys that survive the end of the program, in one SQLite file. Flush puts all changes on disk
// together: a crash at any moment leaves the state before it or the one after it.
//
// The file carries a checksum, and a copy of the last good state lies beside it. A file that does not read,
// or not as it was written, is kept under another name and the copy takes its place. One that is removed or
// replaced during the run is written anew, but not while another run holds what lies there now.
class Preferences {
public:
    // What Open found.
    enum class Found {
        Whole,     // or nothing yet
        Restored,  // damaged; the copy is in use
        Lost       // damaged, and the copy too; or what was written is of no use
    };

    static std::string GetText(const std::string& key, const std::string& orElse = "");
    static int GetInt(const std::string& key, int orElse = 0);
    static float GetFloat(const std::string& key, float orElse = 0);
    static void SetText(const std::string& key, const std::string& value);
    static void SetInt(const std::string& key, int value);
    static void SetFloat(const std::string& key, float value);
    static bool Has(const std::string& key);
    static void Delete(const std::string& key);
    static Found WhatWasFound();
    static void NoteLoss();  // for whoever can't read a text that the file keeps well

    // False when something is in the way. The changes are kept then, and tried again every few seconds.
    static bool Flush();
    enum class Obstacle { None, Disk, Folder, OtherRun, BrokenAssets };
    static Obstacle WhyNotSaved();
    // For a run that would spoil what is kept: from here on it writes nothing more, and tries nothing again.
    // Open does so where the file can't be had.
    static void StopSaving(Obstacle reason);
    static bool IsStopped();

    // For the main loop. An empty folder keeps everything in memory. Close flushes; where another run holds
    // the file, it leaves the values beside it, as preferences.other.sqlite.
    static void Open(const std::filesystem::path& folder);
    static void RetryIfDue();
    static void Close();
};

}  // namespace engine
