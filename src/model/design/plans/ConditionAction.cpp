/*
 * Draws the waiting time of conditions that wait for a random while.
 */
#include "model/design/plans/ConditionAction.h"

#include "engine/base/Random.h"
#include "model/design/TypeManager.h"

void ConditionAction::SetupRandomDK() {
    // For this kind kcMin and kcMax bound the time; other kinds keep their timeEnd.
    if (typeDk == TypeManager::DKACTION_COUNT_TIME_RANDOM) timeEnd = engine::Random::Range(kcMin, kcMax);
}

void ConditionAction::SetupRandomDKs(std::vector<ConditionAction>& conditions) {
    for (ConditionAction& condition : conditions) condition.SetupRandomDK();
}
