#include "engine/core/Log.h"
#include "engine/core/Scope.h"
#include "world/Classes.h"
#include "world/EcsRunner.h"
#include "world/EcsWorlds.h"
#include "world/ISaveGate.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"
#include "world/Player.h"

#include <gmock/gmock.h>

using namespace world;

// A system that a module has put into the scope of a level.
struct RainSystem final : ModuleSystem {
    void Execute() override { ++runs; }

    int runs = 0;
};

template<>
Type Describe<RainSystem>() {
    return Class<RainSystem>("Tests.RainSystem");
}

namespace {

struct AlwaysSaving final : ISaveGate {
    bool AutoEcsSerialization() const override { return true; }
    void AllowWriting(bool) override {}
};

struct TimeTest : testing::Test {
    TimeTest() : game(news), scope("Level") {
        scope.Give(game).Give(input).Give(visuals).Give<ISaveGate>(saving);
        scope.Add(Classes());
    }

    void Start() {
        scope.Start();
        ASSERT_TRUE(scope.Get<EcsRunner>().Initialise().Done());
        scope.Get<EcsRunner>().SetAvailable(true);
    }
    void Step(int times = 1) {
        for (int i = 0; i < times; ++i) {
            scope.Tick(1);
        }
    }

    GameNews news;
    GameWorld game;
    InputWorld input;
    VisualsWorld visuals;
    AlwaysSaving saving;
    Scope scope;
};

TEST_F(TimeTest, CountsTimersDownAndRemovesThem) {
    Start();
    const Entity open = game.Create();
    open.Add<Opened>();
    open.Add<Timer>(5.f, 5.f);
    const Entity wait = game.Create();
    wait.Add<Timer>(5.f, 5.f);
    const Entity paused = game.Create();
    paused.Add<TimerPaused>();
    paused.Add<Timer>(10.f, 10.f);
    paused.Add<NonSerializableTimer>(10.f, 10.f);
    paused.Add<GlobalTimer>(10.f, 10.f);
    for (const float left : {4.f, 3.f, 2.f}) {
        Step();
        EXPECT_EQ(open.Get<Timer>().current, left);
    }
    EXPECT_FALSE(wait.Alive());  // it carried nothing but a timer
    EXPECT_EQ(paused.Get<Timer>().current, 10);
    EXPECT_EQ(paused.Get<NonSerializableTimer>().current, 10);
    EXPECT_EQ(paused.Get<GlobalTimer>().current, 7);
    Step(2);
    EXPECT_TRUE(open.Alive());
    EXPECT_FALSE(open.Has<Timer>());
}

TEST_F(TimeTest, CountsEveryFrameOfATimerThatRunsForDays) {
    Start();
    const Entity offer = game.Create();
    offer.Add<GlobalTimer>(172800.f, 172800.f);
    for (int frame = 0; frame < 1500; ++frame) {
        scope.Tick(.04f);
    }
    EXPECT_NEAR(offer.Get<GlobalTimer>().current, 172740, .1);
}

TEST_F(TimeTest, RunsADelayedActionOnce) {
    Start();
    int calls = 0;
    const Entity action = game.Create();
    action.Add<Action>([&calls] {
        ++calls;
        throw std::runtime_error("it fails");
    });
    action.Add<NonSerializableTimer>(2.f, 2.f);
    game.Create().Add<Action>([&calls] { calls += 10; });
    Step();
    EXPECT_EQ(calls, 10);
    game.Create().Add<Action>([&calls] { calls += 10; });
    Step(2);
    EXPECT_EQ(calls, 21);
    EXPECT_FALSE(action.Alive());
}

TEST_F(TimeTest, TellsOfMoneyBeforeItChanges) {
    std::vector<BigInt> told;
    Lifetime life;
    news.softCurrencyChanged.Subscribe(life, [&](const BigInt& delta, const BigInt& value) {
        told = {delta, value, game.Get<SoftCurrency>().value};
    });
    Collector collector;
    collector.Watch(game.Select<SoftCurrency>());
    game.Replace<SoftCurrency>(BigInt(100));
    EXPECT_THAT(told, testing::IsEmpty());
    game.Replace<SoftCurrency>(BigInt(250));
    EXPECT_THAT(told, testing::ElementsAre(150, 250, 100));
    told.clear();
    collector.Take();
    game.Replace<SoftCurrency>(BigInt(250));
    EXPECT_THAT(told, testing::IsEmpty());
    EXPECT_FALSE(collector.Empty());
}

TEST_F(TimeTest, RemovingAFlagDestroysItsEntity) {
    game.Set<StarterPackAvailable>(true);
    game.EntityOf<StarterPackAvailable>().Add<GlobalTimer>(5.f, 5.f);
    game.Set<StarterPackAvailable>(false);
    EXPECT_EQ(game.ToText(), "");
}

}  // namespace

namespace world {

// Stands in for a system of the table whose real class is in another room.
class ManagersInitializeSystem final : public System, public IDelayedInitialise {
public:
    Promise<> InitialiseLater() override {
        Deferred<> failed;
        failed.Fail(std::runtime_error("no cards"));
        return failed.Get();
    }
    void Initialise() override { initialised = true; }
    bool initialised = false;
};

}  // namespace world

template<>
Type Describe<world::ManagersInitializeSystem>() {
    return Class<world::ManagersInitializeSystem>("Test.ManagersInitializeSystem");
}

namespace {

TEST_F(TimeTest, GoesOnWhenASystemCannotPrepareItself) {
    scope.Add<ManagersInitializeSystem>();
    LogCapture log;
    Start();
    EXPECT_THAT(log.Take(),
                testing::ElementsAre("Error: Error initializing ManagersInitializeSystem:\nno cards"));
    EXPECT_TRUE(scope.Get<ManagersInitializeSystem>().initialised);
}

TEST_F(TimeTest, RunsSystemsOfModules) {
    scope.Add<RainSystem>();
    Start();
    Step(3);
    EXPECT_EQ(scope.Get<RainSystem>().runs, 3);
}

}  // namespace
