#include "engine/storage/Files.h"

#include <fcntl.h>
#include <unistd.h>

#include <chrono>

#include "engine/base/Log.h"

namespace engine {
namespace {

std::filesystem::path& Folder() {
    static std::filesystem::path folder;
    return folder;
}

bool WriteAndSync(const std::filesystem::path& file, std::string_view text) {
    int handle = open(file.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    if (handle < 0) return false;
    bool written = true;
    while (written && !text.empty()) {
        ssize_t count = write(handle, text.data(), text.size());
        if (count < 0 && errno == EINTR) continue;
        written = count > 0;
        if (written) text.remove_prefix(size_t(count));
    }
    written = written && fsync(handle) == 0;
    return close(handle) == 0 && written;
}

}  // namespace

bool Files::Write(const std::filesystem::path& file, std::string_view text) {
    auto beside = file;
    beside += ".new";
    std::error_code error;
    if (WriteAndSync(beside, text))
        std::filesystem::rename(beside, file, error);
    else
        error = std::error_code(errno, std::generic_category());
    if (!error) return true;
    Log::Error("The file " + file.string() + " was not written: " + error.message());
    std::filesystem::remove(beside, error);
    return false;
}

bool Files::SetAside(const std::filesystem::path& file) {
    auto aside = file;
    auto now = std::chrono::system_clock::now().time_since_epoch();
    aside +=
        ".unreadable-" + std::to_string(std::chrono::duration_cast<std::chrono::milliseconds>(now).count());
    std::error_code error;
    std::filesystem::rename(file, aside, error);
    if (error)
        Log::Error("The file " + file.string() + " can't be set aside: " + error.message());
    else
        Log::Warning("The file " + file.string() + " was set aside as " + aside.string());
    return !error;
}

const std::filesystem::path& Files::DataFolder() { return Folder(); }
void Files::SetDataFolder(std::filesystem::path folder) { Folder() = std::move(folder); }

std::optional<std::filesystem::path> Files::InDataFolder(std::string_view name) {
    if (name.empty() || name.find_first_of("/\\:") != name.npos || name.find("..") != name.npos) {
        Log::Error("No file can be named \"" + std::string(name) + "\"");
        return std::nullopt;
    }
    return Folder().empty() ? std::nullopt : std::optional(Folder() / name);
}

}  // namespace engine
