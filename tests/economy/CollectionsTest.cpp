#include "Level.h"
#include "definitions/Collections.h"
#include "definitions/Prices.h"
#include "definitions/Rewards.h"
#include "economy/ChainRates.h"
#include "economy/CollectionController.h"
#include "economy/CollectionStrength.h"
#include "world/Collections.h"

#include <gmock/gmock.h>

using namespace economy;
using namespace world;
using definitions::CollectionEffectType;

namespace {

TEST(CollectionsTest, GrowStrongerEachTime) {
    const struct {
        CollectionEffectType type;
        double baseValue;
        int count;
        float factor;
        const char* change;
    } cases[] = {
        {CollectionEffectType::TrainSpeedIncrease, 10, 0, 1, "+10%"},
        {CollectionEffectType::TrainSpeedIncrease, 10, 2, 1 / 1.2f, "+20% <sprite name=arrow> +30%"},
        {CollectionEffectType::IncreaseProduction, 1.1, 0, 1, "+10%"},
        {CollectionEffectType::IncreaseProduction, 1.1, 2, 2.2f, "+120% <sprite name=arrow> +230%"},
        {CollectionEffectType::DecreaseUpgradeManagerPrice, 1.25, 2, .4f, "-60% <sprite name=arrow> -73%"},
        {CollectionEffectType::DecreaseUpgradeManagerPrice, 1.25, 20, .04f,
         "-96% <sprite name=arrow> -96.2%"},
    };
    for (const auto& [type, baseValue, count, factor, change] : cases) {
        definitions::CollectionModel collection;
        collection.effect = {type, "", baseValue};
        EXPECT_EQ(GetCollectionEffect(collection, count), factor);
        EXPECT_EQ(GetCollectionEffectChange(collection, count), change);
    }
    EXPECT_THROW(GetCollectionEffect({}, 1), std::invalid_argument);  // no effect is set
}

TEST(CollectionsTest, OpenWithTheCampaign) {
    for (const int city : {0, 1, 2}) {
        Level level;
        level.features.city = city;
        level.Start();
        const Group& open = level.game.Select(All<Collection, Opened, New>());
        EXPECT_EQ(open.Empty(), city == 0);
        EXPECT_EQ(level.game.Has<CollectionsUnlocked>(), city == 2);
        EXPECT_EQ(level.features.notices.size(), city == 2);
        EXPECT_EQ(level.game.Get<CollectionsUnlockLevelIndex>().value, 2);
    }
}

TEST(CollectionsTest, EachImprovesARateOrAPrice) {
    constexpr int times = 4;  // from then on the train is so fast that its loading counts
    Level level;
    level.profile.location = "6";
    level.Start();
    for (const Entity building : level.game.Select<BuildingConfig>()) {
        building.Set<Opened>(true);
    }
    const auto worth = [&level](Entity building) {
        level.Step(.1f, 5);
        const ChainRates rates = RatesOf(level.game);
        const auto& price = *building.Get<BuildingUpgradePrice>().price;
        return (rates.farms + rates.barn + rates.train) /
               dynamic_cast<const definitions::SoftCurrencyPrice&>(price).amount;
    };
    for (const auto& model : level.Get<shell::DefinitionsHolder>().All<definitions::CollectionModel>()) {
        const Entity building = GetBuildingEntity(level.game, model.resourceType);
        if (building.Alive()) {
            const double before = worth(building);
            level.Get<CollectionController>().GetViewModel(model.id).entity.Replace<CollectedCount>(times);
            EXPECT_GT(worth(building), before) << model.id;
        }
    }
}

struct ThirdCity : Level {
    ThirdCity() {
        features.city = 2;
        Start();
    }
};

class Collections : public testing::Test {
protected:
    ThirdCity level;
    CollectionController& collections = level.Get<CollectionController>();
    const Entity first = collections.GetViewModel(1).entity;  // makes cows give more
};

TEST_F(Collections, ChangeTheBuildingsOfTheirGoods) {
    level.Step(1, 3);
    const Entity farm = level.Building(2);
    const double income = farm.Get<BusinessBuilding>().income;
    first.Replace<CollectedCount>(2);
    level.Step(1, 3);
    EXPECT_DOUBLE_EQ(farm.Get<BusinessBuilding>().income, income * 3);
    EXPECT_FALSE(level.Building(3).Has<BuildingCollectionIncreaseProduction>());
}

TEST_F(Collections, TakeAllTheirCardsOrNone) {
    const auto prices = first.Get<CollectionDefinition>().model->AllItems();
    level.finance.tooMuch = prices.back();
    EXPECT_FALSE(collections.CanCollect(first));
    EXPECT_EQ(collections.CollectCollection(1).Value(), Deal::Refused);
    EXPECT_THAT(level.finance.paid, testing::IsEmpty());

    level.finance.tooMuch = nullptr;
    EXPECT_EQ(collections.GetSortedCollections(definitions::CollectionType::Animal).front(), first);
    EXPECT_EQ(collections.CollectCollection(1).Value(), Deal::Done);
    EXPECT_EQ(level.finance.paid.size(), prices.size());
    EXPECT_EQ(level.finance.granted.size(), 1u);
}

TEST_F(Collections, AreGivenAllTheirCards) {
    EXPECT_TRUE(collections.AddItemsForCollection(6).Done());
    int cards = 0;
    for (const definitions::Reward& given : level.finance.granted) {
        cards += dynamic_cast<const definitions::CollectionItemReward&>(*given).count;
    }
    EXPECT_EQ(cards, 9);
}

TEST_F(Collections, EarnRewardsThatAreClaimedOnce) {
    first.Replace<CollectedProgress>(5);
    level.Step(1);
    EXPECT_EQ(first.Get<CollectedProgress>().value, 2);
    EXPECT_EQ(first.Get<RemainRewards>().value, 1);

    Deferred<> chest;
    chest.Fail(std::runtime_error("no chest"));
    level.finance.granting = chest.Get();
    EXPECT_EQ(collections.ClaimRewardFromCollection(1).Value(), Deal::Failed);
    EXPECT_TRUE(collections.GetViewModel(1).canGetReward);
    level.finance.granting = {};
    EXPECT_EQ(collections.ClaimRewardFromCollection(1).Value(), Deal::Done);
    EXPECT_FALSE(collections.GetViewModel(1).canGetReward);
}

TEST_F(Collections, SellNoResultCards) {
    auto result = *collections.GetCollectionItem(11).Get<CollectionItemDefinition>().model;
    result.type = definitions::CollectionItemType::Result;
    const Entity card = level.game.Create();
    card.Add<CollectionItemDefinition>(&result);
    EXPECT_THROW(collections.TryPurchaseItem(card, 1), std::invalid_argument);
    EXPECT_THAT(level.finance.paid, testing::IsEmpty());
}

}  // namespace
