#include "engine/core/Clock.h"

#include <gtest/gtest.h>

#include <string>

namespace {

struct AtExit {
    ~AtExit() { call(); }
    Callback<void()> call;
};

class FlowTest : public testing::Test {
public:
    Promise<> WaitForEverything(Lifetime& scope) {
        const AtExit exit{[this] { said += '.'; }};
        said += '0';
        co_await clock.Real(1);
        said += '1';
        co_await clock.Frames(1);
        said += '2';
        co_await Any(clock.Game(1), gate.Get());
        said += '3';
        co_await All(clock.Game(1), clock.Real(1));
        said += '4';
        co_await WaitInside(scope);
        said += '5';
    }

    Promise<> WaitInside(Lifetime&) {
        const AtExit exit{[this] { said += ','; }};
        co_await clock.Real(1);
    }

    Promise<> EndItself(Lifetime& scope) {
        co_await gate.Get();
        scope.End();
        said += '1';
        co_await Promise<>();
        said += '2';
    }

    Promise<> OpenTheGateAtExit(Lifetime&) {
        const AtExit exit{[this] { gate.Complete(); }};
        co_await gate.Get();
        said += '1';
    }

    Promise<> Say(Promise<> after, char what) {
        const AtExit exit{[this] { said += '.'; }};
        co_await after;
        said += what;
    }

    Promise<> Follow(Promise<> other) { co_await other; }

    Promise<> AwaitManyTimes(Promise<> ended) {
        for (int i = 0; i < 1'000'000; ++i) {
            co_await ended;
        }
    }

    std::string said;
    Clock clock;
    Deferred<> gate;
    Lifetime life;
    Lifetime attempt{life};
};

TEST_F(FlowTest, StopsForGoodWhenItsLifetimeEnds) {
    const std::string expected[] = {"0.", "01.", "012.", "0123.", "01234,.", "01234,5."};
    for (int waits = 0; waits < 6; ++waits) {
        said.clear();
        Lifetime scope;
        WaitForEverything(scope);
        for (int i = 0; i < waits; ++i) {
            clock.Step(1);
        }
        scope.End();
        clock.Step(10);
        EndFrame();
        EXPECT_EQ(said, expected[waits]);
    }
}

TEST_F(FlowTest, MayEndItsOwnLifetime) {
    const Promise<> resumed = EndItself(attempt);
    gate.Complete();
    Lifetime another;
    const Promise<> atOnce = EndItself(another);
    EndFrame();
    EXPECT_EQ(said, "11");
    EXPECT_TRUE(resumed.Cancelled() && atOnce.Cancelled());
}

TEST_F(FlowTest, DoesNotRunOnAnEndedLifetime) {
    attempt.End();
    EXPECT_TRUE(WaitForEverything(attempt).Cancelled());
    EXPECT_EQ(said, "");
}

TEST_F(FlowTest, MayCompleteItsAwaitedPromiseWhileItIsStopped) {
    OpenTheGateAtExit(attempt);
    attempt.End();
    EXPECT_FALSE(gate.Get().Pending());
    EXPECT_EQ(said, "");
}

TEST_F(FlowTest, HearsOfAStoppedFlowAtTheEndOfTheFrame) {
    const Promise<> outer = Follow(WaitInside(attempt));
    attempt.End();
    EXPECT_TRUE(outer.Pending());
    EndFrame();
    EXPECT_TRUE(outer.Cancelled());
}

TEST_F(FlowTest, GoesOnInTheOrderOfWaiting) {
    gate.Get().Then(life, [this] { said += 'a'; });
    Say(gate.Get(), 'b').Finally(life, [this] { said += 'c'; });
    gate.Get().Then(life, [this] { said += 'd'; });
    gate.Complete();
    EXPECT_EQ(said, "ab.cd");
}

TEST_F(FlowTest, NeedsNoDeepStackForManyWaits) {
    Promise<> last = gate.Get();
    for (int i = 0; i < 100'000; ++i) {
        last = Follow(last);
    }
    const Promise<> loop = AwaitManyTimes(last);
    gate.Complete();
    EXPECT_TRUE(loop.Done());
}

}  // namespace
