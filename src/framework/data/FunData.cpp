/*
 * Links a value to its pair in a saver. The saver is looked up by id at each use, so a removed one
 * shows up as null and leaves no dangling pointer. The place of the pair is kept with the
 * generation it was found under, and access by key renews both.
 */
#include "framework/data/FunData.h"

#include "engine/base/Log.h"
#include "framework/data/savers/DataSaverContainer.h"

namespace Utilities::Pattern::Data {

DataSaver* FunData::DataSaver() const { return DataSaverContainer::GetSaver(mSaverIdString); }

int FunData::Index() const {
    auto* saver = DataSaver();
    // A place from another generation may now belong to another pair, so it counts as unknown.
    return saver && saver->Generation() == mGeneration ? mIndex : -1;
}

void FunData::Load(const std::string& baseKey, const std::string& saverId) {
    // Id 3 below the base key "1.2" gets the key "1.2.3".
    mKey = baseKey.empty() ? std::to_string(mId) : baseKey + "." + std::to_string(mId);
    mSaverIdString = saverId;
    mIndex = -1;
}

void FunData::Reload(bool clearIndex) {
    if (clearIndex) mIndex = -1;
}

bool FunData::SetStringValue(const std::string& text) {
    auto* saver = DataSaver();
    if (!saver) {
        engine::Log::Error("can not save key " + mKey + ": there is no saver \"" + mSaverIdString + "\"");
        return false;
    }
    // An unknown place is -1, which Set refuses; the write then goes by key and adds the pair if
    // it is missing.
    if (saver->Set(Index(), text)) return true;
    mIndex = saver->Set(mKey, text);
    mGeneration = saver->Generation();
    return true;
}

std::optional<std::string> FunData::GetStringValue() const {
    auto* saver = DataSaver();
    if (!saver) return std::nullopt;
    if (int index = Index(); index >= 0) return saver->Get(index);
    // Get by key sets mIndex, so the generation must be noted along with it.
    mGeneration = saver->Generation();
    return saver->Get(mKey, mIndex);
}

}  // namespace Utilities::Pattern::Data
