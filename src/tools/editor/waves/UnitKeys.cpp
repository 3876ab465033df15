/*
 * Finds which unit keys the entries of a stage hold, and gives one entry fresh keys, one for each
 * of its units.
 */
#include "tools/editor/waves/UnitKeys.h"

#include <set>

std::vector<int> UnitKeys::InUse(const InfoStage& stage) {
    std::vector<int> keys;
    auto gather = [&](const std::vector<InfoEnemyWave>& entries) {
        for (const InfoEnemyWave& entry : entries)
            for (int key : entry.keyDicUse)
                if (key > 0) keys.push_back(key);
    };
    gather(stage.listEnemysStart);
    for (auto* waves : {&stage.waves, &stage.listTriggerWaves, &stage.listEventWaves})
        for (const InfoWave& wave : *waves) gather(wave.listEnemys);
    return keys;
}

void UnitKeys::Renew(const InfoStage& stage, InfoEnemyWave& entry) {
    // Cleared before InUse runs, so that an entry of this stage can get its own old keys back.
    entry.keyDicUse.clear();
    entry.amount = std::min(entry.amount, kMostOfEntry);
    std::vector<int> inUse = InUse(stage);
    std::set<int> taken(inUse.begin(), inUse.end());
    // With 1, 2 and 4 taken, an amount of 3 yields 3, 5 and 6; zero or less yields none.
    for (int key = 1; int(entry.keyDicUse.size()) < entry.amount; ++key)
        if (!taken.contains(key)) entry.keyDicUse.push_back(key);
}
