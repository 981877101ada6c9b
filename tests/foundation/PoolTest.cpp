#include "../engine/device/TempFolder.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/device/Background.h"
#include "engine/device/Localisation.h"
#include "engine/device/Preferences.h"
#include "engine/draw/Art.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"
#include "foundation/ObjectPool.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

class NoArt final : public IArt {
    const Piece* Find(std::string_view) const override { return nullptr; }
    float Width(std::string_view, float) const override { return 0; }
};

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

class PoolTest : public testing::Test, protected TempFolder {
protected:
    PoolTest() {
        Card::made = 0;
        log.Take();  // that the folder holds next to nothing
    }

    static Views ReadViews(const Folder& folder, const Looks& looks, const TypeList& components) {
        folder.Write("views/Card.view", "box size=10,10 scale=2\n  + Card\n");
        return {folder, looks, components, nullptr};
    }

    LogCapture log;
    Clock clock;
    Background background;
    Preferences preferences{folder, background, clock};
    Localisation texts{"", preferences};
    NoArt art;
    Palette colors{{}};
    WordTable icons;
    Looks looks{art, colors, icons, texts};
    TypeList components = TypeList().Add<Card>();
    Views views = ReadViews(folder, looks, components);
    Stage stage;
    Object& list = stage.OpenScene("Farm", Stage::Load::Alone).ui;
    foundation::ObjectPool pool{stage, views, clock};
};

TEST_F(PoolTest, PreparedCopiesAreUsedBeforeNewOnesAreMade) {
    pool.CreatePool("Card", 16);
    pool.CreatePool("Card", 16);
    for (int i = 0; i < 16; ++i) {
        pool.Spawn("Card", list);
    }
    EXPECT_EQ(Card::made, 16);
    pool.Spawn("Card", list);
    EXPECT_EQ(Card::made, 17);
    pool.Clear(list);
    EXPECT_TRUE(list.Children().empty());
    pool.Spawn("Card", list);
    EXPECT_EQ(Card::made, 17);
}

TEST_F(PoolTest, AUsedCopyStandsLikeANewOne) {
    Card& card = pool.Spawn<Card>("Card", list, {7, 0});
    card.Owner().scale = {};
    card.Owner().SetActive(false);
    pool.Recycle(&card);
    EXPECT_EQ(&pool.Spawn<Card>("Card", list, {9, 0}), &card);
    EXPECT_TRUE(card.IsEnabled());
    EXPECT_EQ(card.Owner().scale, Vec2(2, 2));
    EXPECT_EQ(card.heard, "enabled at 7; spawned; disabled; despawned; enabled at 9; spawned; ");
}

TEST_F(PoolTest, ACopyCanBeGivenBackOnce) {
    const char* twice =
        "Error: You are trying to recycle a previously recycled object. Set null your variable after recycle "
        "to avoid this error";
    Object& card = pool.Spawn("Card", list);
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

TEST_F(PoolTest, WhatDiedOnTheWayIsForgotten) {
    pool.Recycle(&pool.Spawn("Card", list), 1);
    const Ref<Object> other = list.AddChild("no copy");
    pool.Recycle(other.Get());
    EXPECT_FALSE(other);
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
