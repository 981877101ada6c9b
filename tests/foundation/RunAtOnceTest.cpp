#include "foundation/RunAtOnce.h"

#include <gtest/gtest.h>

using namespace foundation;

namespace {

Promise<int> CountSeconds(Lifetime&, Clock& clock, Promise<> first) {
    co_await first;
    int seconds = 0;
    while (seconds < 3) {
        co_await clock.Game(1);
        ++seconds;
    }
    co_return seconds;
}

TEST(RunAtOnceTest, LetsTimePassButWaitsForNothingElse) {
    Lifetime life;
    EXPECT_EQ(RunAtOnce([&](Clock& clock) { return CountSeconds(life, clock, clock.Frames(2)); }), 3);
    const Deferred<> answer;
    EXPECT_THROW(RunAtOnce([&](Clock& clock) { return CountSeconds(life, clock, answer.Get()); }), Fault);
}

}  // namespace
