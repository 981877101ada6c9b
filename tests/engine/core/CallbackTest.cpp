#include "engine/core/Callback.h"

#include <gtest/gtest.h>

#include <array>
#include <memory>

namespace {

// The weight decides whether the callable is kept in place or on the heap.
template<std::size_t weight>
void MovesAndFreesWhatItHolds() {
    auto held = std::make_shared<int>(1);
    Callback<int(int)> first = [held, load = std::array<char, weight>{}](int n) {
        return *held + n + load[0];
    };
    Callback<int(int)> second = std::move(first);
    EXPECT_FALSE(first);
    EXPECT_EQ(second(2), 3);
    EXPECT_EQ(held.use_count(), 2);
    second = {};
    EXPECT_EQ(held.use_count(), 1);
}

TEST(Callback, MovesAndFreesWhatItHolds) {
    MovesAndFreesWhatItHolds<1>();
    MovesAndFreesWhatItHolds<100>();
}

int Twice(int n) { return 2 * n; }

TEST(Callback, TakesAFunction) { EXPECT_EQ(Callback<int(int)>(Twice)(4), 8); }

TEST(Callback, TakesArgumentsThatCannotBeCopied) {
    const Callback<int(std::unique_ptr<int>)> call = [](std::unique_ptr<int> n) { return *n; };
    EXPECT_EQ(call(std::make_unique<int>(4)), 4);
}

}  // namespace
