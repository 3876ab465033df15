#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Texts under keys that survive the end of the program, in one SQLite file. Flush puts all changes on disk
// together: a crash at any moment leaves the state before it or the one after it.
class Preferences {
public:
    static std::string GetText(const std::string& key, const std::string& orElse = "");
    static int GetInt(const std::string& key, int orElse = 0);
    static float GetFloat(const std::string& key, float orElse = 0);
    static void SetText(const std::string& key, const std::string& value);
    static void SetInt(const std::string& key, int value);
    static void SetFloat(const std::string& key, float value);
    static bool Has(const std::string& key);
    static void Delete(const std::string& key);
    static void DeleteAll();
    // False when the disk refused; the changes are kept and written with the next flush.
    static bool Flush();
    // False when the file can't be opened, as while another run of the game has it. Nothing is read from it
    // or written to it then.
    static bool CanSave();

    // For the main loop. An empty folder keeps everything in memory. Close flushes.
    static void Open(const std::filesystem::path& folder);
    static void Close();
};

}  // namespace engine
