#pragma once
#include <optional>
#include <span>
#include <string>

#include "engine/base/Ref.h"

namespace Utilities::Pattern::Data {

class DataSaver;

// The base of everything that the game saves: single values, and the groups that hold them. A value has a
// small number within its group; the numbers on the way down to it, joined by points, are the key under which
// a saver keeps its text. A changed value reaches its saver when it is staged, and the disk when the saver is
// saved.
class FunData : public engine::Referable {
public:
    explicit FunData(int id) : mId(id) {}
    FunData(const FunData&) = delete;

    int Id() const { return mId; }
    const std::string& Key() const { return mKey; }
    int Index() const;  // the place in the saver's list, or -1 while it is not known
    Data::DataSaver* DataSaver() const;

    virtual std::span<FunData* const> Children() const { return {}; }
    // Takes the stored value, or the default when there is none.
    virtual void Load(const std::string& baseKey, const std::string& saverId);
    // Brings what was loaded or imported into a state that the game can be in, and logs what it changed.
    virtual void Mend() {}
    virtual void PostLoad() {}  // once everything is loaded
    virtual void Reload(bool clearIndex);
    virtual void Reset() = 0;  // to the default
    virtual bool Stage() = 0;  // true when something was written
    // Its stored text only repeats the default.
    virtual bool Cleanable() const = 0;
    virtual void ClearIndex() { mIndex = -1; }

    virtual void OnPauseChanged(bool /*paused*/) {}
    virtual void OnQuitting() {}

protected:
    bool SetStringValue(const std::string& text);
    std::optional<std::string> GetStringValue() const;

private:
    int mId;
    std::string mKey;
    // Holds as long as the saver's generation.
    mutable int mIndex = -1;
    mutable int mGeneration = 0;
    std::string mSaverIdString;
};

}  // namespace Utilities::Pattern::Data
