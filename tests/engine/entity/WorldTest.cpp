#include "engine/core/Expect.h"
#include "engine/core/Failure.h"
#include "engine/entity/System.h"
#include "engine/entity/World.h"

#include <gmock/gmock.h>

namespace farm {

struct Money {
    int value;
};
struct Price {
    int value;
};
struct Timer {
    float current;
    float max;
};
struct Opened {};
struct Cleanup {};
struct Tap {};
struct Nameless {};

}  // namespace farm

namespace {

using namespace farm;

constexpr unsigned inGame = 1;
constexpr unsigned inInput = 2;

class WorldTest : public testing::Test {
protected:
    WorldTest() {
        KindTable()
            .Add<Money>("Farm.Money", inGame, true)
            .Add<Price>("Farm.Price", inGame)
            .Add<Timer>("Farm.Timer", inGame)
            .Add<Opened>("Farm.Opened", inGame)
            .Add<Cleanup>("Farm.Cleanup", inGame | inInput)
            .Add<Tap>("Farm.Tap", inInput, true);
    }

    World game{"Game", inGame};
    Lifetime life;
};

TEST_F(WorldTest, AReplaceTellsRemovedAddedUpdatedWithBothValues) {
    std::string heard;
    Group& group = game.Select<Money>();
    const auto listen = [&](Signal<const Change&>& signal, const char* what) {
        signal.Subscribe(life, [&heard, what](const Change& change) {
            const Money* before = change.Before<Money>();
            const Money* after = change.After<Money>();
            heard += what + (before ? std::to_string(before->value) : "-") + "/" +
                     (after ? std::to_string(after->value) : "-") + " ";
        });
    };
    listen(group.added, "added ");
    listen(group.removed, "removed ");
    listen(group.updated, "updated ");
    game.Replace<Money>(100);
    game.Replace<Money>(100);
    game.Remove<Money>();
    EXPECT_EQ(heard, "added -/100 removed 100/100 added 100/100 updated 100/100 removed 100/- ");
}

TEST_F(WorldTest, AListenerMayReplaceTheVeryComponentItIsToldAbout) {
    Group& group = game.Select<Money>();
    std::vector<int> seen;
    group.updated.Subscribe(life, [&](const Change& change) {
        if (change.After<Money>()->value < 4) {
            game.Replace<Money>(change.After<Money>()->value + 1);
        }
    });
    group.updated.Subscribe(life, [&](const Change& change) {
        seen.push_back(change.Before<Money>()->value * 10 + change.After<Money>()->value);
    });
    game.Replace<Money>(1);
    game.Replace<Money>(2);
    EXPECT_THAT(seen, testing::ElementsAre(34, 23, 12));  // each with its own values, the inner ones first
    EXPECT_EQ(game.Get<Money>().value, 4);
}

TEST_F(WorldTest, GroupsKeepTheirOrderAndAWalkShowsWhatItBeganWith) {
    std::vector<Entity> farms;
    for (int i = 0; i < 4; ++i) {
        farms.push_back(game.Create());
        farms.back().Add<Price>(i);
    }
    Group& open = game.Select(All<Price>().None<Cleanup>());
    EXPECT_EQ(&open, &game.Select(All<Price>().None<Cleanup>()));
    std::string walked;
    for (Entity farm : open) {
        walked += farm.Has<Price>() ? std::to_string(farm.Get<Price>().value) : "-";
        if (farm == farms[0]) {
            farms[1].Destroy();
            farms[2].Set<Cleanup>(true);
            game.Create().Add<Price>(9);
        }
    }
    EXPECT_EQ(walked, "0-23");
    walked.clear();
    for (Entity farm : open) {
        walked += std::to_string(farm.Get<Price>().value);
    }
    EXPECT_EQ(walked, "039");
}

TEST_F(WorldTest, WhatIsGoneHasNothingAndMisuseIsNamed) {
    Entity entity = game.Create();
    entity.Add<Price>(3);
    entity.Destroy();
    const Entity next = game.Create();  // in the same place
    EXPECT_FALSE(entity.Has<Price>());
    EXPECT_FALSE(next.Has<Price>());
    EXPECT_THROW(entity.Replace<Price>(1), Fault);
    Entity late;
    {
        World level("Level", inGame);
        late = level.Create();
    }
    EXPECT_FALSE(late.Alive());

    const auto sentence = [](const auto& call) -> std::string {
        try {
            call();
            return "";
        } catch (const Fault& fault) {
            return fault.what();
        }
    };
    game.Replace<Money>(1);
    EXPECT_THAT(sentence([&] { game.Create().Add<Money>(2); }),
                testing::HasSubstr("Game already has an entity with Farm.Money!"));
    EXPECT_EQ(sentence([&] { game.Set<Tap>(true); }), "Farm.Tap has no place in the world \"Game\".");
    EXPECT_THAT(sentence([&] { game.Select<Nameless>(); }), testing::HasSubstr("Nameless"));
    EXPECT_EQ(sentence([&] { next.Get<Price>(); }), "The entity has no Farm.Price.");
}

// A small level: a price that follows the money, a timer, and a system that clears up.
class PriceSystem final : public ReactiveSystem {
public:
    explicit PriceSystem(World& game) : _game(game), _farms(game.Select<Opened>()) {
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

    World& _game;
    Group& _farms;
};

class TimerSystem final : public System {
public:
    explicit TimerSystem(World& game) : _timers(game.Select<Timer>()) {}
    void Execute() override {
        for (Entity entity : _timers) {
            const Timer& timer = entity.Get<Timer>();
            if (timer.current <= 1) {
                entity.Remove<Timer>();
                entity.Set<Cleanup>(!entity.Has<Opened>());
            } else {
                entity.Replace<Timer>(timer.current - 1, timer.max);
            }
        }
    }

private:
    Group& _timers;
};

class CleanupSystem final : public System {
public:
    explicit CleanupSystem(World& game) : _doomed(game.Select<Cleanup>()) {}
    void CleanUp() override {
        for (Entity entity : _doomed) {
            entity.Destroy();
        }
    }

private:
    Group& _doomed;
};

class BrokenSystem final : public System {
    void Execute() override { Fail("I can't."); }
};

TEST_F(WorldTest, AListOfSystemsRunsALevel) {
    PriceSystem prices(game);
    TimerSystem timers(game);
    CleanupSystem cleanup(game);
    BrokenSystem broken;
    SystemList logic("Logic");
    logic.Add(broken, "BrokenSystem");
    logic.Add(prices, "PriceSystem");
    logic.Add(timers, "TimerSystem");
    logic.Add(cleanup, "CleanupSystem");
    std::vector<std::string> failures;
    SetFailureHook([&](const Failure& failure) { failures.emplace_back(failure.where); });

    Entity farm = game.Create();
    farm.Add<Opened>();
    farm.Add<Timer>(2.f, 2.f);
    Entity delay = game.Create();
    delay.Add<Timer>(2.f, 2.f);
    for (int i = 0; i < 10; ++i) {
        game.Replace<Money>(100 + i);
    }
    logic.Run();
    EXPECT_EQ(farm.Get<Price>().value, 10);
    EXPECT_EQ(prices.runs, 1);
    EXPECT_EQ(farm.Get<Timer>().current, 1);
    logic.Run();
    EXPECT_FALSE(farm.Has<Timer>());
    EXPECT_FALSE(delay.Alive());
    game.Replace<Money>(500);
    game.Remove<Money>();
    logic.Run();
    EXPECT_EQ(prices.runs, 1);  // nothing passes its filter
    logic.TearDown();
    SetFailureHook({});
    EXPECT_THAT(failures, testing::ElementsAre("BrokenSystem"));
}

}  // namespace
