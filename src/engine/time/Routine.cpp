#include "engine/time/Routine.h"

#include <algorithm>
#include <vector>

#include "engine/base/Log.h"
#include "engine/scene/Component.h"

namespace engine {

// A routine with the routines that it waits for, innermost last.
struct RunningRoutine {
    std::vector<Routine> stack;
    RoutineWait wait;
    int64_t waitsSince = 0;  // the frame, or for the other passes their number, in which the wait began
    bool hasOwner = false, endsWithActivity = false, resuming = false, stopped = false;
    Ref<Referable> owner;
};

namespace {

std::vector<std::shared_ptr<RunningRoutine>>& Running() {
    static auto* running = new std::vector<std::shared_ptr<RunningRoutine>>;
    return *running;
}

int64_t sPasses[3];

int64_t Now(RoutineWait::Pass pass) {
    return pass == RoutineWait::Pass::Frame ? Time::FrameCount() : sPasses[int(pass)];
}

void End(RunningRoutine& routine) {
    routine.stopped = true;
    // A routine that stops itself is still on the way; its frames go when it comes back.
    if (!routine.resuming)
        while (!routine.stack.empty()) routine.stack.pop_back();
}

}  // namespace

void Routine::await_suspend(Frame waiting) {
    RunningRoutine* running = waiting.promise().running;
    mFrame.promise().running = running;
    running->stack.push_back(std::move(*this));
}

void RoutineWait::await_suspend(Routine::Frame waiting) {
    RunningRoutine* running = waiting.promise().running;
    running->wait = *this;
    running->waitsSince = Now(pass);
}

RoutineWait Seconds(float seconds) {
    return WaitUntil([until = Time::Scaled() + seconds] { return Time::Scaled() >= until; });
}
RoutineWait RealSeconds(float seconds) {
    return WaitUntil([until = Time::SinceStart() + seconds] { return Time::SinceStart() >= until; });
}

bool RoutineHandle::IsRunning() const {
    auto running = mRunning.lock();
    return running && !running->stopped;
}

void RoutineHandle::Stop() {
    if (auto running = mRunning.lock()) End(*running);
}

void Routines::Go(RunningRoutine& routine) {
    routine.resuming = true;
    while (!routine.stack.empty() && !routine.stopped) {
        size_t depth = routine.stack.size();
        Routine::Frame frame = routine.stack.back().mFrame;
        frame.resume();
        if (frame.done()) {
            if (auto failure = frame.promise().failure) {
                try {
                    std::rethrow_exception(failure);
                } catch (const std::exception& error) {
                    Log::Exception(std::string("A routine failed: ") + error.what());
                }
                routine.stopped = true;
                break;
            }
            routine.stack.pop_back();
        } else if (routine.stack.size() == depth) {
            break;  // it waits
        }
    }
    routine.resuming = false;
    if (routine.stopped || routine.stack.empty()) End(routine);
}

RoutineHandle Routines::Start(Routine routine, const Referable* owner) {
    return Start(std::move(routine), owner, false);
}

RoutineHandle Routines::Start(Routine routine, const Referable* owner, bool endsWithActivity) {
    auto running = std::make_shared<RunningRoutine>();
    routine.mFrame.promise().running = running.get();
    running->stack.push_back(std::move(routine));
    running->hasOwner = owner != nullptr;
    running->endsWithActivity = endsWithActivity;
    running->owner = const_cast<Referable*>(owner);
    Running().push_back(running);
    Go(*running);
    RoutineHandle handle;
    handle.mRunning = running;
    return handle;
}

namespace {

struct DelayedCall {
    Delegate<void()> what;
    RoutineHandle routine;
};
std::vector<DelayedCall>& DelayedCalls() {
    static auto* calls = new std::vector<DelayedCall>;
    return *calls;
}

Routine CallAfter(float seconds, Delegate<void()> what) {
    co_await Seconds(seconds);
    Routines::CancelCall(what);  // it waits no more, and may ask for the next call
    what();
}

}  // namespace

void Routines::CallLater(float seconds, Delegate<void()> what) {
    CancelCall(what);
    RoutineHandle routine = Start(CallAfter(seconds, what));
    DelayedCalls().push_back({std::move(what), routine});
}

void Routines::CancelCall(const Delegate<void()>& what) {
    std::erase_if(DelayedCalls(), [&](DelayedCall& call) {
        if (!(call.what == what)) return false;
        call.routine.Stop();
        return true;
    });
}

void Routines::StopActivityOf(const Component* owner) {
    for (size_t i = 0; i < Running().size(); ++i)
        if (Running()[i]->endsWithActivity && Running()[i]->owner == owner) End(*Running()[i]);
}

void Routines::Resume(RoutineWait::Pass pass) {
    int64_t now = pass == RoutineWait::Pass::Frame ? Time::FrameCount() : ++sPasses[int(pass)];
    for (size_t i = 0, count = Running().size(); i < count; ++i) {
        std::shared_ptr<RunningRoutine> routine = Running()[i];
        if (routine->stopped || routine->resuming || routine->wait.pass != pass || routine->waitsSince >= now)
            continue;
        if (routine->hasOwner && !routine->owner) {
            End(*routine);
            continue;
        }
        try {
            if (routine->wait.isOver && !routine->wait.isOver()) continue;
        } catch (const std::exception& error) {
            Log::Exception(std::string("The condition of a routine failed: ") + error.what());
            End(*routine);
            continue;
        }
        if (!routine->stopped) Go(*routine);
    }
    std::erase_if(Running(), [](const auto& routine) { return routine->stopped && !routine->resuming; });
}

void Routines::Clear() {
    for (size_t i = 0; i < Running().size(); ++i) End(*Running()[i]);
    Running().clear();
    DelayedCalls().clear();
}

}  // namespace engine
