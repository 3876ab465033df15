#pragma once
#include <memory>
#include <typeindex>
#include <typeinfo>
#include <unordered_map>

#include "engine/base/Delegate.h"

namespace Utilities::Common {

// What happened, as a small record of a class of its own.
class BaseEvent {
public:
    virtual ~BaseEvent() = default;
};

// The game's notice board: whoever raises an event knows nothing of those who listen. Listeners hear events
// of exactly their class, at once and in the order in which they joined. The board outlives every scene, so a
// screen takes its listeners off again when it goes.
class EventDispatcher {
public:
    template <class T>
    using EventDelegate = engine::Delegate<void(const T&)>;

    // A listener that is there already keeps its place.
    template <class T>
    static void AddListener(EventDelegate<T> listener) {
        auto& listeners = Boards()[typeid(T)];
        if (!listeners) listeners = std::make_unique<BoardOf<T>>();
        auto& event = static_cast<BoardOf<T>&>(*listeners).event;
        if (!event.Has(listener)) event.Add(std::move(listener));
    }
    template <class T>
    static void RemoveListener(const EventDelegate<T>& listener) {
        if (auto found = Boards().find(typeid(T)); found != Boards().end())
            static_cast<BoardOf<T>&>(*found->second).event.Remove(listener);
    }
    static void Raise(const BaseEvent& event) {
        if (auto found = Boards().find(typeid(event)); found != Boards().end()) found->second->Raise(event);
    }

private:
    struct Board {
        virtual ~Board() = default;
        virtual void Raise(const BaseEvent& event) const = 0;
    };
    template <class T>
    struct BoardOf : Board {
        void Raise(const BaseEvent& raised) const override { event(static_cast<const T&>(raised)); }
        engine::Event<const T&> event;
    };
    static std::unordered_map<std::type_index, std::unique_ptr<Board>>& Boards() {
        static std::unordered_map<std::type_index, std::unique_ptr<Board>> boards;
        return boards;
    }
};

}  // namespace Utilities::Common
