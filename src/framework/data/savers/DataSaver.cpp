/*
 * Holds the pairs of one save slot in memory and exchanges them with DataSaverContainer as one
 * JSON text. Texts are encrypted when they enter the list and decrypted when they leave it, while
 * keys stay plain. New pairs go to the end, so a place holds until a removal or a reread raises
 * the generation. Set changes only memory; Save stores the list.
 */
#include "framework/data/savers/DataSaver.h"

#include <algorithm>

#include "framework/common/JsonHelper.h"
#include "framework/data/savers/DataSaverContainer.h"

namespace Utilities::Pattern::Data {

using Common::JsonHelper;

int KeyValue::CompareTo(const KeyValue& other) const {
    auto mine = Common::Split(k, '.'), theirs = Common::Split(other.k, '.');
    for (size_t i = 0; i < std::min(mine.size(), theirs.size()); ++i) {
        // Parts compare as numbers, so "2.9" comes before "2.10", which a comparison of texts
        // would turn round. A part that is no number counts as 0.
        int a = Common::ParseInt(mine[i]).value_or(0), b = Common::ParseInt(theirs[i]).value_or(0);
        if (a != b) return a < b ? -1 : 1;
    }
    return 0;
}

DataSaver::DataSaver(std::string id, std::shared_ptr<const IEncryption> encryption)
    : mId(std::move(id)), mEncryption(std::move(encryption)) {
    Reread();
}

void DataSaver::Reread() {
    std::string text = GetSavedData();
    auto list = text.empty() ? std::vector<KeyValue>() : JsonHelper::GetJsonList<KeyValue>(text);
    // Must happen before the list starts out empty, because the next save replaces the text under
    // this id.
    if (!list) DataSaverContainer::SetAside(mId, text);
    mList = list.value_or(std::vector<KeyValue>());
    mIsChanged = false;
    // The constructor's call makes the first generation 1, which differs from the 0 that a new
    // FunData starts with.
    ++mGeneration;
}

int DataSaver::Find(const std::string& key) const {
    auto found = std::ranges::find(mList, key, &KeyValue::k);
    return found == mList.end() ? -1 : int(found - mList.begin());
}

int DataSaver::Set(const std::string& key, const std::string& text) {
    int place = Find(key);
    if (place < 0) {
        place = int(mList.size());
        // Added with an empty text; Set by place then encrypts the real one and marks the change.
        mList.push_back({key, {}});
    }
    Set(place, text);
    return place;
}

bool DataSaver::Set(int place, const std::string& text) {
    if (place < 0 || place >= int(mList.size())) return false;
    mList[size_t(place)].v = Encrypt(text);
    mIsChanged = true;
    return true;
}

std::optional<std::string> DataSaver::Get(const std::string& key, int& place) const {
    place = Find(key);
    return Get(place);
}

std::optional<std::string> DataSaver::Get(int place) const {
    if (place < 0 || place >= int(mList.size())) return std::nullopt;
    const KeyValue& pair = mList[size_t(place)];
    auto text = Decrypt(pair.v);
    // Only a failed decryption is logged; a missing pair is normal and returns nothing in silence.
    if (!text) engine::Log::Error("can not decrypt key " + pair.k + " of saver " + mId);
    return text;
}

bool DataSaver::GetBoolean(const std::string& key, int& place, bool orElse) const {
    auto text = Get(key, place);
    return text ? Common::ParseBool(*text).value_or(orElse) : orElse;
}

void DataSaver::Remove(const std::string& key) {
    if (int place = Find(key); place >= 0) RemoveKeys({place});
}

void DataSaver::RemoveKeys(std::vector<int> places) {
    // From the highest place down, because each erase moves the later pairs: for places 1 and 3,
    // erasing 1 first would put the other pair at 2. A place must be given only once for the same
    // reason.
    std::ranges::sort(places, std::greater());
    for (int place : places)
        if (place >= 0 && place < int(mList.size())) mList.erase(mList.begin() + place);
    mIsChanged = true;
    ++mGeneration;
}

void DataSaver::RemoveAll() {
    mList.clear();
    ++mGeneration;
    // Forced, since clearing the list does not set the change flag.
    Save(true);
}

bool DataSaver::Save(bool force) {
    if (!mIsChanged && !force) return true;
    // A failed write leaves the flag set, so the next Save tries again.
    mIsChanged = !DataSaverContainer::SetData(mId, JsonHelper::ListToJson(mList));
    return !mIsChanged;
}

std::string DataSaver::GetCurrentData() const {
    // Sorts a copy, because the places that others remember refer to the order of mList.
    auto sorted = mList;
    std::ranges::sort(sorted, [](const KeyValue& a, const KeyValue& b) {
        int order = a.CompareTo(b);
        // CompareTo calls "1.2" and "1.2.5" equal; the one with fewer points goes first, so a
        // group stands before its members.
        return order ? order < 0 : std::ranges::count(a.k, '.') < std::ranges::count(b.k, '.');
    });
    return JsonHelper::ListToJson(sorted);
}

std::string DataSaver::GetSavedData() const { return DataSaverContainer::GetData(mId); }

}  // namespace Utilities::Pattern::Data
