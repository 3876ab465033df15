#pragma once
#include <algorithm>
#include <array>
#include <atomic>
#include <memory>
#include <new>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Ref.h"

// Callbacks that can be compared, so that a listener can leave again, and lists of them.
namespace engine {

template <class Signature>
class Delegate;

inline uint32_t NextLambdaNumber() {
    static std::atomic<uint32_t> count;
    return ++count;
}

// Two delegates are equal when they call the same method of the same object, or the same plain function. One
// made from a lambda equals only its own copies. A delegate whose target is destroyed reads as none and does
// nothing when called. Methods, and lambdas that hold no more than three pointers or numbers, allocate
// nothing.
template <class R, class... Args>
class Delegate<R(Args...)> {
public:
    Delegate() = default;
    Delegate(std::nullptr_t) {}

    // Objects that are no Referable are kept alive by whoever hands them out.
    template <class T, class Base>
    requires std::is_base_of_v<Base, T> Delegate(T* object, R (Base::*method)(Args...)) {
        if constexpr (std::is_base_of_v<Referable, T>) Guard(object);
        Keep(MethodCall<Base>{object, method});
    }

    // Calls the lambda as long as the guard lives.
    template <class F>
    requires std::is_invocable_r_v<R, F&, Args...> Delegate(const Referable* guard, F function)
        : Delegate(std::move(function)) {
        Guard(guard);
    }

    template <class F>
    requires(std::is_invocable_r_v<R, F&, Args...> && !std::is_same_v<std::decay_t<F>, Delegate>)
        Delegate(F function) {
        if constexpr (!std::is_pointer_v<F>) mLambda = NextLambdaNumber();
        Keep(std::move(function));
    }

    R operator()(Args... args) const { return *this ? mRun(*this, std::forward<Args>(args)...) : R(); }
    explicit operator bool() const { return mRun && (!mGuarded || mGuard); }
    friend bool operator==(const Delegate& a, const Delegate& b) {
        if (a.mLambda || b.mLambda) return a.mLambda == b.mLambda;
        return a.mRun == b.mRun && a.mGuard == b.mGuard && a.mSmall == b.mSmall;
    }

private:
    using Bytes = std::array<std::byte, 3 * sizeof(void*)>;

    template <class T>
    struct MethodCall {
        R operator()(Args... args) const { return (object->*method)(std::forward<Args>(args)...); }
        T* object;
        R (T::*method)(Args...);
    };

    void Guard(const Referable* guard) {
        mGuard = const_cast<Referable*>(guard);
        mGuarded = true;
    }

    // Either way the call runs on a copy, since it may replace or destroy the delegate that it came from.
    template <class F>
    void Keep(F function) {
        if constexpr (sizeof(F) <= sizeof(Bytes) && alignof(F) <= alignof(void*) &&
                      std::is_trivially_copyable_v<F> && std::is_invocable_v<const F&, Args...>) {
            new (mSmall.data()) F(function);
            mRun = [](const Delegate& self, Args... args) {
                const F call = *std::launder(reinterpret_cast<const F*>(self.mSmall.data()));
                return static_cast<R>(call(std::forward<Args>(args)...));
            };
        } else {
            mLarge = std::make_shared<F>(std::move(function));
            mRun = [](const Delegate& self, Args... args) {
                auto call = std::static_pointer_cast<F>(self.mLarge);
                return static_cast<R>((*call)(std::forward<Args>(args)...));
            };
        }
    }

    R (*mRun)(const Delegate&, Args...) = nullptr;
    alignas(void*) Bytes mSmall{};
    std::shared_ptr<void> mLarge;
    Ref<Referable> mGuard;
    uint32_t mLambda = 0;  // what a lambda shares with its copies alone
    bool mGuarded = false;
};

// Listeners in the order in which they joined. A raise calls the list as it stood when the raise began:
// listeners may add and remove themselves and others meanwhile.
template <class... Args>
class Event {
public:
    using Listener = Delegate<void(Args...)>;

    // Those whose targets are gone leave meanwhile, so that an event of the whole game does not gather them.
    void Add(Listener listener) {
        List& list = ListToChange();
        std::erase_if(list, [](const Listener& other) { return !other; });
        list.push_back(std::move(listener));
    }
    // Removes the last equal listener; one that is not there changes nothing.
    void Remove(const Listener& listener) {
        if (!mListeners) return;
        for (size_t i = mListeners->size(); i-- > 0;) {
            if (!((*mListeners)[i] == listener)) continue;
            List& list = ListToChange();
            list.erase(list.begin() + long(i));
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
    // A running raise keeps the list that it began with.
    List& ListToChange() {
        if (!mListeners)
            mListeners = std::make_shared<List>();
        else if (mListeners.use_count() > 1)
            mListeners = std::make_shared<List>(*mListeners);
        return *mListeners;
    }

    std::shared_ptr<List> mListeners;
};

}  // namespace engine
