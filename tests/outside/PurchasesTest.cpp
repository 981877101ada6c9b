#include "../economy/FakeAds.h"
#include "../economy/Finance.h"
#include "definitions/Chests.h"
#include "economy/PurchaseTrackerProcessor.h"
#include "outside/LocalStore.h"
#include "world/Buildings.h"
#include "world/Managers.h"
#include "world/Player.h"

using namespace economy;
using namespace definitions;
using namespace world;
using outside::LocalStore;

namespace {

struct WithAds {
    FakeAds ads;  // created before finance, and destroyed after it
};

// Purchases in the store, and prices that are paid with videos.
class PurchasesTest : protected WithAds, public FinanceTest {
protected:
    PurchasesTest()
        : FinanceTest(TypeList().Add<LocalStore, PurchaseTrackerProcessor>(),
                      [this](Scope& scope) { scope.Give<IAdsController>(ads); }) {}

    Promise<Deal> Buy(Reward reward) {
        return scope.Get<PurchaseTrackerProcessor>().Buy({.prices = {std::make_shared<InappPrice>("gems")},
                                                          .reward = std::move(reward),
                                                          .analyticsParamName = "Shop"});
    }
    Promise<Deal> BuyGems() { return Buy(std::make_shared<HardCurrencyReward>(10)); }
    double Gems() { return Game().Has<HardCurrency>() ? Game().Get<HardCurrency>().value : 0; }

    Promise<> Watch(const char* place) { return Pay(std::make_shared<RewardedVideoPrice>(place)); }

    void ChangeLevel() {
        finance->BeforeLevelUnloaded();
        worlds.ShutdownGameWorlds();
        worlds.InitializeGameWorlds();
    }

    LocalStore& store = scope.Get<LocalStore>();
};

TEST_F(PurchasesTest, GrantsOnceWhatTheStoreHasSold) {
    const Promise<Deal> bought = BuyGems();
    EXPECT_TRUE(outside.isThrobberShown && finance->IsPurchaseProcessing());
    EXPECT_EQ(ErrorOf(Pay(std::make_shared<InappPrice>("gems"))), "ExistingPurchasePending");
    clock.Step(1);
    EXPECT_TRUE(bought.Done());
    EXPECT_FALSE(outside.isThrobberShown || finance->IsPurchaseProcessing());
    EXPECT_EQ(outside.Take(),
              (Notes{"register gems", "sold gems", "notice HardCurrencyReward 10", "save", "save all"}));

    store.RestorePurchases();
    EXPECT_EQ(Gems(), 10);
    EXPECT_EQ(outside.Take(), Notes());
}

TEST_F(PurchasesTest, GivesNothingWhenTheStoreRefuses) {
    for (const EnumName& reason : purchaseFailureNames) {
        store.answer.failure = static_cast<PurchaseFailureReason>(reason.value);
        const Promise<Deal> refused = BuyGems();
        LogCapture log;
        clock.Step(1);
        EXPECT_EQ(refused.Value(), Deal::Refused);
    }
    EXPECT_EQ(Gems(), 0);
}

TEST_F(PurchasesTest, LetsThePlayerGoOnWhenTheStoreIsSlow) {
    store.answer.seconds = 15;
    const Promise<Deal> late = BuyGems();
    clock.Step(10);
    EXPECT_FALSE(outside.isThrobberShown || finance->IsPurchaseProcessing());
    clock.Step(5);
    EXPECT_TRUE(late.Done());
    EXPECT_EQ(Gems(), 10);
}

TEST_F(PurchasesTest, KeepsManagerCardsUntilATownHasTheManager) {
    Game().Create().Add<Manager>("Bob", 0, std::vector<ContentFilterType>());
    const Promise<Deal> bought = Buy(std::make_shared<ManagersCardReward>(3, "Bob"));
    ChangeLevel();
    const LogCapture log;
    clock.Step(1);  // while there is no town
    finance->AfterLevelLoaded();
    EXPECT_TRUE(bought.Pending());

    ChangeLevel();
    const Entity bob = Game().Create();
    bob.Add<Manager>("Bob", 0, std::vector<ContentFilterType>());
    finance->AfterLevelLoaded();
    EXPECT_TRUE(bought.Done());
    EXPECT_EQ(bob.Get<CountCards>().value, 3);
}

TEST_F(PurchasesTest, GrantsTheShopsGoodsForAnUnexpectedPurchase) {
    const LogCapture log;
    store.Buy("gems.cn");  // as the partner's store calls them
    clock.Step(1);
    EXPECT_EQ(outside.Take(), Notes());
    finance->BeforeLevelUnloaded();
    outside.sold = std::make_shared<HardCurrencyReward>(5);
    finance->AfterLevelLoaded();
    EXPECT_EQ(outside.Take(), (Notes{"register gems", "sold gems", "save", "save all"}));
    EXPECT_EQ(Gems(), 5);
}

// A player who is buying is already on the farm; after a late payment they have to come there first.
TEST_F(PurchasesTest, KeepsALatePaymentUntilThePlayerIsOnTheFarm) {
    Deferred<> farm;
    outside.farmShown = farm.Get();
    outside.sold = std::make_shared<HardCurrencyReward>(5);
    store.Buy("gems");
    ChangeLevel();
    finance->AfterLevelLoaded();
    clock.Step(1);
    EXPECT_EQ(Gems(), 0);
    BuyGems();
    clock.Step(1);
    EXPECT_EQ(Gems(), 10);
    farm.Complete();
    EXPECT_EQ(Gems(), 15);
}

TEST_F(PurchasesTest, KeepsAPackWithEventPiesForTheEventsTown) {
    const LogCapture log;
    auto pack = std::make_shared<PackReward>();
    pack->rewards = {std::make_shared<HardCurrencyReward>(1), std::make_shared<EventPieCurrencyReward>(2)};
    outside.sold = pack;
    store.Buy("gems");
    clock.Step(1);
    EXPECT_EQ(Gems(), 0);
    ChangeLevel();
    Game().Set<UseEventPieCurrency>(true);
    finance->AfterLevelLoaded();
    EXPECT_EQ(Game().Get<ThematicEventPieCurrency>().value, 2);
}

TEST_F(PurchasesTest, ConfirmsAPurchaseOnlyWhenItIsSaved) {
    outside.canSave = false;
    BuyGems();
    clock.Step(1);
    outside.Take();
    finance->BeforeLevelUnloaded();
    outside.canSave = true;
    for (const Notes& expected : {Notes{"save all"}, Notes()}) {
        finance->AfterLevelLoaded();
        EXPECT_EQ(outside.Take(), expected);
    }
    EXPECT_EQ(Gems(), 10);
}

TEST_F(PurchasesTest, CountsVideos) {
    const Promise<> watched = Watch("WelcomeBackX2");
    ads.video.Complete();
    EXPECT_TRUE(watched.Done());
    EXPECT_FALSE(Game().Has<QuestAdViewsCount>());
    Watch("Boost");
    ads.video.Complete();
    EXPECT_EQ(Game().Get<CountShowedAds>().value, 2);
    EXPECT_EQ(Game().Get<QuestAdViewsCount>().value, 1);

    const Promise<> closed = Watch("Boost");
    ads.video.Fail(AdsFailedException());
    EXPECT_EQ(ErrorOf(closed), "User cancelled");

    Watch("Boost");
    clock.Step(60);
    EXPECT_TRUE(finance->IsPurchaseProcessing());
    clock.Step(60);
    EXPECT_FALSE(finance->IsPurchaseProcessing());

    const auto price = std::make_shared<RewardedVideoPrice>("Boost");
    FinanceTest::Watch(price, "a video");
    ads.SetAvailable(false);
    Game().Set<NoAdsPurchased>(true);
    EXPECT_EQ(outside.Take(), (Notes{"a video can't be paid", "a video can be paid"}));
    EXPECT_TRUE(Watch("Boost").Done());
    EXPECT_EQ(Game().Get<CountShowedAds>().value, 2);
}

TEST_F(PurchasesTest, ForgetAVideoThatOutlastsTheTown) {
    bool isGiven = false;
    const Promise<Deal> late = scope.Get<PurchaseTrackerProcessor>().Buy(
        {.prices = {std::make_shared<RewardedVideoPrice>("Boost")}, .give = [&] { isGiven = true; }});
    finance->BeforeLevelUnloaded();
    worlds.ShutdownGameWorlds();
    ads.video.Complete();
    EXPECT_EQ(late.Value(), Deal::Refused);
    EXPECT_FALSE(isGiven);
}

TEST_F(PurchasesTest, GiveTheIncomeOfTheTownInWhichAVideoEnds) {
    Game().Replace<SummaryIncome>(1e12);
    scope.Get<PurchaseTrackerProcessor>().Buy({.prices = {std::make_shared<RewardedVideoPrice>("Shop")},
                                               .reward = std::make_shared<IdleTimeReward>(10)});
    ChangeLevel();
    Game().Replace<SummaryIncome>(8.);
    finance->AfterLevelLoaded();
    ads.video.Complete();
    EXPECT_EQ(Game().Get<SoftCurrency>().value, 80);
}

}  // namespace
