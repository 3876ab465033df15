#pragma once
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

// Files that the game writes.
namespace engine {

class Files {
public:
    // Writes beside the file and renames, so that a crash leaves the old text or the new one. False and a log
    // line when the disk refuses.
    static bool Write(const std::filesystem::path& file, std::string_view text);
    // Renames a file that does not read to a name of its own and says so in the log.
    static bool SetAside(const std::filesystem::path& file);
    // The user's folder for this game, which Engine was told.
    static const std::filesystem::path& DataFolder();
    static void SetDataFolder(std::filesystem::path folder);
    // The file of that name in it. None, and an error in the log, for a name that could lead elsewhere; none
    // too while the game keeps everything in memory.
    static std::optional<std::filesystem::path> InDataFolder(std::string_view name);
};

}  // namespace engine
