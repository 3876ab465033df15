#include "ai/design/ConditionAction.h"

#include "battle/TypeManager.h"
#include "engine/base/Random.h"

void ConditionAction::SetupRandomDK() {
    if (typeDk == TypeManager::DKACTION_COUNT_TIME_RANDOM) timeEnd = engine::Random::Range(kcMin, kcMax);
}

void ConditionAction::SetupRandomDKs(std::vector<ConditionAction>& conditions) {
    for (ConditionAction& condition : conditions) condition.SetupRandomDK();
}
