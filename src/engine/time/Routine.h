#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <utility>

#include "engine/base/Delegate.h"
#include "engine/time/Time.h"

// Functions that wait: a routine runs until its first co_await at once, and goes on after the updates of the
// frame in which its wait has ended.
//
//     Routine Door::Open() {
//         Play("open");
//         co_await Seconds(0.5f);
//         co_await WaitUntil([this] { return mGuests == 0; });
//         co_await Close();               // another routine, to its end
//     }
//
// Give a routine what it needs as parameters, which it keeps; a lambda's captures are gone at its first wait.
namespace engine {

class Component;
class RoutineHandle;
struct RunningRoutine;

class Routine {
public:
    struct promise_type;
    using Frame = std::coroutine_handle<promise_type>;
    struct promise_type {
        RunningRoutine* running = nullptr;
        std::exception_ptr failure;

        Routine get_return_object() { return Routine(Frame::from_promise(*this)); }
        std::suspend_always initial_suspend() noexcept { return {}; }
        std::suspend_always final_suspend() noexcept { return {}; }
        void return_void() {}
        void unhandled_exception() { failure = std::current_exception(); }
    };

    Routine(Routine&& other) noexcept : mFrame(std::exchange(other.mFrame, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept {
        std::swap(mFrame, other.mFrame);
        return *this;
    }
    ~Routine() {
        if (mFrame) mFrame.destroy();
    }

    bool await_ready() const noexcept { return false; }
    void await_suspend(Frame waiting);
    void await_resume() const noexcept {}

private:
    friend class Routines;
    explicit Routine(Frame frame) : mFrame(frame) {}
    Frame mFrame;
};

// One wait of a routine: asked in each pass whether it is over.
struct RoutineWait {
    enum class Pass { Frame, FixedStep, EndOfFrame };
    Pass pass = Pass::Frame;
    std::function<bool()> isOver;  // none: over at the next pass

    bool await_ready() const noexcept { return false; }
    void await_suspend(Routine::Frame waiting);
    void await_resume() const noexcept {}
};

inline RoutineWait NextFrame() { return {}; }
inline RoutineWait NextFixedStep() { return {RoutineWait::Pass::FixedStep, nullptr}; }
inline RoutineWait EndOfFrame() { return {RoutineWait::Pass::EndOfFrame, nullptr}; }
inline RoutineWait WaitUntil(std::function<bool()> condition) {
    return {RoutineWait::Pass::Frame, std::move(condition)};
}
RoutineWait Seconds(float seconds);      // of scaled time
RoutineWait RealSeconds(float seconds);  // background included

// A started routine; a copy is as good as the original. Outlives the routine safely.
class RoutineHandle {
public:
    bool IsRunning() const;
    void Stop();

private:
    friend class Routines;
    friend struct RoutineWait;
    std::weak_ptr<RunningRoutine> mRunning;
};

class Routines {
public:
    // Goes on whatever scene is loaded and whatever is active, until the owner (if one is given) is
    // destroyed. Component::StartRoutine starts one that ends with the activity of its object.
    static RoutineHandle Start(Routine routine, const Referable* owner = nullptr);
    // A single call after so many seconds of scaled time, in place of an equal one that still waits. It comes
    // while its object is inactive too, but not once that is destroyed.
    static void CallLater(float seconds, Delegate<void()> what);
    static void CancelCall(const Delegate<void()>& what);
    // For the main loop.
    static void Resume(RoutineWait::Pass pass);
    static void Clear();

private:
    friend class Component;
    static RoutineHandle Start(Routine routine, const Referable* owner, bool endsWithActivity);
    static void StopActivityOf(const Component* owner);
    static void Go(RunningRoutine& routine);
};

}  // namespace engine
