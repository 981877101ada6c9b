#include "Session.h"
#include "definitions/Prices.h"
#include "definitions/Shop.h"
#include "offers/IManagerOffers.h"
#include "shop/ShopPackMediator.h"
#include "states/GameStateMachine.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Offers.h"
#include "world/Queries.h"
#include "world/Visuals.h"

#include <gtest/gtest.h>

namespace {

using world::StarterPackAvailable;

std::string ScreenOf(play::Session& run) {
    return std::string(run.Get<states::GameStateMachine>().CurrentStateType()->ShortName());
}

void LeaveOffer(play::Session& run) {
    ASSERT_EQ(ScreenOf(run), "ShopPackGameState");
    run.Get<states::GameStateMachine>().GoBack();
    run.Play(.5);
    EXPECT_EQ(ScreenOf(run), "CoreGameState");
}

TEST(Offers, ComeForwardOnceAndEndWithTheirTime) {
    play::Machine machine;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.Game().Set<StarterPackAvailable>(true);
        run.Minimise(1);
    }
    play::Session run(machine);
    run.hasNewOffers = true;
    ASSERT_TRUE(run.ToFarm());
    run.Play(.5);
    LeaveOffer(run);
    const Entity offer = run.Game().EntityOf<StarterPackAvailable>();
    EXPECT_GT(offer.Get<world::GlobalTimer>().current, 172000);
    const std::size_t icons = run.Game().Select<world::OfferView>().Size();

    offer.Replace<world::GlobalTimer>(1200.f, 1200.f);
    run.Minimise(1300);
    ASSERT_TRUE(run.ToFarm());
    run.Play(1);
    EXPECT_EQ(ScreenOf(run), "CoreGameState");
    EXPECT_FALSE(run.Game().Has<StarterPackAvailable>());
    EXPECT_EQ(run.Game().Select<world::OfferView>().Size(), icons - 1);
}

TEST(Offers, ComeForwardALastTimeBeforeTheyEnd) {
    play::Machine machine;
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    run.Game().Set<StarterPackAvailable>(true);
    run.Play(.5);
    run.Game().EntityOf<StarterPackAvailable>().Replace<world::GlobalTimer>(1.f, 1.f);
    run.Play(2);
    EXPECT_FALSE(run.Game().Has<StarterPackAvailable>());
    EXPECT_TRUE(run.Get<shop::ShopPackMediator>().LastChance());
    LeaveOffer(run);
}

TEST(Offers, BringTheCardsThatAManagerLacks) {
    play::Machine machine;
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    const Entity manager = world::GetManagerEntity(run.Game(), "Milk_Manager");
    manager.Replace<world::CountCards>(18);
    auto& offers = run.Get<offers::IManagerOffers>();
    offers.TryGenerateOneTimeOffer({25, "Milk_Manager"});
    run.Play(.5);
    LeaveOffer(run);
    offers.TryGenerateOneTimeOffer({25, "Milk_Manager"});
    EXPECT_EQ(ScreenOf(run), "CoreGameState");
}

}  // namespace
