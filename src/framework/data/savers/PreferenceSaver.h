#pragma once
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "framework/data/savers/DataSaver.h"

namespace Utilities::Pattern::Data {

// A small store beside the saves, for values that belong to no data group. Keys and texts are enciphered.
// Changes reach the disk with SaveAll.
class PreferenceSaver {
public:
    static constexpr const char* KEY = "quarnfell.side";

    PreferenceSaver();  // reads what is stored
    static PreferenceSaver& Instance();

    void Set(const std::string& key, const std::string& value);
    void Set(const std::string& key, const char* value) { Set(key, std::string(value)); }
    void Set(const std::string& key, float value);
    void Set(const std::string& key, int value);
    void Set(const std::string& key, bool value);
    void Set(const std::string& key, engine::Vec3 value);
    void Set(const std::string& key, engine::Vec2 value) { Set(key, engine::Vec3(value)); }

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
    int FindIndex(const std::string& key) const;

    Common::Encryption mEncryption;
    ListKeyValue mDocument;
    bool mIsChanged = false;
};

}  // namespace Utilities::Pattern::Data
