#include "Player.h"
#include "Town.h"
#include "chests/ChestRewardsGameState.h"
#include "definitions/QuestTriggers.h"
#include "definitions/Rewards.h"
#include "definitions/ShopFilters.h"
#include "engine/stage/Label.h"
#include "outside/LocalAds.h"
#include "outside/LocalStore.h"
#include "shell/UIWindowContainer.h"
#include "shop/IShopBaseItemView.h"
#include "shop/ShopGameState.h"
#include "shop/ShopItemController.h"
#include "shop/ShopView.h"
#include "states/GameStateMachine.h"
#include "updates/IUpdateBonus.h"
#include "world/Boosters.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Offers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gmock/gmock.h>

namespace {

class Shop : public testing::Test {
protected:
    Shop() { town.Play(1); }

    void EmptyChest() {
        player.Tap("Chest/openChestButton");
        for (int second = 0; second < 20 && IsOn<chests::ChestRewardsGameState>(); ++second) {
            town.engine.loop.Tap("Chest/collectButton");
            town.Play(1);
        }
    }

    template<class State>
    bool IsOn() {
        return town.Get<states::GameStateMachine>().IsActive<State>();
    }

    play::Town town{2};
    play::Player player{town};
};

TEST_F(Shop, GivesAFreeChestForAWatchedVideoEveryTwoHours) {
    constexpr const char* chest = "ShopChestItem/btn";
    constexpr const char* price = "ShopChestItem/priceLabel";
    const auto pies = [this] { return world::ValueOf<world::PieCurrency>(town.Game()); };
    player.Tap("shopBtn");
    player.Tap(chest);
    player.Tap("TestVideo/close");
    town.Play(10);
    EXPECT_EQ(player.Read(price), "<sprite name=ads> Free");
    EXPECT_EQ(pies(), 0);

    player.Tap(chest);
    town.Play(10);
    EXPECT_GE(pies(), 2);
    EmptyChest();
    EXPECT_TRUE(IsOn<shop::ShopGameState>());
    EXPECT_THAT(player.Read(price), testing::StartsWith("1:59:"));
    town.Minimise(7200);
    town.Play(1);
    EXPECT_EQ(player.Read(price), "<sprite name=ads> Free");
}

TEST_F(Shop, OffersAPackOnceMoreWhenItsTimeIsOver) {
    town.Game().EntityOf<world::StarterPackAvailable>().Replace<world::GlobalTimer>(3.f, 100.f);
    player.Tap("shopBtn");
    player.Tap("Shop/offers");
    player.Tap("ShopPackItem/btn", 2);
    town.Play(3);
    player.Tap("Pack/closeBtn", .4);
    player.Tap("Pack/lastCallBuyBtn");  // where the player expected the shop
    EXPECT_FALSE(player.Sees("PurchaseRunning"));
    EXPECT_TRUE(player.Sees("Pack/lastCallView"));
    player.Tap("Pack/lastCallView/close");
    EXPECT_TRUE(IsOn<shop::ShopGameState>());
}

TEST_F(Shop, SaysWhatATimeSkipBringsWhenABoostHasEnded) {
    const auto setIncome = [this](double coins) {
        town.Game().Replace<world::SummaryIncome>(coins);
        town.Play(.2);
    };
    setIncome(800);
    player.Tap("shopBtn");
    EXPECT_EQ(player.Read("ShopTimeRewindItem/countSoftReward"), "<sprite name=soft> 240 K");
    const BigInt coins = town.Game().Get<world::SoftCurrency>().value;
    player.Tap("ShopTimeRewindItem/btn");  // for a video
    setIncome(100);
    EXPECT_EQ(player.Read("ShopTimeRewindItem/countSoftReward"), "<sprite name=soft> 30 K");
    town.Play(10);
    EXPECT_EQ(town.Game().Get<world::SoftCurrency>().value, coins + 240'000) << "as the card promised";
}

TEST_F(Shop, SaysWhatMustBeDoneBeforeAPurchase) {
    auto goal = std::make_shared<definitions::TargetAllTrigger>();
    goal->ecsTrigger = "UpgradeAllManagersTrigger()";
    goal->target = 5;
    auto filter = std::make_shared<definitions::TriggerViewFilter>();
    filter->term = "Quests/UpgradeManagers/Title";
    filter->ecsTriggerAvailable = goal;
    const definitions::ShopItemModel gems{.price = std::make_shared<definitions::SoftCurrencyPrice>(1),
                                          .reward = std::make_shared<definitions::HardCurrencyReward>(10),
                                          .viewFilter = filter};
    player.Tap("shopBtn");
    auto& cards = town.Get<shop::ShopItemController>();
    Object& window = town.Get<shell::UIWindowContainer>().GetWindow<shop::ShopView>()->Owner();
    shop::IShopBaseItemView& card = *cards.SpawnShopItem(gems, window, "");
    const Label& price = card.Root().RequireObject("priceLabel").Require<Label>();
    EXPECT_EQ(price.Text(), "Gain 5 manager levels");
    town.Game().Replace<world::CollectedManagersUpgrades>(5);
    cards.SetItem(card, gems);
    EXPECT_EQ(price.Text(), "<sprite name=soft> 1");
}

TEST_F(Shop, SellsAPackOnce) {
    player.Tap("shopBtn");
    player.Tap("Shop/offers");
    const std::string first = player.Read("ShopPackItem/titleLabel");
    player.Tap("ShopPackItem/btn", 2);
    player.Tap("Pack/buyBtn");
    town.Play(3);
    EXPECT_GE(world::ValueOf<world::PieCurrency>(town.Game()), 60);
    EmptyChest();
    EXPECT_TRUE(IsOn<shop::ShopGameState>());
    EXPECT_NE(player.Read("ShopPackItem/titleLabel"), first);
}

TEST_F(Shop, SellsAPackOnceIfThePlayerLooksIntoItsChestMeanwhile) {
    town.game.Services().Get<outside::LocalStore>().answer.seconds = 14;
    player.Tap("shopBtn");
    player.Tap("Shop/offers");
    player.Tap("ShopPackItem/btn", 2);
    player.Tap("Pack/buyBtn", 12);
    player.Tap("Pack/infoButton", 3);
    EmptyChest();
    EXPECT_TRUE(IsOn<shop::ShopGameState>());
}

TEST_F(Shop, SellsAnotherPackWhileTheStoreThinksAboutOne) {
    auto& store = town.game.Services().Get<outside::LocalStore>();
    const double gems = player.Gems();
    player.Tap("shopBtn");
    player.Tap("Shop/offers");
    store.answer.seconds = outside::LocalStore::never;
    player.Tap("ShopPackItem/btn", 2);
    player.Tap("Pack/buyBtn", 12);
    player.Tap("Pack/closeBtn");
    town.Game().Set<world::StarterPackAvailable>(false);  // the next one takes its place
    town.Play(1);
    store.answer.seconds = 1;
    player.Tap("ShopPackItem/btn", 2);
    player.Tap("Pack/buyBtn", 3);
    EXPECT_GT(player.Gems(), gems);
}

TEST_F(Shop, DoesNotSellGemsByFurtherTapsOnAChest) {
    constexpr Vec2 price{270, 365};  // of a chest, and then, in the same place, of gems
    player.Tap("shopBtn");
    const double gems = player.Gems();
    for (const double pause : {.2, .8, .8, 3.}) {
        town.engine.loop.TapAt(price);
        town.Play(pause);
    }
    EXPECT_EQ(player.Gems(), gems);
    town.engine.loop.TapAt(price);
    town.Play(3);
    const double more = player.Gems();
    EXPECT_GT(more, gems);
    for (int i = 0; i < 4; ++i) {
        town.engine.loop.TapAt(price);  // the first tap closes the news
        town.Play(1.2);
    }
    EXPECT_EQ(player.Gems(), more);
}

TEST_F(Shop, OffersALongerAbsenceToReturningPlayers) {
    GetBuildingEntity(town.Game(), 2).Set<world::Opened>(true);
    town.Play(5);
    player.Tap("NoticeReward/button");
    town.Minimise(3600);
    town.Play(3);
    const std::string earned = player.Read("WelcomeBack/earningsText");
    player.Tap("WelcomeBack/offerView/price");
    player.Tap("PopupOffer/purchaseBtn");  // one tap too many
    town.Play(4);
    EXPECT_FALSE(town.Game().Has<world::IdleTimeOfferPurchased>());
    player.Tap("PopupOffer/purchaseBtn", 4);
    player.Tap("NoticeReward/button");
    town.Play(2);
    EXPECT_EQ(player.Read("WelcomeBackView/earningsText"), earned);
    EXPECT_FALSE(player.Sees("WelcomeBack/offerView"));
    EXPECT_TRUE(town.Game().Has<world::IdleTimeOfferPurchased>());
}

TEST_F(Shop, DoublesAtOnceWhatBuildingsMake) {
    const auto factor = [this] {
        return GetBuildingEntity(town.Game(), 0).Get<world::ManagerMultiplierIncome>().currentValue;
    };
    EXPECT_EQ(factor(), 1);
    town.Game().Set<world::NoAdsPurchased>(true);  // which is sold before it
    player.Tap("shopBtn");
    player.Tap("Shop/offers");
    player.Tap("ShopOfferPopup/btn", 2);
    player.Tap("PopupOffer/purchaseBtn", 3);
    EXPECT_EQ(factor(), 2);
}

TEST_F(Shop, ShowsWhatAnUpdateHasBrought) {
    using namespace definitions;
    const Promise<> seen = town.Get<updates::IUpdateBonus>().ShowDialog(
        "Shop/Items/StarterPack", "Shop/Items/StarterPack/Desc",
        {std::make_shared<HardCurrencyReward>(5), std::make_shared<PieCurrencyReward>(7)});
    town.Play(1);
    EXPECT_TRUE(seen.Pending());
    player.Tap("UpdateBonus/closeBtn");
    EXPECT_TRUE(seen.Done());
    EXPECT_FALSE(player.Sees("UpdateBonus"));
}

// The partner's build has no store.
TEST(ShopWithoutStore, OffersNoGems) {
    play::Machine machine;
    machine.config.buildType = shell::BuildType::China;
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    run.Play(1);
    play::Player player(run);
    EXPECT_TRUE(player.Sees("mainScreen/pie/plusBtn"));
    EXPECT_FALSE(player.Sees("mainScreen/hard/plusBtn"));
    player.Tap("shopBtn");
    EXPECT_FALSE(player.Sees("Shop/offers") || player.Sees("Shop/packs"));
    run.Game().Replace<world::HardCurrency>(1.);
    run.Play(1);
    player.Tap("ShopChestItem/btn");
    EXPECT_TRUE(player.Sees("NoticeDontEnoughHard/elsewhere"));
    player.Tap("NoticeDontEnoughHard/close");
    player.Tap("ShopChestItem/infoButton");
    player.Tap("ChestInfo/buyButton");
    EXPECT_TRUE(player.Sees("NoticeDontEnoughHard/elsewhere"));
}

TEST(ShopWithoutStore, OffersNoPackToPlayersWhoLackCards) {
    play::Machine machine;
    machine.config.buildType = shell::BuildType::China;
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    run.Play(1);
    play::Player player(run);
    player.Tap("managersBtn");
    player.Tap("ShopManagerItem/cardButton");
    player.Tap("ManagerDetailed/upgradeBtn");
    player.Tap("NoticeDontEnoughCards/close");
    player.Tap("ManagerDetailed/close");
    EXPECT_EQ(player.Screen(), "ManagersGameState");
}

TEST(ShopOffer, IsKeptWithTheEarningsWhenTheGameIsKilledAtTheWelcome) {
    play::Machine machine;
    std::string earned;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        GetBuildingEntity(run.Game(), 2).Set<world::Opened>(true);
        run.Play(5);
        run.engine.loop.Tap("NoticeReward/button");  // tells of the new farm
        run.Minimise(3600);
        run.Play(3);
        earned = run.engine.loop.Text("WelcomeBack/earningsText");
        play::Player player(run);
        player.Tap("WelcomeBack/offerView", 2);
        player.Tap("PopupOffer/purchaseBtn", 2);
    }
    play::Session run(machine);
    run.Play(10);
    EXPECT_EQ(run.engine.loop.Text("WelcomeBackView/earningsText"), earned);
    EXPECT_TRUE(run.Game().Has<world::IdleTimeOfferPurchased>());
}

}  // namespace
