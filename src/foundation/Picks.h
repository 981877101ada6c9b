#pragma once

#include "engine/core/Expect.h"
#include "engine/core/Random.h"

#include <algorithm>
#include <span>
#include <utility>
#include <vector>

// Random choices: one thing, some, all in another order, or one by its weight.
namespace foundation {

template<class T>
int RandomIndex(const std::vector<T>& from, IRandom& random) {  // -1 when the list is empty
    return from.empty() ? -1 : random.Int(0, static_cast<int>(from.size()) - 1);
}

template<class T>
const T& RandomItem(const std::vector<T>& from, IRandom& random) {
    Expect(!from.empty(), "There is nothing to choose from.");
    return from[static_cast<std::size_t>(RandomIndex(from, random))];
}

// Afterwards the first `count` places hold a fair choice of all items, in a random order.
template<class T>
void PartialShuffle(std::vector<T>& items, int count, IRandom& random) {
    const int last = static_cast<int>(items.size()) - 1;
    for (int i = 0; i < std::min(count, last); ++i) {
        std::swap(items[static_cast<std::size_t>(i)], items[static_cast<std::size_t>(random.Int(i, last))]);
    }
}

template<class T>
void Shuffle(std::vector<T>& items, IRandom& random) {
    PartialShuffle(items, static_cast<int>(items.size()), random);
}

// Each at most once, so there may be fewer than wanted.
template<class T>
std::vector<T> RandomItems(std::vector<T> from, int count, IRandom& random) {
    PartialShuffle(from, count, random);
    from.resize(std::min(from.size(), static_cast<std::size_t>(std::max(count, 0))));
    return from;
}

// An item without weight is never chosen, unless none has any: then all are equally likely.
int WeightedIndex(std::span<const float> weights, IRandom& random);

template<class T, class F>
const T& WeightedRandom(const std::vector<T>& from, IRandom& random, const F& weightOf) {
    Expect(!from.empty(), "There is nothing to choose from.");
    std::vector<float> weights;
    for (const T& item : from) {
        weights.push_back(weightOf(item));
    }
    return from[static_cast<std::size_t>(WeightedIndex(weights, random))];
}

}  // namespace foundation
