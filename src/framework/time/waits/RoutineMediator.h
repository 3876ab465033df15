#pragma once
#include <deque>

#include "engine/scene/Component.h"
#include "framework/time/waits/WaitUtil.h"

namespace Utilities::Common {

// The hidden object on which all waits run. It survives every scene.
class RoutineMediator : public engine::Component {
public:
    FIELDS(RoutineMediator)

    // Made at the first call.
    static RoutineMediator& Instance();

    CountdownEventsManager countdowns;
    ConditionEventsManager conditions;
    std::vector<std::shared_ptr<IUpdate>> updaters;
    std::deque<engine::Delegate<void()>> actions;

    void LateUpdate() override;

private:
    std::vector<std::shared_ptr<IUpdate>> mTurns;  // the updaters as they stood when the walk began
};

}  // namespace Utilities::Common
