#include "Farm.h"

#include "engine/core/Expect.h"
#include "engine/entity/Collector.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <functional>
#include <optional>

namespace {

using namespace farm;
using testing::ElementsAre;

class WorldTest : public testing::Test {
protected:
    Game game;
    World input{"Input", inInput};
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
    EXPECT_THAT(seen, ElementsAre(34, 23, 12));  // each with its own values, the inner ones first
    EXPECT_EQ(game.Get<Money>().value, 4);
}

TEST_F(WorldTest, AListenerMayDestroyTheEntityAndMakeAnother) {
    Entity farm = game.Create();
    farm.Add<Price>(1);
    Group& priced = game.Select<Price>();
    priced.updated.Subscribe(life, [&](const Change& change) {
        change.entity.Destroy();
        game.Create().Add<Opened>();
    });
    bool opened = true;
    priced.updated.Subscribe(life, [&](const Change& change) { opened = change.After<Opened>(); });
    farm.Replace<Price>(2);
    EXPECT_FALSE(opened);
    EXPECT_TRUE(priced.Empty());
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
    EXPECT_TRUE(std::ranges::any_of(open, [](Entity farm) { return farm.Get<Price>().value == 9; }));
    EXPECT_EQ(game.Select(Any<Cleanup, Opened>()).First(), farms[2]);
}

TEST_F(WorldTest, ACollectorGathersEachEntityOnceAlsoFromTwoWorlds) {
    Collector changes;
    changes.Watch(game.Select<Cleanup>());
    changes.Watch(game.Select<Price>(), On::Removed);
    changes.Watch(input.Select<Cleanup>());
    const Entity farm = game.Create();
    const Entity tap = input.Create();
    farm.Add<Price>(1);
    EXPECT_TRUE(changes.Empty());
    farm.Replace<Price>(2);
    farm.Set<Cleanup>(true);
    tap.Set<Cleanup>(true);
    EXPECT_THAT(changes.Take(), ElementsAre(farm, tap));
    farm.Replace<Price>(3);
    EXPECT_THAT(changes.Take(), ElementsAre(farm));
    changes.Stop();
    farm.Destroy();
    EXPECT_TRUE(changes.Empty());
}

TEST_F(WorldTest, ADestroyedEntityHasNoComponentsAndFreesThem) {
    const auto calls = std::make_shared<int>();
    const Entity entity = game.Create();
    entity.Add<Action>(calls);
    entity.Destroy();
    EXPECT_EQ(calls.use_count(), 1);
    EXPECT_FALSE(game.Create().Has<Action>());  // in the same place

    std::optional<World> level(std::in_place, "Level", inGame);
    Collector changes;
    changes.Watch(level->Select<Price>());
    const Entity late = level->Create();
    late.Add<Price>(1);
    level.reset();
    EXPECT_FALSE(late.Has<Price>());
    EXPECT_THAT(changes.Take(), ElementsAre(late));
}

TEST_F(WorldTest, MisuseThrowsAClearMessage) {
    const Entity farm = game.Create();
    const Entity gone = game.Create();
    gone.Destroy();
    game.Add<Money>(1);
    const struct {
        std::function<void()> misuse;
        const char* sentence;
    } cases[] = {
        {[&] { gone.Replace<Price>(1); }, "An entity that is gone can't be changed."},
        {[&] { gone.Destroy(); }, "An entity that is gone can't be changed."},
        {[&] { farm.Get<Price>(); }, "The entity has no farm::Price."},
        {[&] { farm.Remove<Price>(); }, "The entity has no farm::Price."},
        {[&] { game.EntityOf<Money>().Add<Money>(2); }, "The entity already has a farm::Money."},
        {[&] { game.Add<Money>(2); }, "Could not set Money!\nGame already has an entity with farm::Money!"},
        {[&] { farm.Add<Money>(2); }, "Could not set Money!\nGame already has an entity with farm::Money!"},
        {[&] { input.Remove<Tap>(); }, "Input has no farm::Tap."},
        {[&] { game.Set<Tap>(true); }, "farm::Tap has no place in the world \"Game\"."},
        {[&] { farm.Has<Tap>(); }, "farm::Tap has no place in the world \"Game\"."},
        {[&] { game.Select<Tap>(); }, "farm::Tap has no place in the world \"Game\"."},
        {[&] { game.Has<Price>(); }, "farm::Price may be on many entities of the world \"Game\"."},
        {[&] { game.Select(Query().None<Price>()); }, "A group needs something that its members have."},
    };
    for (const auto& [misuse, sentence] : cases) {
        EXPECT_THAT(misuse, testing::ThrowsMessage<Fault>(testing::StartsWith(sentence)));
    }
    EXPECT_EQ(game.ToText(), "\nMoney {\"value\":1}\n");  // the misuse changed nothing
}

}  // namespace
