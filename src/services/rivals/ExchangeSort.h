#pragma once
#include <utility>
#include <vector>

// Sorts a short list. Where equal elements end up is the same on every device, which std::sort does not
// promise, and players who share a board must agree on their ranks.
template <class T, class Before>
void ExchangeSort(std::vector<T>& list, Before before) {
    for (size_t i = 0; i < list.size(); ++i)
        for (size_t j = i + 1; j < list.size(); ++j)
            if (before(list[j], list[i])) std::swap(list[i], list[j]);
}
