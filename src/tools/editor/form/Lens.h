#pragma once
#include <functional>
#include <stdexcept>
#include <vector>

#include "engine/base/Ref.h"

// The way to a value inside a record, walked anew at every use:
//
//     Lens<int> amount = wave[&InfoWave::listEnemys][2][&InfoEnemyWave::amount];
//
// Records keep their lists by value, so a pointer into one would not survive the next added row. To use a
// lens that leads nowhere is a failure, as it is with a Ref.
template <class T>
class Lens {
public:
    Lens() = default;
    explicit Lens(std::function<T*()> find) : mFind(std::move(find)) {}
    // To a member of the owner, for as long as that lives.
    Lens(engine::Referable* owner, T& member)
        : mFind([alive = engine::Ref<engine::Referable>(owner), &member] {
              return alive ? &member : nullptr;
          }) {}

    T* Get() const { return mFind ? mFind() : nullptr; }
    explicit operator bool() const { return Get() != nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (T* value = Get()) return *value;
        throw std::logic_error("The edited record is gone");
    }

    template <class Member, class Record>
    Lens<Member> operator[](Member Record::*member) const {
        return Lens<Member>([whole = *this, member] {
            T* record = whole.Get();
            return record ? &(record->*member) : nullptr;
        });
    }
    auto operator[](size_t index) const {
        return Lens<typename T::value_type>([whole = *this, index] {
            T* list = whole.Get();
            return list && index < list->size() ? &(*list)[index] : nullptr;
        });
    }

private:
    std::function<T*()> mFind;
};

template <class T>
using ListLens = Lens<std::vector<T>>;

// Nothing happens where the list is too short.
template <class T>
void EraseAt(std::vector<T>& list, size_t index) {
    if (index < list.size()) list.erase(list.begin() + std::ptrdiff_t(index));
}
