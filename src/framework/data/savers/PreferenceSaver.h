#pragma once
#include <string>
#include <vector>

#include "framework/common/Text.h"
#include "framework/data/savers/DataSaver.h"

namespace Utilities::Pattern::Data {

// A small store beside the saves, for values that belong to no data group. Keys and texts are enciphered.
// Changes reach the disk with SaveAll.
class PreferenceSaver {
public:
    static constexpr const char* KEY = "quarnfell.side";

    PreferenceSaver();  // reads what is stored
    static PreferenceSaver& Instance();

    // Values are texts, numbers, booleans and vectors.
    template <class T>
    void Set(const std::string& key, const T& value) {
        SetFinal(mEncryption.Encrypt(key), mEncryption.Encrypt(TextOf(value)));
    }
    template <class T>
    void Set(int index, const T& value) {  // of an entry that is there
        mDocument.data.at(size_t(index)).v = mEncryption.Encrypt(TextOf(value));
        mIsChanged = true;
    }
    void SetFinal(const std::string& finalKey, const std::string& finalText);  // both enciphered already
    int FindIndex(const std::string& key) const;                               // -1 for none

    // Each gives the default when there is no value, or none of that kind.
    std::string GetString(const std::string& key, const std::string& orElse = {}) const;
    float GetNumber(const std::string& key, float orElse = 0) const;
    bool GetBoolean(const std::string& key, bool orElse = false) const;
    engine::Vec3 GetVector3(const std::string& key, engine::Vec3 orElse = {}) const;
    engine::Vec2 GetVector2(const std::string& key, engine::Vec2 orElse = {}) const {
        return GetVector3(key, orElse);
    }

    void DeleteKey(const std::string& key);
    void DeleteAll();  // on disk; the values in memory stay
    void SaveAll();

private:
    struct ListKeyValue {
        std::vector<KeyValue> data;
        FIELDS(ListKeyValue, data)
    };
    template <class T>
    static std::string TextOf(const T& value) {
        if constexpr (std::is_same_v<T, engine::Vec2>) return Common::ToText(engine::Vec3(value));
        return Common::ToText(value);
    }
    int Find(const std::string& finalKey) const;

    Common::Encryption mEncryption;
    ListKeyValue mDocument;
    bool mIsChanged = false;
};

}  // namespace Utilities::Pattern::Data
