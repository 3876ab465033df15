#pragma once
#include <chrono>
#include <future>
#include <memory>
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/time/Routine.h"

// Calls that come later: after some seconds, once a condition holds, or in every frame. They belong to no
// scene, and are made late in the frame, after all updates. Give a callback the object that it serves, as in
// {this, &Panel::Close} or {this, [this] { ... }}, and it is silent once that is destroyed.
namespace Utilities::Common {

using ConditionalDelegate = engine::Delegate<bool()>;

// Something that wants its Update called in every frame.
class IUpdate : public engine::Referable {
public:
    virtual void Update(float unscaledSeconds) = 0;
};

class WaitUtil {
public:
    // A countdown. One with an id replaces the waiting one with the same id, and can be removed by it.
    class CountdownEvent : public std::enable_shared_from_this<CountdownEvent> {
    public:
        explicit CountdownEvent(int id = 0) : id(id) {}

        int id;
        engine::Delegate<void(float)> doSomething;  // gets the seconds that passed beyond the time
        ConditionalDelegate breakCondition;         // ends the countdown without the call
        float waitTime = 0;
        bool unscaledTime = false;
        bool autoRestart = false;

        float Elapsed() const { return float(mElapsed); }
        bool IsTimeOut() const { return mElapsed >= waitTime; }
        float Remain() const { return std::max(0.f, -Overtime()); }
        float Overtime() const { return float(mElapsed - waitTime); }  // below 0 while it waits
        void AddElapsedTime(float seconds) { mElapsed += seconds; }
        void Restart() { mElapsed = 0; }
        void Set(const CountdownEvent& other) {  // becomes the other, but restarts as before
            bool restarts = autoRestart;
            *this = other;
            autoRestart = restarts;
        }
        void Run();  // from its beginning

    private:
        double mElapsed = 0;  // as a float, a sum of frame times would be minutes off after some hours
    };

    class ConditionEvent : public std::enable_shared_from_this<ConditionEvent> {
    public:
        explicit ConditionEvent(int id = 0) : id(id) {}

        int id;
        ConditionalDelegate triggerCondition;
        engine::Delegate<void()> onTrigger;  // once, when the condition holds
        engine::Delegate<void()> onUpdate;   // in each frame in which it does not

        void Set(const ConditionEvent& other) { *this = other; }
        void Start();
    };
    using Countdown = std::shared_ptr<CountdownEvent>;
    using Condition = std::shared_ptr<ConditionEvent>;

    static Countdown Start(float seconds, engine::Delegate<void(float)> doSomething) {
        return Start(seconds, false, std::move(doSomething));
    }
    static Countdown Start(float seconds, bool unscaledTime, engine::Delegate<void(float)> doSomething);
    static Countdown Start(Countdown event);
    static Condition Start(ConditionalDelegate triggerCondition, engine::Delegate<void()> onTrigger);
    static Condition Start(Condition event);
    static void RemoveCountdownEvent(int id);
    static void RemoveCountdownEvent(const Countdown& event);
    static void RemoveConditionEvent(int id);
    static void RemoveConditionEvent(const Condition& event);

    static void AddUpdate(std::shared_ptr<IUpdate> updater);  // once, however often it is added
    static void RemoveUpdate(const std::shared_ptr<IUpdate>& updater);
    // Queued actions run one in each frame.
    static void Enqueue(engine::Delegate<void()> action);
    // Brings the end of work on another thread back to the game.
    template <class T>
    static std::shared_future<T> WaitTask(std::shared_future<T> task, engine::Delegate<void()> onFinished) {
        Start([task] { return task.wait_for(std::chrono::seconds(0)) == std::future_status::ready; },
              std::move(onFinished));
        return task;
    }
};

// Waiting events in the order in which they joined; the newest has its turn first. Events may add and remove
// themselves and others meanwhile: a new one waits for the next frame, a removed one has no turn any more.
template <class Event>
class EventsManager {
public:
    bool IsEmpty() const { return mEvents.empty(); }
    void Register(std::shared_ptr<Event> event);
    void UnRegister(int id);
    void UnRegister(const std::shared_ptr<Event>& event);

protected:
    template <class Turn>
    void ForEach(Turn turn);

private:
    std::vector<std::shared_ptr<Event>> mEvents;
};

class CountdownEventsManager : public EventsManager<WaitUtil::CountdownEvent> {
public:
    void Update(float scaledSeconds, float unscaledSeconds);
};

class ConditionEventsManager : public EventsManager<WaitUtil::ConditionEvent> {
public:
    void Update();
};

// Resumable routines that go on whatever scene is loaded.
class RoutineUtil {
public:
    static engine::RoutineHandle StartRoutine(engine::Routine routine) {
        return engine::Routines::Start(std::move(routine));
    }
    static void StopRoutine(engine::RoutineHandle handle) { handle.Stop(); }
    // Goes on counting while the game is in the background.
    static engine::RoutineWait WaitForRealSeconds(float seconds) { return engine::RealSeconds(seconds); }
};

// The waits of routines by their names here.
class Yielders {
public:
    static engine::RoutineWait Get(float seconds) { return engine::Seconds(seconds); }
    static engine::RoutineWait EndOfFrame() { return engine::EndOfFrame(); }
    static engine::RoutineWait FixedStep() { return engine::NextFixedStep(); }
    static engine::RoutineWait ExplosionStep() { return Get(0.05f); }
};

}  // namespace Utilities::Common
