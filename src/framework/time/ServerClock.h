#pragma once
#include <optional>

#include "engine/base/Delegate.h"
#include "engine/time/Routine.h"
#include "framework/time/DateTime.h"

namespace Utilities::Common {

// The time of the game's server. It is asked for once and then goes on with the device's boot clock, which
// nobody can set.
class ServerClock : public engine::Referable {
public:
    // Asks the time endpoint of the server's settings. Tells in a later frame whether a time came; a call
    // while one is open is dropped with its callback.
    void Sync(engine::Delegate<void(bool)> onFinished = {});
    // None until a time has come.
    std::optional<DateTime> Now() const;

private:
    engine::Routine Ask(engine::Delegate<void(bool)> onFinished);

    engine::RoutineHandle mQuestion;
    std::optional<DateTime> mAtBoot;  // the server's time when the device started
};

}  // namespace Utilities::Common
