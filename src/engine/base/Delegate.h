#pragma once
#include <algorithm>
#include <iterator>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Ref.h"

// Callbacks that can be compared, so that a listener can leave again, and lists of them.
namespace engine {

template <class Signature>
class Delegate;

// Two delegates are equal when they call the same method of the same object, or the same plain function. One
// made from a lambda equals only its own copies. A delegate whose target is destroyed reads as none and does
// nothing when called.
template <class R, class... Args>
class Delegate<R(Args...)> {
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    template <class T, class Base>
    requires std::is_base_of_v<Base, T> Delegate(T* object, R (Base::*method)(Args...))
        : mCall(std::make_shared<MethodCall<T, Base>>(object, method)) {}

    // Calls the lambda as long as the guard lives.
    template <class F>
    requires std::is_invocable_r_v<R, F&, Args...> Delegate(const Referable* guard, F function)
        : mCall(std::make_shared<GuardedCall<F>>(guard, std::move(function))) {}

    template <class F>
    requires(std::is_invocable_r_v<R, F&, Args...> && !std::is_same_v<std::decay_t<F>, Delegate>)
        Delegate(F function)
        : mCall(std::make_shared<PlainCall<F>>(std::move(function))) {}

    R operator()(Args... args) const {
        if (mCall) return std::shared_ptr<Call>(mCall)->Run(std::forward<Args>(args)...);
        return R();
    }
    explicit operator bool() const { return mCall && mCall->IsAlive(); }
    friend bool operator==(const Delegate& a, const Delegate& b) {
        return a.mCall == b.mCall || (a.mCall && b.mCall && a.mCall->Equals(*b.mCall));
    }

private:
    struct Call {
        virtual ~Call() = default;
        virtual R Run(Args... args) = 0;
        virtual bool Equals(const Call&) const { return false; }
        virtual bool IsAlive() const { return true; }
    };
    template <class T, class Base>
    struct MethodCall : Call {
        // Objects that are no Referable are kept alive by whoever hands them out.
        using Target = std::conditional_t<std::is_base_of_v<Referable, T>, Ref<T>, T*>;
        MethodCall(T* object, R (Base::*method)(Args...)) : object(object), method(method) {}
        R Run(Args... args) override {
            if (T* target = object) return (target->*method)(std::forward<Args>(args)...);
            return R();
        }
        bool Equals(const Call& other) const override {
            auto* same = dynamic_cast<const MethodCall*>(&other);
            return same && same->object == object && same->method == method;
        }
        bool IsAlive() const override { return object != nullptr; }
        Target object;
        R (Base::*method)(Args...);
    };
    template <class F>
    struct PlainCall : Call {
        explicit PlainCall(F function) : function(std::move(function)) {}
        R Run(Args... args) override { return function(std::forward<Args>(args)...); }
        bool Equals(const Call& other) const override {
            if constexpr (std::is_pointer_v<F>) {
                auto* same = dynamic_cast<const PlainCall*>(&other);
                return same && same->function == function;
            }
            return false;
        }
        F function;
    };
    template <class F>
    struct GuardedCall : Call {
        GuardedCall(const Referable* guard, F function)
            : guard(const_cast<Referable*>(guard)), function(std::move(function)) {}
        R Run(Args... args) override {
            if (guard) return function(std::forward<Args>(args)...);
            return R();
        }
        bool IsAlive() const override { return guard != nullptr; }
        Ref<Referable> guard;
        F function;
    };

    std::shared_ptr<Call> mCall;
};

// Listeners in the order in which they joined. A raise calls the list as it stood when the raise began:
// listeners may add and remove themselves and others meanwhile.
template <class... Args>
class Event {
public:
    using Listener = Delegate<void(Args...)>;

    // Those whose targets are gone leave meanwhile, so that an event of the whole game does not gather them.
    void Add(Listener listener) {
        auto list = std::make_shared<List>();
        if (mListeners) std::ranges::copy_if(*mListeners, std::back_inserter(*list), &IsAlive);
        list->push_back(std::move(listener));
        mListeners = std::move(list);
    }
    // Removes the last equal listener; one that is not there changes nothing.
    void Remove(const Listener& listener) {
        if (!mListeners) return;
        for (size_t i = mListeners->size(); i-- > 0;) {
            if (!((*mListeners)[i] == listener)) continue;
            auto list = std::make_shared<List>(*mListeners);
            list->erase(list->begin() + long(i));
            mListeners = std::move(list);
            return;
        }
    }
    void Clear() { mListeners = nullptr; }
    bool Has(const Listener& listener) const {
        return mListeners && std::find(mListeners->begin(), mListeners->end(), listener) != mListeners->end();
    }
    bool HasListeners() const { return mListeners && std::ranges::any_of(*mListeners, &IsAlive); }
    void operator()(Args... args) const {
        if (auto list = mListeners)
            for (const Listener& listener : *list) listener(args...);
    }

private:
    using List = std::vector<Listener>;
    static bool IsAlive(const Listener& listener) { return bool(listener); }
    std::shared_ptr<const List> mListeners;
};

}  // namespace engine
