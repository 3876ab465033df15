/*
 * Finds files below one root folder, reads them whole and holds the cache of records that Load
 * fills. A path without its ending goes through Find to ReadFile, and for records on to ParseJson.
 * Root and cache are function statics, made at first use.
 */
#include "engine/data/Resources.h"

#include <fstream>
#include <map>
#include <sstream>

#include "engine/base/Log.h"

namespace engine {
namespace {
std::filesystem::path& RootPath() {
    static std::filesystem::path root = "assets";
    return root;
}
}  // namespace

void Resources::SetRoot(std::filesystem::path root) { RootPath() = std::move(root); }
const std::filesystem::path& Resources::Root() { return RootPath(); }

std::optional<std::filesystem::path> Resources::Find(std::string_view path,
                                                     std::initializer_list<const char*> endings) {
    for (const char* ending : endings) {
        auto file = Root() / (std::string(path) + ending);
        // With an error code, a path that cannot be looked at counts as absent instead of
        // throwing.
        std::error_code none;
        if (std::filesystem::is_regular_file(file, none)) return file;
    }
    return std::nullopt;
}

std::optional<std::string> Resources::ReadFile(const std::filesystem::path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream) return std::nullopt;
    std::ostringstream text;
    text << stream.rdbuf();
    return std::move(text).str();
}

std::optional<std::string> Resources::Text(std::string_view path) {
    auto file = Find(path, {".json", ".txt"});
    return file ? ReadFile(*file) : std::nullopt;
}

void Resources::NoteMissing(const std::string& path) { Log::Error("There is no resource " + path); }

Json Resources::ReadRecord(const std::string& path) {
    if (auto text = Text(path)) return ParseJson(*text, JsonPlace{path});
    NoteMissing(path);
    return nullptr;
}

std::map<std::pair<std::string, std::type_index>, Resources::Asset>& Resources::Assets() {
    static std::map<std::pair<std::string, std::type_index>, Asset> assets;
    return assets;
}

Resources::Asset& Resources::Cached(const std::string& path, std::type_index type) {
    // The type is part of the key because Load casts the untyped record back to T. Map entries
    // stay in place, so the reference holds even when reading one record loads others.
    return Assets()[{path, type}];
}
// The cache owns the records, so pointers that Load gave out must not be used after this.
void Resources::Clear() { Assets().clear(); }

}  // namespace engine
