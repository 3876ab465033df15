#pragma once
#include <filesystem>
#include <optional>
#include <vector>

#include "engine/data/Json.h"

// A folder of the editors' files, which are named by a word and an id ("stage101.json", in any letter case).
// Whatever else lies there is left alone.
class ToolFolder {
public:
    static ToolFolder Stages();
    static ToolFolder Worlds();
    static ToolFolder Grids();
    // What authors left there without a save, each beside its file ("stage101.json.unsaved"). Nobody takes
    // these for the files of the folder.
    ToolFolder Unsaved() const;
    bool IsUnsaved() const { return *mEnding; }

    std::vector<int> List() const;  // ascending; a file that is listed may still be broken
    bool Has(int id) const;
    std::filesystem::path File(int id) const;  // as it is spelled on the disk, or will be

    // None for a missing file, and for one of which anything does not fit the record; the log says what.
    template <class T>
    std::optional<T> Load(int id) const {
        std::optional<std::string> text = Text(id);
        return text ? engine::ReadWhole<T>(*text, File(id).string()) : std::nullopt;
    }
    // Whole or not at all. A failure is logged; to tell the author is the caller's task.
    template <class T>
    [[nodiscard]] bool Save(int id, const T& record) const {
        return Write(id, engine::WriteJsonText(engine::WriteJson(record)));
    }
    bool Delete(int id) const;  // with what is unsaved; false when it is still there

private:
    ToolFolder(const char* folder, const char* name) : mFolder(folder), mName(name) {}
    std::optional<std::string> Text(int id) const;
    bool Write(int id, const std::string& text) const;

    const char *mFolder, *mName, *mEnding = "";
};
