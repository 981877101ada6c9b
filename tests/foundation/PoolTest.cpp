#include "ViewFiles.h"
#include "engine/core/Log.h"
#include "foundation/ObjectPool.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

class Card final : public Component, public foundation::IPoolable {
public:
    inline static int made = 0;
    std::string heard;

private:
    void Created() override { ++made; }
    void Enabled() override { heard += "enabled at " + std::to_string(int(Owner().place.position.x)) + "; "; }
    void Disabled() override { heard += "disabled; "; }
    void OnSpawn() override { heard += "spawned; "; }
    void OnDespawn() override { heard += "despawned; "; }
};

class PoolTest : public testing::Test, protected ViewFiles {
protected:
    PoolTest() : ViewFiles(TypeList().Add<Card>(), {{"Card", "box size=10,10 scale=2\n  + Card\n"}}) {
        Card::made = 0;
    }

    LogCapture log;
    foundation::ObjectPool pool{stage, views, clock};
};

TEST_F(PoolTest, PreparedCopiesAreUsedBeforeNewOnesAreMade) {
    pool.CreatePool("Card", 16);
    pool.CreatePool("Card", 16);
    for (int i = 0; i < 16; ++i) {
        pool.Spawn("Card", ui);
    }
    EXPECT_EQ(Card::made, 16);
    pool.Spawn("Card", ui);
    EXPECT_EQ(Card::made, 17);
    pool.Clear(ui);
    EXPECT_TRUE(ui.Children().empty());
    pool.Spawn("Card", ui);
    EXPECT_EQ(Card::made, 17);
}

TEST_F(PoolTest, SpawnResetsAUsedCopy) {
    Card& card = pool.Spawn<Card>("Card", ui, {7, 0});
    card.Owner().scale = {};
    card.Owner().SetActive(false);
    pool.Recycle(&card);
    EXPECT_EQ(&pool.Spawn<Card>("Card", ui, {9, 0}), &card);
    EXPECT_TRUE(card.IsEnabled());
    EXPECT_EQ(card.Owner().scale, Vec2(2, 2));
    EXPECT_EQ(card.heard, "enabled at 7; spawned; disabled; despawned; enabled at 9; spawned; ");
}

TEST_F(PoolTest, ACopyCanBeGivenBackOnce) {
    const char* twice =
        "Error: You are trying to recycle a previously recycled object. Set null your variable after recycle "
        "to avoid this error";
    Object& card = pool.Spawn("Card", ui);
    pool.Recycle(&card, 2);
    pool.Recycle(&card);
    EXPECT_THAT(log.Take(), ElementsAre(twice));
    clock.Step(1.9, 0);
    EXPECT_TRUE(card.ActiveInHierarchy());
    clock.Step(.2, 0);
    EXPECT_FALSE(card.ActiveInHierarchy());
    pool.Recycle(&card, 1);
    pool.Recycle(static_cast<Object*>(nullptr));
    EXPECT_THAT(log.Take(), ElementsAre(twice, "Warning: Recycle component is null!"));
}

TEST_F(PoolTest, ClearRecyclesCopiesWithADelayAtOnce) {
    Card& card = pool.Spawn<Card>("Card", ui);
    card.Owner().grey = true;
    card.Owner().order = 5;
    card.Owner().name = "used";
    pool.Recycle(&card, 2);
    pool.Clear(ui);
    EXPECT_EQ(&pool.Spawn<Card>("Card", ui), &card);
    clock.Step(3);
    EXPECT_TRUE(card.IsEnabled());
    EXPECT_FALSE(card.Owner().grey);
    EXPECT_EQ(card.Owner().order, 0);
    EXPECT_EQ(card.Owner().name, "Card");
    EXPECT_THAT(log.Take(), ElementsAre());
}

TEST_F(PoolTest, TheParametersSayWhereACopyStands) {
    using enum foundation::PoolParams;
    Object& farm = stage.Scenes().back()->ui.AddChild("farm");
    farm.place.position = {100, 50};
    farm.rotation = 90;
    farm.scale = {2, 2};
    Object& turned = pool.Spawn("Card", &farm, {3, 0}, 30);
    EXPECT_EQ(turned.place.position, Vec2(3, 0));
    EXPECT_EQ(turned.rotation, 30);
    Object& world = pool.Spawn("Card", &farm, {3, 0}, 30, WorldPosition);
    EXPECT_NEAR((world.WorldPosition() - Vec2{3, 0}).Length(), 0, .001f);
    EXPECT_NEAR(world.WorldRotation(), 30, .001f);
    EXPECT_EQ(world.scale, Vec2(2, 2));
    pool.Recycle(&world, 0, None);
    EXPECT_EQ(world.Parent(), &farm);
    EXPECT_FALSE(world.ActiveSelf());

    const Ref<Object> kept(pool.Spawn("Card", nullptr, {}, 0, DoNotDestroyOnLoad));
    const Ref<Object> lost(pool.Spawn("Card", nullptr));
    stage.SceneFilled(stage.OpenScene("Next", Stage::Load::Alone));
    EXPECT_TRUE(kept);
    EXPECT_FALSE(lost);
}

TEST_F(PoolTest, ARemovedPoolTakesItsCopiesAlong) {
    pool.CreatePool("Card", 2);
    EXPECT_EQ(pool.Spawn<Card>("Card", ui).heard, "spawned; enabled at 0; spawned; ");
    const Ref<Object> used(ui.Children().back().get());
    pool.RemovePool("Card");
    EXPECT_FALSE(used);
    Object& left = pool.Spawn("Card", ui);
    pool.RemovePool("Card", false);
    pool.Recycle(&left, 1);
    EXPECT_TRUE(left.ActiveInHierarchy());
    clock.Step(2);
    EXPECT_TRUE(ui.Children().empty());
    EXPECT_THAT(log.Take(), ElementsAre("Warning: Pool dont exist this spawn instance!"));
    pool.Spawn("Card", ui);
    pool.DestroyPool();
    EXPECT_TRUE(ui.Children().empty());
}

TEST_F(PoolTest, RecycleForgetsDestroyedCopies) {
    pool.Recycle(&pool.Spawn("Card", ui), 1);
    Object& other = ui.AddChild("no copy");
    pool.Recycle(&other);
    EXPECT_FALSE(Ref<Object>(other));
    pool.Recycle(&other);
    EXPECT_THAT(log.Take(), ElementsAre("Warning: Recycle component is null!"));
    Object& next = stage.OpenScene("Next", Stage::Load::Alone).ui;
    clock.Step(2);
    pool.Spawn("Card", next);
    EXPECT_EQ(Card::made, 2);
    EXPECT_THAT(log.Take(), ElementsAre());
}

}  // namespace

template<>
Type Describe<Card>() {
    return Class<Card>("Test.Card").Is<Component>();
}
