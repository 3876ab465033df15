#pragma once
#include <filesystem>
#include <optional>
#include <vector>

#include "engine/data/Json.h"
#include "engine/storage/Files.h"

// A folder of the editors' files, which are named by a word and an id ("stage101.json", in any letter case).
// Whatever else lies there is left alone.
class ToolFolder {
public:
    static ToolFolder Stages();
    static ToolFolder Worlds();
    static ToolFolder Grids();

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
    bool Delete(int id) const;  // false when it is still there

    // Where lies what an author left without a save.
    std::filesystem::path UnsavedFile(int id) const { return File(id) += ".unsaved"; }
    template <class T>
    void KeepUnsaved(int id, const T& record) const {
        engine::Files::Write(UnsavedFile(id), engine::WriteJsonText(engine::WriteJson(record)) + "\n");
    }

private:
    ToolFolder(const char* folder, const char* name) : mFolder(folder), mName(name) {}
    std::optional<std::string> Text(int id) const;
    bool Write(int id, const std::string& text) const;

    const char *mFolder, *mName;
};
