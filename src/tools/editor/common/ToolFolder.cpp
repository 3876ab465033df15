#include "tools/editor/common/ToolFolder.h"

#include <set>

#include "engine/base/Log.h"
#include "engine/data/Resources.h"
#include "engine/storage/Files.h"
#include "framework/common/Text.h"
#include "model/ConfigGP.h"

namespace fs = std::filesystem;
using engine::Log;
using Utilities::Common::ToLower;

namespace {

// The reader of records tells only the log of what does not fit.
class MisfitWatch {
public:
    MisfitWatch() { Log::Written().Add({this, &MisfitWatch::Hear}); }
    ~MisfitWatch() { Log::Written().Remove({this, &MisfitWatch::Hear}); }
    bool heardError = false;

private:
    void Hear(engine::LogLevel level, std::string_view) { heardError |= level >= engine::LogLevel::Error; }
};

}  // namespace

ToolFolder ToolFolder::Stages() { return {ConfigGP::pathDirStage, ConfigGP::nameFileStage}; }
ToolFolder ToolFolder::Worlds() { return {ConfigGP::pathDirWorld, ConfigGP::nameFileWorld}; }
ToolFolder ToolFolder::Grids() { return {ConfigGP::pathDirFidingPath, ConfigGP::nameFileFidingPath}; }

fs::path ToolFolder::File(int id) const { return ConfigGP::GetFileTool(mFolder, mName, id); }

std::vector<fs::path> ToolFolder::Files() const {
    std::vector<fs::path> files;
    std::error_code error;
    for (fs::directory_iterator at(File(0).parent_path(), error), end; !error && at != end;
         at.increment(error))
        files.push_back(at->path());
    return files;
}

std::vector<int> ToolFolder::List() const {
    std::set<int> ids;
    std::string word = ToLower(mName);
    for (const fs::path& file : Files()) {
        std::string name = ToLower(file.stem().string());
        size_t found = name.find(word);
        if (found == name.npos || ToLower(file.extension().string()) != ".json") continue;
        if (auto id = Utilities::Common::ParseInt(name.substr(found + word.size()))) ids.insert(*id);
    }
    return {ids.begin(), ids.end()};
}

std::optional<fs::path> ToolFolder::Find(int id) const {
    if (std::error_code none; fs::exists(File(id), none)) return File(id);
    std::string wanted = ToLower(File(id).filename().string());
    for (const fs::path& file : Files())
        if (ToLower(file.filename().string()) == wanted) return file;
    return std::nullopt;
}

bool ToolFolder::Has(int id) const { return Find(id).has_value(); }

bool ToolFolder::Read(int id,
                      const std::function<void(const engine::Json&, const engine::JsonPlace&)>& read) const {
    int firstId = std::string_view(mName) == ConfigGP::nameFileFidingPath ? 0 : 1;  // grid 0 is the fallback
    auto file = id >= firstId ? Find(id) : std::nullopt;
    if (std::error_code none; !file || !fs::is_regular_file(*file, none)) return false;
    auto text = engine::Resources::ReadFile(*file);
    if (!text) return false;
    std::string name = file->string();
    MisfitWatch watch;
    engine::Json json = engine::ParseJson(*text, {name});
    if (!watch.heardError) read(json, {name});
    return !watch.heardError;
}

bool ToolFolder::Write(int id, const std::string& text) const {
    Log::Info(text);
    std::error_code none;
    fs::create_directories(File(id).parent_path(), none);
    // The battle knows the file by one spelling only.
    if (auto found = Find(id); found && *found != File(id)) fs::rename(*found, File(id), none);
    return engine::Files::Write(File(id), text + "\n");
}

bool ToolFolder::Delete(int id) const {
    auto file = Find(id);
    Log::Info(file ? file->string() + " file exists, deleting..."
                   : "no " + File(id).string() + " file exists");
    std::error_code error;
    if (file) fs::remove(*file, error);
    if (error) Log::Error("The file " + file->string() + " was not deleted: " + error.message());
    return !error;
}
