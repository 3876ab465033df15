/*
 * Drives the delayed calls of WaitUtil from the LateUpdate of a single component. The static entry
 * points put events, updaters and actions into the lists of that host, which serves them in a
 * fixed order: countdowns, conditions, updaters, then one queued action. The first three are
 * walked as copies, newest first, and an entry is looked up in the live list just before its turn,
 * so callbacks may add and remove entries. They run under Guard, so a failure is logged and the
 * walk goes on.
 */
#include "framework/time/waits/RoutineMediator.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/scene/RegisterComponent.h"
#include "engine/scene/World.h"

namespace Utilities::Common {

namespace {

// One failing callback must not keep the others from their turn.
template <class Call>
void Guard(Call call) {
    // Catches std::exception and what derives from it. A countdown whose breakCondition throws
    // stays in its list and is tried again in the next frame.
    try {
        call();
    } catch (const std::exception& error) {
        engine::Log::Exception(std::string("A waiting call failed: ") + error.what());
    }
}

}  // namespace

// ---- lists of events

template <class Event>
void EventsManager<Event>::Register(std::shared_ptr<Event> event) {
    // An id of 0 stands for no id, so such events are appended and replace nothing. A replacement
    // takes over the place of the old event and with it its turn in the order.
    if (event->id != 0)
        for (auto& waiting : mEvents)
            if (waiting->id == event->id) {
                waiting = std::move(event);
                return;
            }
    mEvents.push_back(std::move(event));
}

template <class Event>
void EventsManager<Event>::UnRegister(int id) {
    auto found = std::ranges::find_if(mEvents, [&](const auto& event) { return event->id == id; });
    if (found != mEvents.end()) mEvents.erase(found);
}

template <class Event>
void EventsManager<Event>::UnRegister(const std::shared_ptr<Event>& event) {
    auto found = std::ranges::find(mEvents, event);
    if (found != mEvents.end()) mEvents.erase(found);
}

template <class Event>
template <class Turn>
void EventsManager<Event>::ForEach(Turn turn) {
    // The copy keeps the indices valid while turns change mEvents, and its shared pointers keep an
    // event alive that unregisters itself in its own turn. An event replaced by id is no longer
    // found below, so the old one is skipped.
    auto events = mEvents;
    for (size_t i = events.size(); i-- > 0;)
        if (std::ranges::find(mEvents, events[i]) != mEvents.end()) Guard([&] { turn(events[i]); });
}

// The member bodies stand in this file, so both lists are instantiated here for other files to
// link against.
template class EventsManager<WaitUtil::CountdownEvent>;
template class EventsManager<WaitUtil::ConditionEvent>;

void CountdownEventsManager::Update(float scaledSeconds, float unscaledSeconds) {
    ForEach([&](const WaitUtil::Countdown& event) {
        event->AddElapsedTime(event->unscaledTime ? unscaledSeconds : scaledSeconds);
        // Asked after the time is added, so a break wins over a timeout in the same frame.
        bool broken = event->breakCondition && event->breakCondition();
        if (!broken && !event->IsTimeOut()) return;
        // Must be read before Restart sets the elapsed time to 0. With a waitTime of 2 and 2.03
        // elapsed the callback gets 0.03; read later it would be -2. The surplus is not carried
        // into the next round.
        float overtime = event->Overtime();
        // Before the call, which may start the event anew.
        if (event->autoRestart && event->doSomething)
            event->Restart();
        else
            UnRegister(event);
        if (!broken) event->doSomething(overtime);
    });
}

void ConditionEventsManager::Update() {
    ForEach([&](const WaitUtil::Condition& event) {
        bool triggered = event->triggerCondition();
        // Leaves the list before onTrigger runs, so that call can start the same event again and
        // the new registration stays.
        if (triggered || !event->triggerCondition) UnRegister(event);
        triggered ? event->onTrigger() : event->onUpdate();
    });
}

// ---- the host

RoutineMediator& RoutineMediator::Instance() {
    static engine::Ref<RoutineMediator> instance;
    // Also true once the host has been destroyed, in which case the next call builds another with
    // empty lists.
    if (!instance) {
        engine::Object* host = engine::Object::Create("RoutineMediator");
        engine::World::KeepAcrossScenes(host);
        instance = host->AddComponent<RoutineMediator>();
    }
    return *instance;
}

void RoutineMediator::LateUpdate() {
    countdowns.Update(engine::Time::Delta(), engine::Time::UnscaledDelta());
    conditions.Update();

    // Holds shared ownership during the walk, so an updater may remove itself while its Update
    // runs.
    mTurns = updaters;
    for (size_t i = mTurns.size(); i-- > 0;)
        if (std::ranges::find(updaters, mTurns[i]) != updaters.end())
            Guard([&] { mTurns[i]->Update(engine::Time::UnscaledDelta()); });
    // Lets go of the updaters, or one removed in this frame would live on until the next walk.
    mTurns.clear();

    if (!actions.empty()) {
        // Taken off the queue before it runs, so it may enqueue more, and one that throws is not
        // repeated. Five queued actions take five frames.
        auto action = std::move(actions.front());
        actions.pop_front();
        Guard([&] { action(); });
    }
}

// ---- the entry points

void WaitUtil::CountdownEvent::Run() {
    // Start alone keeps the seconds already elapsed; Run sets them to 0 first. shared_from_this
    // needs an event that a shared_ptr already owns, else it throws.
    Restart();
    WaitUtil::Start(shared_from_this());
}
void WaitUtil::ConditionEvent::Start() { WaitUtil::Start(shared_from_this()); }

WaitUtil::Countdown WaitUtil::Start(float seconds, bool unscaledTime,
                                    engine::Delegate<void(float)> doSomething) {
    auto event = std::make_shared<CountdownEvent>();
    event->waitTime = seconds;
    event->unscaledTime = unscaledTime;
    event->doSomething = std::move(doSomething);
    return Start(event);
}

WaitUtil::Countdown WaitUtil::Start(Countdown event) {
    RoutineMediator::Instance().countdowns.Register(event);
    return event;
}

WaitUtil::Condition WaitUtil::Start(ConditionalDelegate triggerCondition,
                                    engine::Delegate<void()> onTrigger) {
    auto event = std::make_shared<ConditionEvent>();
    event->triggerCondition = std::move(triggerCondition);
    event->onTrigger = std::move(onTrigger);
    return Start(event);
}

WaitUtil::Condition WaitUtil::Start(Condition event) {
    RoutineMediator::Instance().conditions.Register(event);
    return event;
}

void WaitUtil::RemoveCountdownEvent(int id) { RoutineMediator::Instance().countdowns.UnRegister(id); }
void WaitUtil::RemoveCountdownEvent(const Countdown& event) {
    RoutineMediator::Instance().countdowns.UnRegister(event);
}
void WaitUtil::RemoveConditionEvent(int id) { RoutineMediator::Instance().conditions.UnRegister(id); }
void WaitUtil::RemoveConditionEvent(const Condition& event) {
    RoutineMediator::Instance().conditions.UnRegister(event);
}

void WaitUtil::AddUpdate(std::shared_ptr<IUpdate> updater) {
    auto& updaters = RoutineMediator::Instance().updaters;
    if (std::ranges::find(updaters, updater) == updaters.end()) updaters.push_back(std::move(updater));
}
void WaitUtil::RemoveUpdate(const std::shared_ptr<IUpdate>& updater) {
    std::erase(RoutineMediator::Instance().updaters, updater);
}
void WaitUtil::Enqueue(engine::Delegate<void()> action) {
    RoutineMediator::Instance().actions.push_back(std::move(action));
}

REGISTER_COMPONENT(RoutineMediator)

}  // namespace Utilities::Common
