#include "Player.h"
#include "Town.h"
#include "definitions/Prices.h"
#include "definitions/Shop.h"
#include "economy/IPurchaseTracker.h"
#include "offers/IManagerOffers.h"
#include "outside/LocalStore.h"
#include "shop/IShopCatalogue.h"
#include "shop/PopupOfferGameState.h"
#include "shop/ShopPackMediator.h"
#include "states/GameStateMachine.h"
#include "tutorial/ITutorial.h"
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

void LeaveOffer(play::Session& run) {
    ASSERT_EQ(play::Player(run).Screen(), "ShopPackGameState");
    run.Play(2);  // its cross comes later
    run.engine.loop.back.Raise();
    run.Play(.5);
    EXPECT_EQ(play::Player(run).Screen(), "CoreGameState");
}

constexpr int day = 86400;
constexpr int playsFirst = 300;  // seconds

// A visit to the first town in which offers and presents open by themselves.
class Visit : public play::Session {
public:
    explicit Visit(play::Machine& machine) : Session(machine) {
        EXPECT_TRUE(ToFarm());
        hasInterruptions = true;
    }
    bool IsOffered(double seconds) {  // a pack, within that time
        for (double left = seconds; left > 0; --left) {
            Play(1, 1);
            if (play::Player(*this).Screen() == "ShopPackGameState") {
                return true;
            }
        }
        return false;
    }
    void EndTimeOf(Entity offer) { offer.Replace<world::GlobalTimer>(1.f, 1.f); }
};

TEST(Offers, LeaveThePlayerFiveMinutesAndComeOnceADay) {
    play::Machine machine;
    {
        Visit run(machine);
        EXPECT_FALSE(run.IsOffered(playsFirst - 10));
        ASSERT_TRUE(run.IsOffered(20));
        EXPECT_TRUE(run.engine.loop.Tap("Pack/buyBtn").hit);  // meant for the farm behind the pack
        run.Play(2);
        LeaveOffer(run);
        EXPECT_FALSE(run.IsOffered(playsFirst + 100));
        run.Close();
    }
    {
        Visit run(machine);
        EXPECT_FALSE(run.IsOffered(playsFirst + 100));
        run.Close();
    }
    machine.clock.Pass(day);
    Visit run(machine);
    EXPECT_FALSE(run.IsOffered(playsFirst - 10));
    EXPECT_TRUE(run.IsOffered(100));
}

// A player who taps away the news of a farm must not buy a pack that appears in its place.
TEST(Offers, ComeAfterTheNewsOfAFarm) {
    play::Machine machine;
    Visit run(machine);
    EXPECT_FALSE(run.IsOffered(playsFirst - 1));
    play::Player player(run);
    player.Tap("slot2/customUnlockButton", 0);
    run.Play(5);
    EXPECT_EQ(player.Screen(), "CoreGameState");
    player.Tap("NoticeReward/button");
    EXPECT_TRUE(run.IsOffered(100));
}

TEST(Offers, HaveALastChanceOnlyIfThePlayerKnowsThem) {
    play::Machine machine;
    {
        Visit run(machine);
        run.Game().Set<StarterPackAvailable>(true);
        run.Play(1);
        run.EndTimeOf(run.Game().EntityOf<StarterPackAvailable>());
        run.Play(2);
        EXPECT_FALSE(run.Game().Has<StarterPackAvailable>()) << "the player never saw it";
        run.Game().Set<StarterPackAvailable>(true);
        ASSERT_TRUE(run.IsOffered(playsFirst));
        LeaveOffer(run);
        run.Close();
    }
    machine.clock.Pass(day);
    {
        Visit run(machine);
        run.EndTimeOf(run.Game().EntityOf<StarterPackAvailable>());
        run.Play(2);
        EXPECT_EQ(run.engine.loop.Text("offersLeft/OfferItem/labelTitle"), "Pack") << "no seconds are left";
        run.Close();  // before the pack came
    }
    Visit run(machine);
    ASSERT_TRUE(run.IsOffered(playsFirst + 100));
    EXPECT_TRUE(run.Get<shop::ShopPackMediator>().LastChance());
    run.Play(2);
    run.engine.loop.back.Raise();  // then the pack says that this is the last chance
    run.Play(1);
    EXPECT_TRUE(run.engine.loop.Tap("Pack/lastCallBuyBtn").hit);  // meant for the farm
    run.Play(2);
    LeaveOffer(run);
    EXPECT_FALSE(run.Game().Has<StarterPackAvailable>());
}

TEST(Offers, WaitUntilTheNoticeOfAFailedPaymentIsClosed) {
    play::Machine machine;
    Visit run(machine);
    run.Game().Set<StarterPackAvailable>(true);
    run.Play(1);
    const auto& other = *run.Get<shop::IShopCatalogue>().ShopItems().front();
    run.Get<states::GameStateMachine>().Enter<shop::PopupOfferGameState>({.item = shop::Shared(other)});
    run.Play(2);
    run.engine.loop.back.Raise();  // the player has seen an offer that isn't a pack
    run.Play(1);
    run.Game().Replace<world::HardCurrency>(0.);
    run.Get<economy::IPurchaseTracker>().Buy(
        {.prices = {std::make_shared<definitions::HardCurrencyPrice>(5)}});
    EXPECT_FALSE(run.IsOffered(10));
    EXPECT_TRUE(run.engine.loop.Tap("NoticeDontEnoughHard/close").hit);
    EXPECT_TRUE(run.IsOffered(5));
}

TEST(Offers, AreNotSoldAgainWhenTheTutorialIsSkipped) {
    play::Town town(2);
    town.Game().Set<StarterPackAvailable>(false);  // the player has bought it
    town.Get<tutorial::ITutorial>().Skip();        // as an update may do
    EXPECT_FALSE(town.Game().Has<world::StarterPackQueued>());
    EXPECT_TRUE(town.Game().Has<world::LevelOfferAvailable>());
}

// Offers cards for a manager who needs 25.
bool OfferCards(play::Session& run, Callback<void()> onClose = {}) {
    auto& offers = run.Get<offers::IManagerOffers>();
    const bool isOffered = offers.TryGenerateOneTimeOffer({25, "Milk_Manager"}, std::move(onClose));
    run.Play(.6);  // until taps count
    return isOffered;
}
int CardsOfMartha(play::Session& run) {
    return world::ValueOf<world::CountCards>(world::GetManagerEntity(run.Game(), "Milk_Manager"));
}

// They come as soon as the manager's window is closed, where the next tap may already be on its way.
TEST(Offers, AreNotBoughtByTapsThatFollowEachOther) {
    play::Machine machine;
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_TRUE(OfferCards(run));
    for (int i = 0; i < 6; ++i) {
        run.engine.loop.Tap("Pack/buyBtn");
        run.Play(.9);
    }
    play::Player player(run);
    EXPECT_TRUE(player.Sees("Pack/closeBtn"));
    player.Tap("Pack/cardButton");
    EXPECT_TRUE(player.Sees("ManagerDetailed"));
    run.engine.loop.back.Raise();
    run.Play(1);
    player.Tap("Pack/buyBtn");
    EXPECT_TRUE(player.Sees("Pack/closeBtn")) << "the player has just come back to it";
    run.Play(1);
    player.Tap("Pack/buyBtn", 3);
    EXPECT_FALSE(player.Sees("Pack/closeBtn"));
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
        machine.clock.Pass(day);
        pies = world::ValueOf<world::PieCurrency>(run.Game());
    }
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.game.Services().Get<outside::LocalStore>().answer.seconds = outside::LocalStore::never;
        OfferCards(run);
        run.Play(2);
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
        EXPECT_EQ(CardsOfMartha(run), 18 + 15);
        EXPECT_EQ(world::ValueOf<world::PieCurrency>(run.Game()), pies + 60);
    }
}

}  // namespace
