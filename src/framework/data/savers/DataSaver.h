#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Fields.h"
#include "framework/net/Encryption.h"

namespace Utilities::Pattern::Data {

using Common::IEncryption;

// One saved value: its key and its text.
struct KeyValue {
    std::string k, v;
    FIELDS(KeyValue, k, v)

    // Keys are numbers joined by points. The first number that differs decides; a key and a longer one that
    // begins with it are equal.
    int CompareTo(const KeyValue& other) const;
};

// One save slot: a list of texts under keys, kept in memory and stored as a whole, as one JSON text. Whoever
// remembers the place of a pair must find it anew once the generation has changed, because pairs were
// removed.
class DataSaver {
public:
    // Reads what is stored under the id. A text that does not read is set aside under a key of its own.
    explicit DataSaver(std::string id, std::shared_ptr<const IEncryption> encryption = nullptr);

    const std::string& Id() const { return mId; }
    int Generation() const { return mGeneration; }

    int Set(const std::string& key, const std::string& text);  // gives the place
    bool Set(int place, const std::string& text);              // false if there is no such place
    std::optional<std::string> Get(const std::string& key, int& place) const;  // the place is -1 for none
    std::optional<std::string> Get(int place) const;
    bool GetBoolean(const std::string& key, int& place, bool orElse) const;

    void Remove(const std::string& key);
    void RemoveKeys(std::vector<int> places);
    void RemoveAll();  // on disk too
    // Reads the stored text again; changes that were not saved are gone.
    void Reread();

    // True once everything is on disk. Writes only after a change, unless forced.
    bool Save(bool force = false);
    std::string GetCurrentData() const;  // as it would be stored, but in the order of the keys
    std::string GetSavedData() const;

    // As its texts are kept: unchanged for a saver without a cipher.
    std::string Encrypt(const std::string& text) const {
        return mEncryption ? mEncryption->Encrypt(text) : text;
    }
    std::optional<std::string> Decrypt(const std::string& text) const {
        return mEncryption ? mEncryption->Decrypt(text) : text;
    }

private:
    friend class DataSaverContainer;
    int Find(const std::string& key) const;

    std::string mId;
    std::shared_ptr<const IEncryption> mEncryption;
    std::vector<KeyValue> mList;
    int mGeneration = 0;
    bool mIsChanged = false;
};

}  // namespace Utilities::Pattern::Data
