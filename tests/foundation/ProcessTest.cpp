#include "foundation/BaseManager.h"
#include "foundation/ProcessAggregator.h"
#include "foundation/RequestTracker.h"

#include <gtest/gtest.h>

using namespace foundation;

namespace {

Promise<> CountSeconds(Lifetime&, Clock& clock, int& seconds) {
    for (;; ++seconds) {
        co_await clock.Game(1);
    }
}

TEST(PausableFlow, PausesItsOwnClock) {
    Clock clock;
    int seconds = 0;
    PausableFlow flow(clock, [&](Lifetime& life, Clock& own) { return CountSeconds(life, own, seconds); });
    std::vector<CoroutineState> states;
    Lifetime life;
    flow.onStateChange.Subscribe(life, [&](CoroutineState state) { states.push_back(state); });
    clock.Step(1);
    flow.Pause();
    EXPECT_EQ(flow.State(), CoroutineState::Paused);
    clock.Step(1);
    EXPECT_EQ(seconds, 1);
    flow.Resume();
    clock.Step(1);
    EXPECT_EQ(seconds, 2);
    flow.Stop();
    clock.Step(1);
    EXPECT_EQ(seconds, 2);
    EXPECT_EQ(flow.State(), CoroutineState::Completed);
    EXPECT_THROW(flow.Pause(), Fault);
    EndFrame();
    using enum CoroutineState;
    EXPECT_EQ(states, (std::vector{Paused, InProgress, Completed}));
}

TEST(PausableFlow, UntilEndsWithItsConditionOrItsTime) {
    Clock clock;
    Lifetime life;
    bool full = false;
    const auto wait = [&] {
        return Until(
            life, clock, [&] { return full; }, clock.Real(3));
    };
    const Promise<> slow = wait();
    for (int i = 0; i < 3; ++i) {
        EXPECT_TRUE(slow.Pending());
        clock.Step(1);
    }
    EXPECT_TRUE(slow.Done());
    const Promise<> quick = wait();
    full = true;
    clock.Step(1);
    EXPECT_TRUE(quick.Done());
}

TEST(ProcessAggregator, EndsAllItHasStarted) {
    Clock clock;
    ProcessAggregator processes(clock);
    int seconds = 0;
    int fired = 0;
    const auto count = processes.RegisterCoroutine(
        "Count", [&](Lifetime& life, Clock& own) { return CountSeconds(life, own, seconds); });
    processes.FireOnNextFrame([&] { ++fired; });
    processes.FireOnNextFrame([&] { ++fired; }, 1);
    clock.Step(1);
    EXPECT_EQ(fired, 1);
    EXPECT_EQ(processes.GetDebugInfo(), "Count\nFireOnNextFrame\n");
    EXPECT_TRUE(processes.UnregisterCoroutineProcessor(*count));
    EXPECT_FALSE(processes.UnregisterCoroutineProcessor(*count));
    processes.Uninit();
    clock.Step(1);
    EXPECT_EQ(fired, 1);
    EXPECT_EQ(seconds, 1);
}

TEST(ProcessAggregator, UninitMayBeCalledByOneOfItsFlows) {
    Clock clock;
    ProcessAggregator processes(clock);
    int fired = 0;
    processes.FireOnNextFrame([&] {
        ++fired;
        processes.Uninit();
    });
    processes.FireOnNextFrame([&] { ++fired; });
    clock.Step(1);
    clock.Step(1);
    EXPECT_EQ(fired, 1);
}

TEST(RequestTracker, WaitsForRequestsAddedMeanwhile) {
    RequestTracker requests;
    int resolved = 0;
    const auto count = [&] { ++resolved; };
    requests.WhenAll(count);
    EXPECT_EQ(resolved, 1);
    Deferred<int> price;
    Deferred<> payment;
    requests.Add(price.Get());
    requests.WhenAll(count);
    requests.Add(payment.Get());
    price.Complete(5);
    EXPECT_EQ(resolved, 1);
    payment.Cancel();
    EXPECT_EQ(resolved, 2);
    EXPECT_FALSE(requests.HasPendingRequests());
}

TEST(BaseManager, StartsAndStopsInTheOrderOfRegistration) {
    struct Named : BaseManager {
        Named(std::string& log, char name) : said(log), letter(name) {}
        void Init() override { said += letter; }
        void Uninit() override { said += static_cast<char>(letter - 'a' + 'A'); }
        std::string& said;
        char letter;
    };
    struct Other : Named {
        using Named::Named;
    };
    struct Guest : Named {
        using Named::Named;
    };
    struct Latecomer : Named {
        using Named::Named;
    };
    std::string said;
    Other first(said, 'a');
    Named second(said, 'b');
    BaseManagersContainer managers;
    managers.RegisterManager<Other>(first);
    EXPECT_THROW(managers.RegisterManager<Named>(second), Fault);
    managers.ClearManagers();
    managers.RegisterManager<Named>(second);
    managers.RegisterManager<Other>(first);
    Lifetime life;
    Guest guest(said, 'c');
    second.onInitCompleted.Subscribe(life, [&] { managers.RegisterManager<Guest>(guest); });
    managers.StartInit();
    EXPECT_THROW(managers.StartInit(), Fault);
    Latecomer latecomer(said, 'd');
    managers.RegisterManager<Latecomer>(latecomer);
    managers.StartUninit();
    EXPECT_EQ(said, "bacBAC");
    EXPECT_FALSE(first.IsInited());
}

}  // namespace
