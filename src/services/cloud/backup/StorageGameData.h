#pragma once
#include <string>

#include "engine/data/Fields.h"

// What two backups are compared by.
struct ComparisonData {
    int missionId = 0;
    int vehicleLevel = 0;
    int gold = 0;
    FIELDS(ComparisonData, missionId, vehicleLevel, gold)
};

// A backup of the whole save in the cloud storage.
struct StorageGameData {
    std::string gameData;  // the text of the save
    std::string userId = "Unknown";
    std::string userName = "Unknown";
    std::string updatedDate;
    ComparisonData comparisonData;
    FIELDS(StorageGameData, gameData, userId, userName, updatedDate, comparisonData)

    // Any backup is newer than none.
    bool IsNewerThan(const StorageGameData* other) const {
        if (!other) return true;
        const ComparisonData& theirs = other->comparisonData;
        if (comparisonData.missionId != theirs.missionId) return comparisonData.missionId > theirs.missionId;
        return comparisonData.vehicleLevel > theirs.vehicleLevel;
    }
};
