#include "Player.h"
#include "definitions/Chests.h"
#include "definitions/Rewards.h"
#include "economy/BuildingsUpgradeController.h"
#include "economy/ChainRates.h"
#include "foundation/ScientificNotation.h"
#include "gameevents/EventRewards.h"
#include "gameevents/GameEventsController.h"
#include "gameevents/MonetizationEventView.h"
#include "offers/OfferItemView.h"
#include "shell/UIWindowContainer.h"
#include "states/GameStateMachine.h"
#include "ui/PaymentButtons.h"
#include "world/Boosters.h"
#include "world/Buildings.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Offers.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"
#include "world/ViewState.h"
#include "world/Visuals.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace gameevents;
using ui::Payment;
using namespace world;

namespace {

constexpr int farmNumber = 2;
constexpr int farmBoost = 1;
constexpr int levelsEvent = 11;
constexpr int cardsEvent = 12;
constexpr int piesEvent = 13;
constexpr int chestEvent = 15;

// The second city with its first farm, enough money and a quiet main screen.
void Begin(play::Session& run) {
    ASSERT_TRUE(run.ToFarm());
    run.LeaveFor(2);
    ASSERT_TRUE(run.ToFarm());
    GameWorld& game = run.Game();
    game.Replace<SoftCurrency>(BigInt(1e15));
    game.Replace<HardCurrency>(100.);
    run.Get<economy::BuildingsUpgradeController>().OpenBuilding(GetBuildingEntity(game, farmNumber));
    game.Set<AvailableOffers>(true);
    run.Play(1);
}

Entity ChannelOf(play::Session& run, int event) {
    return FindBy(run.Game().Select<EventChannelId>(), &EventChannelId::value,
                  std::string(event < 10 ? "production" : "gifts"));
}

// Puts an event in place of whatever its channel is doing. All other channels wait.
Entity Offer(play::Session& run, int event, float seconds = 100) {
    for (const Entity channel : run.Game().Select<EventChannelId>()) {
        channel.Replace<Timer>(1000.f, 1000.f);
        if (channel.Has<ActiveEvent>()) {
            channel.Remove<ActiveEvent>();
        }
        channel.Set<ActiveEventTimeout>(false);
    }
    run.Play(.2);
    const Entity channel = ChannelOf(run, event);
    channel.Add<ActiveEvent>(event);
    channel.Set<ActiveEventTimeout>(true);
    channel.Replace<Timer>(seconds, seconds);
    run.Play(.2);
    return channel;
}

void Tap(play::Session& run, Entity offer) {
    ASSERT_TRUE(offer.Has<OfferView>());
    offer.Get<OfferView>().view->onClick(false);
    run.Play(.5);
}

template<class View>
void Take(play::Session& run, std::string_view key, Payment payment = Payment::AnotherPrice) {
    View* window = run.Get<shell::UIWindowContainer>().GetWindow<View>(key);
    ASSERT_TRUE(window) << key;
    window->Buttons().clicked.Raise(payment);
}
void TakeFarmBoost(play::Session& run) { Take<MonetizationEventView>(run, "FarmBuildingProductionIncrease"); }
void TakePies(play::Session& run) {
    Take<RewardMonetizationEventView>(run, "RewardModels.Rewards.PieCurrencyReward");
}

BigInt IncomeOf(play::Session& run) {
    return GetBuildingEntity(run.Game(), farmNumber).Get<ProductionConfig>().incomePerIteration;
}

TEST(GameEvents, WaitWhileThePlayerLooksAtThem) {
    play::Machine machine;
    play::Session run(machine);
    Begin(run);
    const Entity channel = Offer(run, farmBoost);
    Tap(run, channel);
    const float left = channel.Get<Timer>().current;
    run.Play(30);
    EXPECT_EQ(channel.Get<Timer>().current, left);
    run.engine.loop.back.Raise();
    run.Play(1);
    EXPECT_EQ(play::Player(run).Screen(), "CoreGameState");
    EXPECT_FALSE(channel.Has<ActiveEvent>());
    EXPECT_EQ(channel.Get<Timer>().max, 60);
}

TEST(GameEvents, ComeOneAfterAnother) {
    play::Machine machine;
    machine.clock.now = *DateTime::Parse("2026-01-05T09:00:00Z");  // when no event introduces itself
    play::Session run(machine);
    Begin(run);
    run.Game().Replace<DailyBonusProgress>(0, machine.clock.Now() + Duration::Seconds(86400));
    run.hasInterruptions = true;
    std::size_t offered = 0;
    for (int second = 0; second < 400; ++second) {
        run.Play(1, 1);
        run.engine.loop.Tap("NoticeReward/button");
        const std::size_t now = run.Game().Select<EventChannelOfferId>().Size();
        EXPECT_LE(now, 1u);
        offered += now;
    }
    EXPECT_GT(offered, 0u);
}

TEST(GameEvents, BoostOnlyWhatHoldsUpTheOthers) {
    struct Chain {
        int farm;  // levels
        int barn;
        int train;
        int waiting;  // loads for the train
        std::vector<int> boosts;
    };
    const Chain chains[] = {
        {1, 200, 200, 0, {1, 4, 5}}, {200, 1, 200, 0, {3}}, {200, 200, 1, 0, {2}},
        {1, 200, 200, 4, {}},        {200, 1, 200, 4, {}},  {200, 200, 1, 4, {2}},
    };
    play::Machine machine;
    play::Session run(machine);
    Begin(run);
    const auto& channel = *ChannelOf(run, farmBoost).Get<EventChannelDefinition>().model;
    for (const Chain& chain : chains) {
        const Entity train = GetBuildingEntity(run.Game(), 0);
        const Entity barn = GetBuildingEntity(run.Game(), 1);
        GetBuildingEntity(run.Game(), farmNumber).Replace<BuildingConfig>(chain.farm);
        barn.Replace<BuildingConfig>(chain.barn);
        train.Replace<BuildingConfig>(chain.train);
        run.Play(.1);
        barn.Replace<AccumulatedProduct>(BigInt(train.Get<TrainBuilding>().production * chain.waiting));
        std::vector<int> boosts;
        for (const auto& event : channel.items) {
            if (run.Get<GameEventsController>().CanApplyEvent(channel.coefficientHighPriorityModel, *event)) {
                boosts.push_back(event->id);
            }
        }
        EXPECT_EQ(boosts, chain.boosts) << chain.farm << " " << chain.barn << " " << chain.train;
    }
}

TEST(GameEvents, AreForTheSameFarmAfterARestart) {
    play::Machine machine;
    for (int start = 0; start < 4; ++start) {
        play::Session run(machine);
        if (start == 0) {
            Begin(run);
            GetBuildingEntity(run.Game(), 0).Replace<BuildingConfig>(200);
            GetBuildingEntity(run.Game(), 1).Replace<BuildingConfig>(200);
            run.Get<economy::BuildingsUpgradeController>().OpenBuilding(
                GetBuildingEntity(run.Game(), farmNumber + 1));  // a new choice would likely be this one
            Offer(run, farmBoost, 1000).Replace<BuildingNumber>(farmNumber);
        }
        ASSERT_TRUE(run.ToFarm());
        const Entity channel = ChannelOf(run, farmBoost);
        EXPECT_TRUE(channel.Has<world::Offer>());
        EXPECT_EQ(ValueOf<BuildingNumber>(channel), farmNumber);
        run.Close();
    }
}

TEST(GameEvents, GoWhenTheyAreOfNoUseAnyMore) {
    play::Machine machine;
    play::Session run(machine);
    Begin(run);
    const Entity channel = Offer(run, farmBoost);
    run.Play(1);
    EXPECT_TRUE(channel.Has<ActiveEvent>());
    GetBuildingEntity(run.Game(), farmNumber).Replace<BuildingConfig>(200);
    run.Play(1);
    EXPECT_FALSE(channel.Has<ActiveEvent>());
    const Entity gifts = Offer(run, levelsEvent);
    EXPECT_TRUE(gifts.Has<ActiveEvent>());
    GetBuildingEntity(run.Game(), farmNumber).Replace<BuildingConfig>(300);  // its last level
    run.Play(1);
    EXPECT_FALSE(gifts.Has<ActiveEvent>());
}

TEST(GameEvents, BoostAFarmForAWhile) {
    play::Machine machine;
    play::Session run(machine);
    Begin(run);
    const BigInt usual = IncomeOf(run);
    const Entity channel = Offer(run, farmBoost);
    EXPECT_TRUE(play::Player(run).Sees("offersRight/fillProgress")) << "how long it can be had";
    Tap(run, channel);
    TakeFarmBoost(run);
    run.Play(5);
    EXPECT_EQ(play::Player(run).Screen(), "CoreGameState");
    EXPECT_EQ(IncomeOf(run), usual.Times(10));
    const Entity boost = run.Game().Select<ConcreteBuildingProductionIncreaseEvent>().First();
    ASSERT_TRUE(boost.Alive() && boost.Has<OfferView>());
    EXPECT_FALSE(boost.Get<OfferView>().view->onClick);
    run.Play(57);
    EXPECT_FALSE(boost.Alive());
    EXPECT_EQ(channel.Get<Timer>().max, 240);
    GetBuildingEntity(run.Game(), farmNumber).Set<RequireGetProduct>(true);  // changes need a new cycle
    run.Play(30);
    EXPECT_EQ(IncomeOf(run), usual);
}

TEST(GameEvents, BoostAllOfAKindForAWhile) {
    using Rates = economy::ChainRates;
    const struct {
        int event;
        const char* window;
        double Rates::*rate;
    } boosts[] = {{2, "Train", &Rates::train},
                  {3, "Barn", &Rates::barn},
                  {4, "Business", &Rates::farms},
                  {5, "Business", &Rates::farms}};
    play::Machine machine;
    play::Session run(machine);
    Begin(run);
    for (const int building : {0, 1, farmNumber}) {
        GetBuildingEntity(run.Game(), building).Set<Automation>(true);
    }
    for (const auto& [event, window, rate] : boosts) {
        const double usual = economy::RatesOf(run.Game()).*rate;
        Tap(run, Offer(run, event));
        Take<MonetizationEventView>(run, window);
        run.Play(1);
        EXPECT_GT(economy::RatesOf(run.Game()).*rate, 1.1 * usual) << event;
        run.Play(150);
        EXPECT_EQ(economy::RatesOf(run.Game()).*rate, usual) << event;
    }
}

TEST(GameEvents, SayWhatAFarmEarnsWhenAnotherBoostHasEnded) {
    play::Machine machine;
    play::Session run(machine);
    Begin(run);
    for (const auto& [number, level] : {std::pair(0, 200), {1, 200}, {farmNumber, 40}}) {
        GetBuildingEntity(run.Game(), number).Replace<BuildingConfig>(level);
    }
    for (const int event : {farmBoost, levelsEvent}) {
        run.Game().Replace<BoosterMultiplier>(8.f);
        Tap(run, Offer(run, event));
        EXPECT_EQ(run.engine.loop.Text("incomeNow"), foundation::ToShortString(IncomeOf(run)));
        run.Game().Replace<BoosterMultiplier>(1.f);
        run.Play(.2);
        EXPECT_EQ(run.engine.loop.Text("incomeNow"), foundation::ToShortString(IncomeOf(run)));
        run.engine.loop.back.Raise();
        run.Play(1);
    }
}

TEST(GameEvents, AreWorthTheirPriceWheneverTheGameIsKilled) {
    play::Machine machine;
    BigInt usual;
    {
        play::Session run(machine);
        Begin(run);
        usual = IncomeOf(run);
        Tap(run, Offer(run, farmBoost));
        run.Minimise(1);
        machine.remembers = true;
        TakeFarmBoost(run);
        run.Play(2);
    }
    ASSERT_FALSE(machine.past.empty());
    for (const play::Past& past : machine.past) {
        play::Machine later(past);
        play::Session run(later);
        ASSERT_TRUE(run.ToFarm());
        run.Play(.5);
        const bool isPaid = ValueOf<HardCurrency>(run.Game()) == 92;
        EXPECT_EQ(ValueOf<HardCurrency>(run.Game()), isPaid ? 92 : 100);
        EXPECT_EQ(IncomeOf(run), isPaid ? usual.Times(10) : usual);
    }
}

TEST(GameEvents, GiveMoreEachTimeAndThenBeginAnew) {
    play::Machine machine;
    play::Session run(machine);
    Begin(run);
    double had = ValueOf<PieCurrency>(run.Game());
    for (const double next : {8, 12, 20, 8}) {
        Tap(run, Offer(run, piesEvent));
        run.engine.loop.back.Raise();  // which changes nothing
        run.Play(1);
        Tap(run, Offer(run, piesEvent));
        TakePies(run);
        run.Play(10);
        EXPECT_EQ(ValueOf<PieCurrency>(run.Game()), had + next);
        had += next;
    }
}

TEST(GameEvents, GiveNoMoreLevelsThanAFarmCanHave) {
    play::Machine machine;
    {
        play::Session run(machine);
        Begin(run);
        GetBuildingEntity(run.Game(), farmNumber).Replace<BuildingConfig>(292);
        run.Play(.5);
        ASSERT_EQ(Offer(run, levelsEvent).Get<BuildingNumber>().value, farmNumber);
        EXPECT_EQ(run.engine.loop.Text("offersRight/txtExtra"), "+8");
        run.Get<economy::BuildingsUpgradeController>().AddUpgrades(GetBuildingEntity(run.Game(), farmNumber),
                                                                   3);
        run.Play(.1);
        EXPECT_EQ(run.engine.loop.Text("offersRight/txtExtra"), "+5") << "also while it stands there";
        run.Close();
    }
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    run.Play(1);
    EXPECT_EQ(run.engine.loop.Text("offersRight/txtExtra"), "+5");
    Tap(run, ChannelOf(run, levelsEvent));
    EXPECT_EQ(run.engine.loop.Text("factor"), "+5");
    EXPECT_FALSE(play::Player(run).Sees("step1")) << "there is nothing to count";
    Take<UpBuildingLevelMonetizationEventView>(run, "IncreaseBuildingLevelToStep");
    run.Play(1);
    EXPECT_EQ(GetBuildingEntity(run.Game(), farmNumber).Get<BuildingConfig>().upgradeCount, 300);
}

TEST(GameEvents, GiveCardsThatCanBeUsed) {
    play::Machine machine;
    play::Session run(machine);
    Begin(run);
    const std::vector<std::string> others =
        GetBuildingEntity(run.Game(), farmNumber).Get<OtherManagers>().ids;
    ASSERT_EQ(others.size(), 2);
    for (const Entity manager : run.Game().Select<Manager>()) {
        if (std::ranges::count(others, manager.Get<Manager>().id) == 0) {
            manager.Replace<CountCards>(1'000'000);
        }
    }
    const Entity channel = Offer(run, cardsEvent);
    for (int i = 0; i < 9; ++i) {
        const definitions::Reward gift = run.Get<EventRewards>().GenerateReward(channel);
        for (const auto& rule : dynamic_cast<const definitions::ChestReward&>(*gift).conditionals) {
            const auto& cards = dynamic_cast<const definitions::RewardChestConditional&>(*rule).reward;
            const auto& ofOne = dynamic_cast<const definitions::ManagersCardReward&>(*cards.front());
            EXPECT_EQ(std::ranges::count(others, ofOne.managerId), 1) << ofOne.managerId;
        }
    }
}

double CardsOf(play::Session& run) { return ValueOf<CollectedCardsCount>(run.Game()); }

TEST(GameEvents, GiveTheFreeChestOfTheShop) {
    play::Machine machine;
    double cards = 0;
    {
        play::Session run(machine);
        Begin(run);
        cards = CardsOf(run);
        Tap(run, Offer(run, chestEvent));
        Take<ChestRewardMonetizationEventView>(run, "", Payment::Video);
        run.Play(9);
        EXPECT_EQ(play::Player(run).Screen(), "ChestRewardsGameState");
    }
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    run.Play(1);
    EXPECT_GT(CardsOf(run), cards);
    EXPECT_TRUE(run.Game().EntityOf<FreeChestByAds>().Has<GlobalTimer>());
    EXPECT_FALSE(ChannelOf(run, chestEvent).Has<ActiveEvent>());
    Offer(run, chestEvent);
    run.Play(.5);
    EXPECT_FALSE(ChannelOf(run, chestEvent).Has<ActiveEvent>());
}

TEST(GameEvents, OfferNoVideoInAPartnersBuild) {
    play::Machine machine;
    machine.config.buildType = shell::BuildType::China;
    play::Session run(machine);
    Begin(run);
    play::Player player(run);
    player.TakeGifts(5);
    EXPECT_FALSE(player.Sees("incomeBoostBtn"));
    for (const int event : {farmBoost, chestEvent}) {
        Tap(run, Offer(run, event));
        EXPECT_TRUE(player.Sees("anotherPrice")) << event;
        EXPECT_FALSE(player.Sees("video")) << event;
        run.engine.loop.back.Raise();
        run.Play(1);
    }
    run.Minimise(3600);
    run.Play(3);
    EXPECT_TRUE(player.Sees("WelcomeBack/anotherPrice"));
    EXPECT_FALSE(player.Sees("WelcomeBack/video"));
}

}  // namespace
