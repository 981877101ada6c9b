#include "Town.h"
#include "chests/ChestRewardsGameState.h"
#include "definitions/Rewards.h"
#include "outside/LocalAds.h"
#include "shop/ShopGameState.h"
#include "states/GameStateMachine.h"
#include "updates/IUpdateBonus.h"
#include "world/Boosters.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Offers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gmock/gmock.h>

namespace {

class Shop : public testing::Test {
protected:
    Shop() { town.Play(1); }

    void Tap(const char* button) {
        town.engine.loop.Layout();
        const auto tapped = town.engine.loop.Tap(button);
        EXPECT_TRUE(tapped.hit) << button << " lies behind " << tapped.blockedBy;
        town.Play(1);
    }
    void EmptyChest() {
        Tap("Chest/openChestButton");
        for (int second = 0; second < 20 && IsOn<chests::ChestRewardsGameState>(); ++second) {
            town.engine.loop.Tap("Chest/collectButton");
            town.Play(1);
        }
    }
    bool Sees(const char* object) {
        const Object* found = town.engine.loop.Find(object);
        return found && found->ActiveInHierarchy();
    }
    std::string Text(const char* label) { return town.engine.loop.Text(label); }

    template<class State>
    bool IsOn() {
        return town.Get<states::GameStateMachine>().IsActive<State>();
    }

    play::Town town{2};
};

TEST_F(Shop, GivesAFreeChestForAWatchedVideoEveryTwoHours) {
    constexpr const char* chest = "ShopChestItem/btn";
    constexpr const char* price = "ShopChestItem/priceLabel";
    const auto pies = [this] { return world::ValueOf<world::PieCurrency>(town.Game()); };
    Tap("shopBtn");
    Tap(chest);
    Tap("TestVideo/close");
    town.Play(10);
    EXPECT_EQ(Text(price), "<sprite name=ads> Free");
    EXPECT_EQ(pies(), 0);

    Tap(chest);
    town.Play(10);
    EXPECT_GE(pies(), 2);
    EmptyChest();
    EXPECT_TRUE(IsOn<shop::ShopGameState>());
    EXPECT_THAT(Text(price), testing::StartsWith("1:59:"));
    town.Minimise(7200);
    town.Play(1);
    EXPECT_EQ(Text(price), "<sprite name=ads> Free");
}

TEST_F(Shop, CallsOnceMoreForAPackWhoseTimeIsOver) {
    town.Game().EntityOf<world::StarterPackAvailable>().Replace<world::GlobalTimer>(3.f, 100.f);
    Tap("shopBtn");
    Tap("Shop/offers");
    Tap("ShopPackItem/btn");
    town.Play(3);
    Tap("Pack/closeBtn");
    EXPECT_TRUE(Sees("Pack/lastCallVIew"));
    Tap("Pack/lastCallVIew/close");
    EXPECT_TRUE(IsOn<shop::ShopGameState>());
}

TEST_F(Shop, SellsAPackOnce) {
    Tap("shopBtn");
    Tap("Shop/offers");
    const std::string first = Text("ShopPackItem/titleLabel");
    Tap("ShopPackItem/btn");
    Tap("Pack/buyBtn");
    town.Play(3);
    EXPECT_GE(world::ValueOf<world::PieCurrency>(town.Game()), 60);
    EmptyChest();
    EXPECT_TRUE(IsOn<shop::ShopGameState>());
    EXPECT_NE(Text("ShopPackItem/titleLabel"), first);
}

TEST_F(Shop, OffersALongerAbsenceToWhoComesBack) {
    GetBuildingEntity(town.Game(), 2).Set<world::Opened>(true);
    town.Play(5);
    Tap("NoticeReward/button");
    town.Minimise(3600);
    town.Play(3);
    const std::string earned = Text("WelcomeBack/earningsText");
    Tap("WelcomeBack/offerView");
    Tap("PopupOffer/purchaseBtn");
    town.Play(3);
    Tap("NoticeReward/button");
    town.Play(2);
    EXPECT_EQ(Text("WelcomeBackView/earningsText"), earned);
    EXPECT_FALSE(Sees("WelcomeBack/offerView"));
    EXPECT_TRUE(town.Game().Has<world::IdleTimeOfferPurchased>());
}

TEST_F(Shop, ShowsWhatAnUpdateHasBrought) {
    using namespace definitions;
    const Promise<> seen = town.Get<updates::IUpdateBonus>().ShowDialog(
        "Shop/Items/StarterPack", "Shop/Items/StarterPack/Desc",
        {std::make_shared<HardCurrencyReward>(5), std::make_shared<PieCurrencyReward>(7)});
    town.Play(1);
    EXPECT_TRUE(seen.Pending());
    Tap("UpdateBonus/closeBtn");
    EXPECT_TRUE(seen.Done());
    EXPECT_FALSE(Sees("UpdateBonus"));
}

TEST(ShopOffer, AndWhatWasEarnedAreBothThereWhenTheGameIsKilledAtTheWelcome) {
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
        for (const char* button : {"WelcomeBack/offerView", "PopupOffer/purchaseBtn"}) {
            EXPECT_TRUE(run.engine.loop.Tap(button).hit) << button;
            run.Play(2);
        }
    }
    play::Session run(machine);
    run.Play(10);
    EXPECT_EQ(run.engine.loop.Text("WelcomeBackView/earningsText"), earned);
    EXPECT_TRUE(run.Game().Has<world::IdleTimeOfferPurchased>());
}

}  // namespace
