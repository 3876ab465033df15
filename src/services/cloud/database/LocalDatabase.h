#pragma once
#include "engine/data/JsonFwd.h"
#include "services/cloud/database/Database.h"

// The database on this device. It begins with the rivals and the ranking of assets/services/Database.json;
// what is written over that stands in the preferences, and reaches the disk with the next save. Paths are
// keys of whole values here, never names of files.
class LocalDatabase : public Database {
public:
    bool fails = false;  // as a network that is cut off

    void Read(const std::string& path, OnAnswer onAnswer) override;
    void ReadLast(const std::string& path, const Query& query, OnAnswer onAnswer) override;
    void Write(const std::string& path, const std::string& json, OnAnswer onAnswer) override;
    void Remove(const std::string& path, OnAnswer onAnswer) override { Write(path, "null", onAnswer); }

private:
    void Reply(const engine::Json& value, OnAnswer onAnswer) const;
};
