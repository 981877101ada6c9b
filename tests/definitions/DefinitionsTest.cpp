#include "definitions/Boosters.h"
#include "definitions/Buildings.h"
#include "definitions/Collections.h"
#include "definitions/GameEvents.h"
#include "definitions/Prestige.h"
#include "definitions/QuarterSounds.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "definitions/Types.h"
#include "engine/core/Expect.h"
#include "engine/core/Log.h"
#include "engine/core/Type.h"

#include <gtest/gtest.h>

#include <stdexcept>

using namespace definitions;

namespace {

template<class T>
const T& As(const std::shared_ptr<const IReward>& reward) {
    return dynamic_cast<const T&>(*reward);
}

TEST(Prices, AreMultipliedWithoutTheirDiscount) {
    EventPieCurrencyPrice pies(100);
    pies.ApplyDiscount(80);
    EXPECT_DOUBLE_EQ(pies.Amount(), 79.99999821186066);
    pies.ApplyDiscount(50);
    EXPECT_DOUBLE_EQ(pies.Amount(), 49.99999888241291);
    EXPECT_EQ(dynamic_cast<const EventPieCurrencyPrice&>(*pies.Times(2)).Amount(), 200);

    const Price video = std::make_shared<RewardedVideoPrice>("Chest");
    LogCapture log;
    EXPECT_EQ(GetMultiplied(video, 1), video);
    EXPECT_EQ(GetMultiplied(video, 3), video);
    EXPECT_EQ(log.Take(), std::vector<std::string>{
                              "Error: Cannot multiply price of type Models.Prices.RewardedVideoPrice"});
}

TEST(Prices, OfPrestigeRiseWithEachTime) {
    HardPrestigeVariantModel variant;
    variant.hardPrice = 50;
    variant.additionalHardPrice = 25;
    EXPECT_EQ(dynamic_cast<const HardCurrencyPrice&>(*variant.GetPrice(2)).amount, 100);
}

TEST(QuarterSounds, CurveIsStraightBetweenItsPoints) {
    const Curve volume{{1, 0}, {3, .5f}, {4, 1}};
    const std::pair<float, float> cases[] = {{0, 0}, {2, .25f}, {3, .5f}, {3.5f, .75f}, {9, 1}};
    for (const auto& [zoom, expected] : cases) {
        EXPECT_FLOAT_EQ(ValueAt(volume, zoom), expected) << zoom;
    }
    EXPECT_EQ(ValueAt({}, 1), 0);
}

TEST(Rewards, AreAddedUpWithTheirOwnKind) {
    const SoftCurrencyReward soft(2.9);
    const HardCurrencyReward hard(3, "gems");
    EXPECT_EQ(As<BigSoftCurrencyReward>(soft.GetAddition(BigSoftCurrencyReward(10))).Amount(), 12);
    EXPECT_EQ(As<BigSoftCurrencyReward>(BigSoftCurrencyReward(10).GetAddition(soft)).Amount(), 12);
    EXPECT_EQ(hard.GetAddition(HardCurrencyReward(4))->ViewId(), "gems");
    EXPECT_EQ(PieCurrencyReward(3, "pies").GetAddition(PieCurrencyReward(4))->ViewId(),
              "Currency_card_Rosettes");
    try {
        hard.GetAddition(soft);
        FAIL();
    } catch (const Fault& fault) {
        EXPECT_STREQ(
            fault.what(),
            "Types: 'Models.Rewards.HardCurrencyReward' and 'Models.Rewards.SoftCurrencyReward' cannot "
            "be added up! If this addition is intended, provide an explicit implementation.");
    }
}

TEST(Rewards, HaveTextsForLogsAndStatistics) {
    EXPECT_EQ(SoftCurrencyReward(1234.5678).ToString(), "SoftCurrencyReward 1234.57");
    EXPECT_EQ(HardCurrencyReward(5).ToAnalyticsString(), "hard_5");
    EXPECT_EQ(CollectionItemReward(1, 11, CollectionType::Animal).ToAnalyticsString(), "coll_animal");
    EXPECT_EQ(CollectionItemReward(1, 11).ToAnalyticsString(), "coll_activator");
    PackReward pack;
    pack.rewards = {std::make_shared<EmptyReward>(), std::make_shared<ManagersCardReward>(2, "Milk_Animal")};
    EXPECT_EQ(pack.ToString(), "PackReward(EmptyReward,ManagersCardReward id Milk_Animal count 2)");

    RewardEventModel event;
    event.id = 7;
    event.rewards = pack.rewards;
    EXPECT_EQ(event.ToString(5.5f),
              "[#07 05.50 (+): RewardEventModel ManagersCardReward id Milk_Animal count 2]");
}

TEST(Rewards, ThatCanBeAddedUpHaveAnAmountText) {
    for (const Type* type : DataTypes().All()) {
        if (type->Is(IdOf<IReward>())) {
            const std::shared_ptr<void> one = type->make(nullptr);
            const auto& reward = *static_cast<const IReward*>(type->As(IdOf<IReward>(), one.get()));
            EXPECT_TRUE(!dynamic_cast<const IAddable*>(&reward) || !AmountText(reward).empty())
                << type->ShortName() << " has no line in definitions/RewardLooks.cpp";
        }
    }
    EXPECT_EQ(AmountText(HardCurrencyReward(100000)), "100 K");
    EXPECT_EQ(AmountText(ManagersCardReward(3, "Anna")), "3");
    EXPECT_EQ(AmountText(ChestReward()), "");
}

TEST(Buildings, AreFoundByTheirGoods) {
    const auto farm = std::make_shared<BusinessBuildingModel>();
    farm->resourceType = BuildingResourceType::Wool;
    BuildingModelList list;
    list.buildings = {farm};
    EXPECT_EQ(list[BuildingResourceType::Wool], farm);
    try {
        list[BuildingResourceType::Milk];
        FAIL();
    } catch (const std::out_of_range& missing) {
        EXPECT_STREQ(missing.what(), "Building with resource type Milk is missing!");
    }
}

TEST(SkuGroup, IsTheFirstThatFits) {
    const std::pair<const char*, const char*> groups[] = {
        {"farm.gold.pack", "gold"},       {"farm.pack1", "pack"}, {"farm.starter_pack", "starter_pack"},
        {"farm.levelpack2", "levelpack"}, {"mypack", ""},         {"", ""},
    };
    for (const auto& [sku, group] : groups) {
        EXPECT_EQ(GetSkuGroup(sku), group) << sku;
    }
}

}  // namespace
