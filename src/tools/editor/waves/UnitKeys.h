#pragma once
#include "model/design/stage/InfoStage.h"

// The fixed keys under which the battle registers a stage's units. Which ones are in use is read from the
// entries themselves, so an entry that is deleted frees its keys.
struct UnitKeys {
    static constexpr int kMostOfEntry = 999;

    static std::vector<int> InUse(const InfoStage& stage);
    // The smallest free ones, in place of those that the entry has: one for each unit, whose number it
    // limits.
    static void Renew(const InfoStage& stage, InfoEnemyWave& entry);
};
