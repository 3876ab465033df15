#pragma once
#include <algorithm>
#include <list>

namespace engine {

// A list whose entries come from a stock that all lists of its type share. It is for the many lists of which
// each is mostly empty and now and then long, like the hits that wait on a body: as vectors they would grow
// one by one for a whole battle, and each keep room that it hardly uses. Main thread only.
//
// An entry that is taken out is not destroyed, but waits to be overwritten.
template <class T>
class RecycledList {
public:
    using iterator = typename std::list<T>::iterator;

    RecycledList() = default;
    RecycledList(RecycledList&& other) noexcept { mEntries.swap(other.mEntries); }
    ~RecycledList() { clear(); }

    auto begin() { return mEntries.begin(); }
    auto end() { return mEntries.end(); }
    auto begin() const { return mEntries.begin(); }
    auto end() const { return mEntries.end(); }
    T& front() { return mEntries.front(); }
    size_t size() const { return mEntries.size(); }
    bool empty() const { return mEntries.empty(); }
    bool contains(const T& value) const { return std::ranges::find(mEntries, value) != end(); }

    void push_back(const T& value) {
        std::list<T>& stock = Stock();
        if (stock.empty()) Restock();
        stock.front() = value;
        mEntries.splice(end(), stock, stock.begin());
    }
    iterator erase(iterator entry) {
        Stock().splice(Stock().begin(), mEntries, entry++);
        return entry;
    }
    void clear() { Stock().splice(Stock().begin(), mEntries); }
    // Says whether there was such an entry.
    bool EraseLast(const T& value) {
        auto found = std::find(mEntries.rbegin(), mEntries.rend(), value);
        if (found == mEntries.rend()) return false;
        erase(std::prev(found.base()));
        return true;
    }
    // Moves the last entry of the other list to the front of this one, without a copy.
    void TakeLastOf(RecycledList& other) { mEntries.splice(begin(), other.mEntries, std::prev(other.end())); }

private:
    static std::list<T>& Stock() {
        static auto* stock = new std::list<T>;  // never destroyed: statics of the game may outlive it
        return *stock;
    }
    // Doubles the number of all entries.
    static void Restock() {
        constexpr size_t kFirstEntries = 256;
        static size_t made = 0;
        Stock().resize(std::max(made, kFirstEntries));
        made += Stock().size();
    }

    std::list<T> mEntries;
};

}  // namespace engine
