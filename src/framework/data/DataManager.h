#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "framework/data/DataGroup.h"
#include "framework/data/savers/DataSaver.h"

namespace Utilities::Pattern::Data {

// Owns the main groups of a game, loads them at the start and decides when their changes reach the disk: one
// frame after somebody asked for it, and at once when the game is paused or left. A paused game may never get
// another frame.
class DataManager : public engine::Component {
public:
    FIELDS(DataManager)

    template <class T>
    T* AddMainDataGroup(std::unique_ptr<T> group, const DataSaver* saver) {
        T* added = group.get();
        Keep(std::move(group), saver->Id());
        return added;
    }
    virtual void Init() {
        Load();
        Mend();
        PostLoad();
    }
    void Load();
    void Mend();  // after a load, an import, or whatever else sets values from outside
    void PostLoad();

    // Many requests of a frame cost one save.
    void Save(bool force = false);
    void SaveActive();      // in the next frame, without gathering the requests of this one
    bool ActiveSaveData();  // at once; true when everything is on disk
    void Reload(bool clearIndex);
    // Takes a backup text into the running game.
    void Import(const std::string& text);

    // A text resource; an error in the log and an empty text if it is missing or does not decrypt.
    static std::string LoadFile(const std::string& path, const IEncryption* encryption = nullptr);

    void LateUpdate() override;
    void OnPause(bool paused) override;
    void OnQuit() override;
    void OnDestroy() override;

protected:
    virtual void QuitGameActive() {}  // after the last save

private:
    struct Slot {
        std::string saverId;
        std::vector<std::unique_ptr<DataGroup>> groups;
    };
    void Keep(std::unique_ptr<DataGroup> group, const std::string& saverId);
    // A group that fails does not keep the others from their turn.
    void ForEachGroup(const std::function<void(DataGroup&, const std::string& saverId)>& call);

    std::vector<Slot> mMainGroups;  // in the order in which the savers got their first group
    bool isTriggerSaveData = false;
};

}  // namespace Utilities::Pattern::Data
