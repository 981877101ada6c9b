#include "Finance.h"
#include "definitions/Boosters.h"
#include "definitions/Chests.h"
#include "economy/FinanceNews.h"
#include "economy/InsufficientlyException.h"
#include "economy/PurchaseTrackerProcessor.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "world/Boosters.h"
#include "world/Buildings.h"
#include "world/Collections.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Production.h"

#include <gmock/gmock.h>

using namespace economy;
using namespace definitions;
using namespace world;

namespace {

TEST_F(FinanceTest, TellsWhenAPriceCanBePaid) {
    const auto price = std::make_shared<SoftCurrencyPrice>(100);
    Game().Replace<SoftCurrency>(BigInt(99));
    Watch(price, "it");
    EXPECT_EQ(ErrorOf(Pay(price)), "Not insufficiently SoftCurrencyPrice");
    EXPECT_EQ(outside.Take(), Notes{"can't pay"});

    Game().Replace<SoftCurrency>(BigInt(100));
    Game().Replace<SoftCurrency>(BigInt(101));
    EXPECT_EQ(outside.Take(), Notes{"it can be paid"});
    EXPECT_TRUE(Pay(price).Done());
    EXPECT_EQ(Game().Get<SoftCurrency>().value, 1);
    outside.Take();
    Game().Replace<SoftCurrency>(BigInt(1000));
    EXPECT_EQ(outside.Take(), Notes());
}

TEST_F(FinanceTest, PaymentTellsListenersOfEveryPrice) {
    Game().Replace<PieCurrency>(10.);
    const auto price = std::make_shared<PieCurrencyPrice>(10);
    Watch(price, "the first");
    Watch(std::make_shared<PieCurrencyPrice>(10), "the second");
    scope.Get<FinanceNews>().pie.spent.Subscribe(life, [this](double amount, double left) {
        EXPECT_EQ(Game().Get<PieCurrency>().value, 10);
        outside.Note(ToText(amount) + " spent, " + ToText(left) + " left");
    });
    EXPECT_TRUE(Pay(price).Done());
    EXPECT_EQ(outside.Take(),
              (Notes{"10 spent, 0 left", "the first can't be paid", "the second can't be paid", "save"}));
}

TEST_F(FinanceTest, ForgetsTheLevelThatEnds) {
    Game().Replace<HardCurrency>(1.);
    Watch(std::make_shared<HardCurrencyPrice>(2), "the old");
    finance->BeforeLevelUnloaded();
    Game().Replace<HardCurrency>(2.);
    worlds.ShutdownGameWorlds();
    EXPECT_FALSE(finance->IsEnough(std::make_shared<HardCurrencyPrice>(0)));

    worlds.InitializeGameWorlds();
    EXPECT_FALSE(finance->IsEnough(std::make_shared<HardCurrencyPrice>(0)));
    finance->AfterLevelLoaded();
    Watch(std::make_shared<HardCurrencyPrice>(2), "the new");
    finance->Process(std::make_shared<HardCurrencyReward>(1), RewardViewOptions::DisableNotify);
    Game().Replace<HardCurrency>(2.);
    EXPECT_EQ(outside.Take(), (Notes{"save", "the new can be paid"}));
}

TEST_F(FinanceTest, GrantsPacks) {
    const auto chest = [](const char* viewId) {
        return std::make_shared<ChestReward>("", viewId,
                                             std::vector<std::shared_ptr<const ChestConditional>>());
    };
    const auto soft = std::make_shared<SoftCurrencyReward>(10);
    const auto hard = std::make_shared<HardCurrencyReward>(5);
    PackReward pack;

    pack.rewards = {hard, soft};
    EXPECT_TRUE(finance->Process(std::make_shared<PackReward>(pack)).Done());
    EXPECT_EQ(Game().Get<HardCurrency>().value, 5);
    EXPECT_EQ(Game().Get<SoftCurrency>().value, 10);
    EXPECT_EQ(outside.Take(), (Notes{"save", "notice " + pack.ToString()}));

    const auto nobodys = std::make_shared<ManagersCardReward>(1, "Bob");
    pack.rewards = {hard, nobodys, soft};
    LogCapture log;
    EXPECT_TRUE(finance->Process(std::make_shared<PackReward>(pack)).Done());
    EXPECT_EQ(Game().Get<HardCurrency>().value, 10);
    EXPECT_EQ(Game().Get<SoftCurrency>().value, 20);
    outside.Take();
    pack.rewards = {nobodys};
    EXPECT_THROW(finance->Process(std::make_shared<PackReward>(pack)).Value(), std::out_of_range);

    pack.rewards = {soft, chest("A"), hard, chest("B")};
    const Promise<> both = finance->Process(std::make_shared<PackReward>(pack));
    EXPECT_EQ(outside.Take(), (Notes{"open A, SoftCurrencyReward 10.00, HardCurrencyReward 5", "open B"}));
    EXPECT_FALSE(finance->IsPurchaseProcessing());
    outside.chestClosed.Complete();  // closes both
    EXPECT_TRUE(both.Done());

    pack.chestViewId = "C";
    finance->Process(std::make_shared<PackReward>(pack));
    EXPECT_EQ(outside.Take(), Notes{"open C"});
}

class TrackerTest : public FinanceTest {
protected:
    TrackerTest() : FinanceTest(TypeList().Add<PurchaseTrackerProcessor>()) {
        tracker.succeedPurchase.Subscribe(life, [this](const SucceedPurchase& bought) {
            outside.Note(bought.analyticsParamName + " in " + bought.levelTypeName + " for " +
                         definitions::FullNameOf(*bought.price));
        });
    }

    Deal Buy(Price price, Reward reward) {
        return tracker
            .Buy({.prices = {std::move(price)},
                  .reward = std::move(reward),
                  .give = [this] { outside.Note("given"); },
                  .analyticsParamName = "Shop"})
            .Value();
    }

    PurchaseTrackerProcessor& tracker = scope.Get<PurchaseTrackerProcessor>();
};

TEST_F(TrackerTest, GrantsAndReportsWhatWasBought) {
    Game().Replace<HardCurrency>(10.);
    const auto price = std::make_shared<HardCurrencyPrice>(10);
    const auto coin = std::make_shared<SoftCurrencyReward>(1);
    EXPECT_EQ(Buy(price, coin), Deal::Done);
    EXPECT_EQ(outside.Take(), (Notes{"given", "notice SoftCurrencyReward 1.00", "save",
                                     "Shop in Campaign for Models.Prices.HardCurrencyPrice"}));

    EXPECT_EQ(Buy(price, coin), Deal::Refused);
    EXPECT_EQ(outside.Take(), Notes{"can't pay"});

    Game().Replace<HardCurrency>(10.);
    outside.canOpenChests = false;
    PackReward pack;
    pack.rewards = {coin, std::make_shared<ChestReward>()};
    for (const Reward& nobodys :
         RewardList{std::make_shared<InappReward>(), std::make_shared<ManagersCardReward>(1, "Bob"),
                    std::make_shared<ResetBonusLevelReward>(7), std::make_shared<PackReward>(pack)}) {
        LogCapture log;
        EXPECT_EQ(Buy(price, nobodys), Deal::Failed);
        EXPECT_THAT(log.Take(), testing::SizeIs(1));
        EXPECT_EQ(Game().Get<HardCurrency>().value, 10);
    }

    tracker.Buy({.prices = {price},
                 .analyticsParamName = "Timer",
                 .analyticsPrice = std::make_shared<ResetBonusLevelPrice>()});
    EXPECT_EQ(outside.Take(), (Notes{"save", "Timer in Campaign for Models.Prices.ResetBonusLevelPrice"}));
}

TEST_F(TrackerTest, TakesAllPricesOrNone) {
    const Entity manager = Game().Create();
    manager.Add<Manager>("Bob", 0, std::vector<ContentFilterType>());
    manager.Add<CountCards>(3);
    Game().Replace<HardCurrency>(10.);
    scope.Get<FinanceNews>().managersCardsReceived.Subscribe(
        life, [this](const auto&) { outside.Note("new cards"); });
    const auto cards = std::make_shared<ManagersCardPrice>(3, "Bob");
    const auto gems = std::make_shared<HardCurrencyPrice>(6);
    const auto buy = [&](std::vector<Price> prices, const char* fault = nullptr) {
        const auto give = [fault] { return fault ? throw std::runtime_error(fault) : void(); };
        return tracker.Buy({.prices = std::move(prices), .give = give}).Value();
    };

    EXPECT_EQ(buy({cards, gems, gems}), Deal::Refused);  // each one alone could be paid
    LogCapture log;
    EXPECT_EQ(buy({cards, gems}, "the goods are gone"), Deal::Failed);
    EXPECT_THAT(log.Take(), testing::SizeIs(1));
    EXPECT_EQ(manager.Get<CountCards>().value, 3);
    EXPECT_EQ(Game().Get<HardCurrency>().value, 10);
    EXPECT_FALSE(Game().Has<CollectedCardsCount>());
    outside.Take();

    EXPECT_EQ(buy({cards, gems}), Deal::Done);
    EXPECT_EQ(manager.Get<CountCards>().value, 0);
    EXPECT_EQ(outside.Take(), Notes{"save"});
}

TEST_F(TrackerTest, SavesAGiftTogetherWithItsMark) {
    int left = 2;
    const auto take = [&](Reward reward) {
        return tracker.Grant(
            {.reward = std::move(reward), .mark = [&] { --left; }, .takeBack = [&] { ++left; }});
    };
    const auto coin = std::make_shared<SoftCurrencyReward>(1);
    EXPECT_EQ(take(coin).Value(), Deal::Done);
    EXPECT_EQ(outside.Take(), (Notes{"notice SoftCurrencyReward 1.00", "save"}));
    const Promise<Deal> opened = take(std::make_shared<ChestReward>());
    EXPECT_EQ(outside.Take(), (Notes{"open ", "save"}));
    outside.chestClosed.Cancel();  // the player leaves it with the prizes
    EXPECT_EQ(opened.Value(), Deal::Done);
    EXPECT_EQ(left, 0);

    const LogCapture log;
    EXPECT_EQ(take(std::make_shared<ManagersCardReward>(1, "Bob")).Value(), Deal::Failed);
    EXPECT_EQ(left, 0);
}

TEST_F(FinanceTest, RefusesUnknownPricesAndRewards) {
    PackReward pack;
    pack.rewards = {std::make_shared<EmptyReward>(), std::make_shared<InappReward>()};
    EXPECT_FALSE(finance->CanGrant(std::make_shared<PackReward>(pack)));
    EXPECT_EQ(ErrorOf(finance->Process(std::make_shared<InappReward>())), "Unknown reward type");
    EXPECT_EQ(ErrorOf(finance->Process(std::make_shared<ManagersCardReward>(1, "Bob"))),
              "Dont exist manager entity with id: Bob");
    EXPECT_EQ(ErrorOf(Pay(std::make_shared<NoAdsPrice>())), "Not insufficiently NoAdsPrice");
    EXPECT_TRUE(finance->Process(std::make_shared<ResetBonusLevelReward>(7)).Cancelled());
    EXPECT_FALSE(finance->IsPurchaseProcessing());
    EXPECT_EQ(TextOf(finance->GetLabel(std::make_shared<NoAdsPrice>()).Error()),
              "Unknown price type NoAdsPrice");
    EXPECT_EQ(TextOf(finance->GetLabel(std::make_shared<InappReward>()).Error()),
              "Unknown reward type: InappReward");
}

TEST_F(FinanceTest, TakesWhatTheLabelSays) {
    Game().Replace<ThematicEventPieCurrency>(80.);
    const auto price = std::make_shared<EventPieCurrencyPrice>(100);
    EXPECT_FALSE(finance->IsEnough(price));
    price->ApplyDiscount(80);
    EXPECT_EQ(finance->GetLabel(price).Value(), "<sprite name=eventPie> 80");
    Pay(price);
    EXPECT_EQ(Game().Get<ThematicEventPieCurrency>().value, 80 - 79.99999821186066);

    Game().Replace<PieCurrency>(80.);
    const auto cheaper = std::make_shared<PieCurrencyPrice>(100 * double{.8f});  // a little more than 80
    EXPECT_EQ(finance->GetLabel(cheaper).Value(), "<sprite name=pie> 80");
    EXPECT_TRUE(Pay(cheaper).Done());
    EXPECT_EQ(Game().Get<PieCurrency>().value, 0);
}

TEST_F(FinanceTest, GivesTheIncomeOfAnHour) {
    const Entity farm = Game().Create();
    farm.Add<BusinessBuilding>(3.);
    farm.Add<ProductionConfig>(BigInt(18), 6.f, 3.f);
    farm.Add<Opened>();
    farm.Add<Unique>();
    Game().Replace<SummaryIncome>(2.5);  // less than the minimum that the reward assumes
    const auto hour = std::make_shared<IdleTimeReward>(3600);
    EXPECT_EQ(finance->GetLabel(hour).Value(), "<sprite name=soft> 18 K");
    finance->Process(hour);
    EXPECT_EQ(Game().Get<SoftCurrency>().value, 18000);
    EXPECT_EQ(farm.Get<AccumulatedProduct>().value, 7200);
}

TEST_F(FinanceTest, CountsCards) {
    const Entity manager = Game().Create();
    manager.Add<Manager>("Bob", 0, std::vector<ContentFilterType>());
    const Entity collection = Game().Create();
    collection.Add<Collection>(4);
    Watch(std::make_shared<ManagersCardPrice>(2, "Bob"), "Bob");
    Watch(std::make_shared<CollectionPrice>(3, 4), "the collection");

    PackReward pack;
    pack.rewards = {std::make_shared<ManagersCardReward>(3, "Bob"), std::make_shared<CollectionReward>(3, 4)};
    finance->Process(std::make_shared<PackReward>(pack));
    EXPECT_EQ(outside.Take(),
              (Notes{"Bob can be paid", "the collection can be paid", "save", "notice " + pack.ToString()}));
    Pay(std::make_shared<ManagersCardPrice>(2, "Bob"));
    Pay(std::make_shared<CollectionPrice>(2, 4));
    EXPECT_EQ(manager.Get<CountCards>().value, 1);
    EXPECT_EQ(Game().Get<CollectedCardsCount>().value, 3);
    EXPECT_EQ(collection.Get<CollectedCount>().value, 1);
    EXPECT_EQ(collection.Get<CollectedProgress>().value, 3);
}

TEST_F(FinanceTest, StartsBoosters) {
    const Entity booster = Game().Create();
    booster.Add<Booster>("x2", 1.f, 1.f, false);
    booster.Add<Timer>(7.f, 60.f);
    finance->Process(std::make_shared<BoosterReward>(BoosterDef{.durationInMin = 5, .viewName = "x2"}));
    EXPECT_EQ(booster.Get<Timer>().current, 300);
    finance->Process(std::make_shared<BoosterReward>(BoosterDef{.isInfinitive = true, .viewName = "x2"}));
    EXPECT_TRUE(booster.Has<InfinitiveBooster>() && booster.Has<BoosterActive>());
    EXPECT_EQ(booster.Get<Timer>().current, 300);
}

TEST_F(FinanceTest, SavesLastingPurchasesAtOnce) {
    finance->Process(std::make_shared<NoAdsReward>(), RewardViewOptions::DisableNotify);
    finance->Process(std::make_shared<DoubleIncomeReward>(), RewardViewOptions::DisableNotify);
    EXPECT_TRUE(Game().Has<NoAdsPurchased>() && Game().Has<DoubleIncomeOfferPurchased>());
    EXPECT_EQ(outside.Take(), (Notes{"quiet save without town", "save without town"}));
}

}  // namespace
