#include "../core/Allocations.h"
#include "Farm.h"

#include "engine/core/Expect.h"
#include "engine/core/Failure.h"
#include "engine/core/Scope.h"
#include "engine/entity/System.h"

#include <gmock/gmock.h>

// A small level: a timer, a price that follows the money, and a system that clears up.
namespace farm {

class TimerSystem final : public System {
public:
    explicit TimerSystem(Game& game) : _timers(game.Select<Timer>()) {}

    void Execute() override {
        for (Entity entity : _timers) {
            const auto [current, max] = entity.Get<Timer>();
            if (current > 1) {
                entity.Replace<Timer>(current - 1, max);
            } else {
                entity.Remove<Timer>();
                entity.Set<Cleanup>(!entity.Has<Opened>());
            }
        }
    }

private:
    Group& _timers;
};

class PriceSystem final : public ReactiveSystem {
public:
    explicit PriceSystem(Game& game) : _game(game), _farms(game.Select<Opened>()) {
        changes.Watch(game.Select<Money>());
    }
    int runs = 0;

private:
    bool Filter(Entity money) const override { return money.Has<Money>(); }
    void React(std::span<const Entity>) override {
        ++runs;
        for (Entity farm : _farms) {
            farm.Replace<Price>(_game.Get<Money>().value / 10);
        }
    }

    Game& _game;
    Group& _farms;
};

class MoneyCounter final : public ReactiveSystem {
public:
    explicit MoneyCounter(Game& game) { changes.Watch(game.Select<Money>()); }
    int runs = 0;

private:
    void React(std::span<const Entity>) override { ++runs; }
};

class BrokenSystem final : public System {
    void Execute() override { Fail("I can't."); }
};

class CleanupSystem final : public System {
public:
    explicit CleanupSystem(Game& game) : _doomed(game.Select<Cleanup>()) {}

    void CleanUp() override {
        for (Entity entity : _doomed) {
            entity.Destroy();
        }
    }

private:
    Group& _doomed;
};

}  // namespace farm

using namespace farm;
template<>
Type Describe<TimerSystem>() {
    return Class<TimerSystem>("Farm.TimerSystem").Needs<Game>();
}
template<>
Type Describe<PriceSystem>() {
    return Class<PriceSystem>("Farm.PriceSystem").Needs<Game>();
}
template<>
Type Describe<MoneyCounter>() {
    return Class<MoneyCounter>("Farm.MoneyCounter").Needs<Game>();
}
template<>
Type Describe<BrokenSystem>() {
    return Class<BrokenSystem>("Farm.BrokenSystem");
}
template<>
Type Describe<CleanupSystem>() {
    return Class<CleanupSystem>("Farm.CleanupSystem").Needs<Game>();
}

namespace {

const SystemOrder frame[] = {
    {"Logic",
     {"BrokenSystem", "PriceSystem", "MoneyCounter", "WeatherSystem", "TimerSystem", "CleanupSystem"}},
    {"Render", {"MoneyRenderSystem"}},
};

class LevelTest : public testing::Test {
protected:
    LevelTest() {
        SetFailureHook([this](const Failure& failure) { failures.emplace_back(failure.where); });
        scope.Give(game).Add<CleanupSystem, TimerSystem, MoneyCounter, PriceSystem, BrokenSystem>();
        const Every<System> systems(scope);
        lists = InOrder(frame, {systems.begin(), systems.end()});
    }
    ~LevelTest() override { SetFailureHook({}); }

    Game game;
    Scope scope{"Level"};
    std::vector<SystemList> lists;
    std::vector<std::string> failures;
};

TEST_F(LevelTest, SystemsRunInTheOrderOfTheTable) {
    const Entity farm = game.Create();
    farm.Add<Opened>();
    farm.Add<Timer>(2.f, 2.f);
    const Entity delay = game.Create();
    delay.Add<Timer>(2.f, 2.f);
    game.Replace<Money>(100);
    lists[0].Run();
    EXPECT_EQ(farm.Get<Price>().value, 10);
    EXPECT_EQ(farm.Get<Timer>().current, 1);
    lists[0].Run();
    EXPECT_FALSE(farm.Has<Timer>());
    EXPECT_FALSE(delay.Alive());
    EXPECT_THAT(failures, testing::ElementsAre("BrokenSystem"));
}

TEST_F(LevelTest, AReactiveSystemFiltersItsEntitiesWhenItRuns) {
    for (int i = 0; i < 10; ++i) {
        game.Replace<Money>(i);
    }
    game.Remove<Money>();
    lists[0].Run();
    EXPECT_EQ(scope.Get<PriceSystem>().runs, 0);
    EXPECT_EQ(scope.Get<MoneyCounter>().runs, 1);
}

TEST_F(LevelTest, AllocatesNothingOnceWarm) {
    SystemList sound("Sound");  // without BrokenSystem: failures may allocate
    sound.Add(scope.Get<PriceSystem>());
    sound.Add(scope.Get<TimerSystem>());
    sound.Add(scope.Get<CleanupSystem>());
    game.Create().Add<Opened>();
    const auto tick = [&] {
        game.Replace<Money>(game.Has<Money>() ? game.Get<Money>().value + 1 : 0);
        game.Create().Add<Timer>(3.f, 3.f);
        sound.Run();
    };
    for (int i = 0; i < 10; ++i) {
        tick();
    }
    const std::size_t before = allocations;
    tick();
    EXPECT_EQ(allocations, before);
}

TEST(SystemOrderTest, ASystemThatTheTableForgetsIsNamed) {
    BrokenSystem broken;
    System* const systems[] = {&broken};
    EXPECT_THAT([&] { InOrder({}, systems); },
                testing::ThrowsMessage<Fault>("BrokenSystem stands in no list of systems."));
}

}  // namespace
