#include "tools/editor/common/ToolFolder.h"

#include <set>

#include "engine/data/Resources.h"
#include "engine/storage/Files.h"
#include "framework/common/Text.h"
#include "framework/debug/Debug.h"
#include "model/ConfigGP.h"

namespace fs = std::filesystem;
using Utilities::Common::Debug;
using Utilities::Common::ToLower;

ToolFolder ToolFolder::Stages() { return {ConfigGP::pathDirStage, ConfigGP::nameFileStage}; }
ToolFolder ToolFolder::Worlds() { return {ConfigGP::pathDirWorld, ConfigGP::nameFileWorld}; }
ToolFolder ToolFolder::Grids() { return {ConfigGP::pathDirFidingPath, ConfigGP::nameFileFidingPath}; }

ToolFolder ToolFolder::Unsaved() const {
    ToolFolder unsaved = *this;
    unsaved.mEnding = ".unsaved";
    return unsaved;
}

fs::path ToolFolder::File(int id) const { return ConfigGP::GetFileTool(mFolder, mName, id) += mEnding; }

std::vector<int> ToolFolder::List() const {
    std::set<int> ids;
    const std::string word = ToLower(mName), ending = std::string(".json") + mEnding;
    std::error_code error;
    for (fs::directory_iterator at(File(0).parent_path(), error), end; !error && at != end;
         at.increment(error)) {
        std::string name = ToLower(at->path().filename().string());
        size_t found = name.find(word);
        if (found == name.npos || !name.ends_with(ending)) continue;
        name.resize(name.size() - ending.size());
        if (auto id = Utilities::Common::ParseInt(name.substr(found + word.size()))) ids.insert(*id);
    }
    return {ids.begin(), ids.end()};
}

bool ToolFolder::Has(int id) const {
    std::error_code none;
    return fs::exists(File(id), none);
}

std::optional<std::string> ToolFolder::Text(int id) const {
    int firstId = std::string_view(mName) == ConfigGP::nameFileFidingPath ? 0 : 1;  // grid 0 is the fallback
    fs::path file = File(id);
    if (std::error_code none; id < firstId || !fs::is_regular_file(file, none)) return std::nullopt;
    return engine::Resources::ReadFile(file);
}

bool ToolFolder::Write(int id, const std::string& text) const {
    if (!IsUnsaved()) Debug::Log(text);
    std::error_code none;
    fs::create_directories(File(id).parent_path(), none);
    return engine::Files::Write(File(id), text + "\n");
}

bool ToolFolder::Delete(int id) const {
    const std::string file = File(id).string(), unsaved = Unsaved().File(id).string();
    Debug::Log(Has(id) ? file + " file exists, deleting..." : "no " + file + " file exists");
    std::error_code error;
    fs::remove(unsaved, error);
    fs::remove(file, error);
    if (error) Debug::LogError("The file " + file + " was not deleted: " + error.message());
    return !error;
}
