#pragma once
#include <cstdint>
#include <type_traits>
#include <vector>

#include "engine/base/Blocks.h"

// Checked references. Routines, tweens, timers and listeners outlive the screens they serve, so none of them
// holds a raw pointer: a Ref reads as none once its target is destroyed. To use one that is none is a failure
// (std::logic_error), which ends the hook or callback with a line in the log. Main thread only.
namespace engine {

// What a Ref can point to. Copies are targets of their own.
class Referable : public InBlocks {
public:
    Referable();
    Referable(const Referable&) : Referable() {}
    Referable& operator=(const Referable&) { return *this; }
    virtual ~Referable();

private:
    friend class RefBase;
    uint32_t mSlot;
};

class RefBase {
public:
    bool operator==(const RefBase&) const = default;

protected:
    RefBase() = default;
    explicit RefBase(const Referable* target);
    Referable* Target() const {
        return mSlot != kNone && sSlots[mSlot].generation == mGeneration ? sSlots[mSlot].target : nullptr;
    }

    [[noreturn]] static void FailAsNone(const char* type);

private:
    friend class Referable;
    struct Slot {
        Referable* target;
        uint32_t generation;
    };
    static std::vector<Slot>& Slots();
    // The elements of Slots(), for the look-up that every step makes thousands of times.
    static inline const Slot* sSlots = nullptr;
    static constexpr uint32_t kNone = UINT32_MAX;

    uint32_t mSlot = kNone;
    uint32_t mGeneration = 0;
};

template <class T>
class Ref : public RefBase {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : RefBase(target) {}
    template <class U, class = std::enable_if_t<std::is_convertible_v<U*, T*>>>
    Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}

    T* Get() const { return static_cast<T*>(Target()); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* target = Get()) return *target;
        if constexpr (requires { T::kTypeName; }) FailAsNone(T::kTypeName);
        FailAsNone("object");
    }
    operator T*() const { return Get(); }
    explicit operator bool() const { return Get() != nullptr; }
    friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
    template <class U>
    requires std::is_convertible_v<U*, const T*>
    friend bool operator==(const Ref& a, U* b) { return a.Get() == b; }
    friend bool operator==(const Ref& a, std::nullptr_t) { return a.Get() == nullptr; }
};

}  // namespace engine
