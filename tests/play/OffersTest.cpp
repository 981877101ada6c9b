#include "Session.h"
#include "definitions/Prices.h"
#include "definitions/Shop.h"
#include "offers/IManagerOffers.h"
#include "outside/LocalStore.h"
#include "shop/ShopPackMediator.h"
#include "states/GameStateMachine.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Offers.h"
#include "world/Player.h"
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
    run.Get<states::GameStateMachine>().PressBack();
    run.Play(.5);
    EXPECT_EQ(ScreenOf(run), "CoreGameState");
}

TEST(Offers, ComeForwardOnceAndEndWithTheirTime) {
    play::Machine machine;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.Game().Set<StarterPackAvailable>(true);
        run.Play(300, 1);  // he is no newcomer any more
        run.Minimise(1);
    }
    play::Session run(machine);
    run.hasNewOffers = true;
    ASSERT_TRUE(run.ToFarm());
    run.Play(3);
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

TEST(Offers, LeaveANewcomerTimeToPlay) {
    play::Machine machine;
    play::Session run(machine);
    run.hasNewOffers = true;
    ASSERT_TRUE(run.ToFarm());
    run.Play(280, 1);
    EXPECT_EQ(ScreenOf(run), "CoreGameState");
    run.Play(30, 1);
    LeaveOffer(run);
}

TEST(Offers, LeaveHimThatTimeWhenHeComesBack) {
    play::Machine machine;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.Play(100, 1);
        run.Minimise(1);
    }
    play::Session run(machine);
    run.hasNewOffers = true;
    ASSERT_TRUE(run.ToFarm());
    run.Play(150, 1);
    EXPECT_EQ(ScreenOf(run), "CoreGameState");
    run.Play(60, 1);
    LeaveOffer(run);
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

    // The next one lets him see his last farm first.
    for (const Entity farm : run.Game().Select(All<world::BuildingConfig, world::Closed>())) {
        farm.Set<world::Closed>(false);
    }
    run.Play(5);
    EXPECT_EQ(ScreenOf(run), "CoreGameState");
    run.Play(3);
    LeaveOffer(run);
}

// A manager who lacks 7 of 25 cards.
bool OfferCards(play::Session& run, Callback<void()> onClose = {}) {
    auto& offers = run.Get<offers::IManagerOffers>();
    const bool isOffered = offers.TryGenerateOneTimeOffer({25, "Milk_Manager"}, std::move(onClose));
    run.Play(.5);
    return isOffered;
}
int CardsOf(play::Session& run) {
    return world::ValueOf<world::CountCards>(world::GetManagerEntity(run.Game(), "Milk_Manager"));
}

TEST(Offers, BringTheCardsThatAManagerLacks) {
    play::Machine machine;
    double pies = 0;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        world::GetManagerEntity(run.Game(), "Milk_Manager").Replace<world::CountCards>(18);
        bool isClosed = false;
        EXPECT_TRUE(OfferCards(run, [&isClosed] { isClosed = true; }));
        LeaveOffer(run);
        EXPECT_TRUE(isClosed);
        EXPECT_FALSE(OfferCards(run));  // once is enough
        run.Minimise(1);
        pies = world::ValueOf<world::PieCurrency>(run.Game());
    }
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.game.Services().Get<outside::LocalStore>().answer.seconds = outside::LocalStore::never;
        OfferCards(run);
        EXPECT_TRUE(run.engine.loop.Tap("Pack/buyBtn").hit);
        run.Play(1);
    }
    for (int i = 0; i < 2; ++i) {
        play::Session run(machine);
        if (i == 0) {
            auto& store = run.game.Services().Get<outside::LocalStore>();
            store.answer.seconds = 0;
            store.Buy("farm.herenow2");  // the payment comes through after the game was killed
        }
        ASSERT_TRUE(run.ToFarm());
        run.Play(1);
        EXPECT_EQ(CardsOf(run), 18 + 15);
        EXPECT_EQ(world::ValueOf<world::PieCurrency>(run.Game()), pies + 60);
    }
}

}  // namespace
