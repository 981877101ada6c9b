#include "Player.h"
#include "Town.h"
#include "chests/ChestContents.h"
#include "chests/ChestInfoGameState.h"
#include "definitions/Chests.h"
#include "definitions/Collections.h"
#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "definitions/ShopFilters.h"
#include "economy/IInappController.h"
#include "economy/IPurchaseTracker.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/stage/Button.h"
#include "engine/stage/Image.h"
#include "engine/stage/Label.h"
#include "engine/stage/Loop.h"
#include "outside/LocalStore.h"
#include "shell/DefinitionsHolder.h"
#include "shop/Entries.h"
#include "shop/IShopCatalogue.h"
#include "states/GameStateMachine.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Offers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gtest/gtest.h>

#include <cmath>
#include <set>

using namespace definitions;
using economy::Deal;
using economy::IPurchaseTracker;

namespace {

std::shared_ptr<const ChestReward> Bronze(play::Session& run) {
    return run.Get<shell::DefinitionsHolder>().Find(&ChestModel::id, "chest_2")->reward;
}

std::shared_ptr<const ChestReward> ChestWith(RewardList contents) {
    return std::make_shared<ChestReward>("Chests/chest_01", "chest_1",
                                         std::vector<std::shared_ptr<const ChestConditional>>{
                                             std::make_shared<RewardChestConditional>(std::move(contents))});
}

std::shared_ptr<const ChestReward> ChestWithGems(int amount) {
    return ChestWith({std::make_shared<HardCurrencyReward>(amount)});
}

// What a bronze chest costs and brings.
std::string Belongings(play::Session& run) {
    world::GameWorld& game = run.Game();
    int cards = 0;
    for (const Entity manager : game.Select<world::CountCards>()) {
        cards += manager.Get<world::CountCards>().value;
    }
    return std::to_string(world::ValueOf<world::PieCurrency>(game)) + " pies, " + std::to_string(cards) +
           " cards, " + std::to_string(world::ValueOf<world::HardCurrency>(game)) + " gems";
}

bool OpensChest(play::Session& run) { return play::Player(run).Screen() == "ChestRewardsGameState"; }

bool CanCollect(play::Session& run) {
    return run.engine.loop.Require("Chest/collectButton").ActiveInHierarchy();
}

// Taps the chest and everything that comes after it. Returns how many pages there were.
int Empty(play::Session& run) {
    run.Play(1.5);
    EXPECT_TRUE(run.engine.loop.Tap("Chest/openChestButton").hit);
    int pages = 0;
    for (int i = 0; i < 200 && OpensChest(run); ++i) {
        run.Play(.1);
        if (CanCollect(run)) {
            ++pages;
            run.engine.loop.Tap("Chest/collectButton");
        }
    }
    return pages;
}

TEST(Chest, ArrivesWholeOrNotAtAllWheneverTheGameIsKilled) {
    play::Machine machine;
    std::string before;
    std::string after;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.Game().Replace<world::HardCurrency>(60.);
        run.Minimise(1);
        before = Belongings(run);
        machine.remembers = true;
        run.Get<IPurchaseTracker>().Buy(
            {.prices = {std::make_shared<HardCurrencyPrice>(50)}, .reward = Bronze(run)});
        after = Belongings(run);
        run.Play(1);
        EXPECT_NE(before, after);
        EXPECT_TRUE(OpensChest(run));
    }
    ASSERT_FALSE(machine.past.empty());
    for (const play::Past& past : machine.past) {
        play::Machine later(past);
        play::Session run(later);
        ASSERT_TRUE(run.ToFarm());
        const std::string now = Belongings(run);
        EXPECT_TRUE(now == after || (now == before && &past != &machine.past.back())) << now;
    }
}

TEST(Chest, OpensWhenThePlayerHasComeToTheFarm) {
    play::Machine machine;
    double before = 0;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.Minimise(1);
        before = play::Player(run).Gems();
        run.game.Services().Get<outside::LocalStore>().answer.seconds = outside::LocalStore::never;
        run.Get<IPurchaseTracker>().Buy(
            {.prices = {std::make_shared<InappPrice>("farm.gold1")}, .reward = ChestWithGems(70)});
        run.Play(1);
    }
    play::Session run(machine);
    auto& store = run.game.Services().Get<outside::LocalStore>();
    store.answer.seconds = 0;
    store.Buy("farm.gold1");  // the payment comes through before the level is ready
    ASSERT_TRUE(run.ToFarm());
    run.Play(1);
    EXPECT_EQ(play::Player(run).Gems(), before + 70);
    EXPECT_TRUE(OpensChest(run));
    EXPECT_EQ(Empty(run), 1);
    EXPECT_FALSE(OpensChest(run));
}

TEST(Chest, OpensInTheNextTownWhenThePlayerIsLeaving) {
    play::Town town;
    const std::string told = town.engine.loop.Text("hard/text");
    for (const int gems : {5, 6}) {
        town.Get<IPurchaseTracker>().Grant({.reward = ChestWithGems(gems)});
    }
    town.LeaveFor(2);
    EXPECT_FALSE(OpensChest(town));
    ASSERT_TRUE(town.ToFarm());
    EXPECT_EQ(town.engine.loop.Text("hard/text"), told) << "before they are open";
    EXPECT_EQ(Empty(town), 1);
    EXPECT_EQ(Empty(town), 1);
}

TEST(Chest, IsFollowedByTheNextOne) {
    play::Town town;
    const double before = play::Player(town).Gems();
    auto pack = std::make_shared<PackReward>();
    pack->rewards = {ChestWithGems(1), ChestWithGems(2)};
    const Promise<Deal> bought = town.Get<IPurchaseTracker>().Grant({.reward = pack});
    EXPECT_EQ(play::Player(town).Gems(), before + 3);

    LogCapture log;
    const Promise<Deal> later = town.Get<IPurchaseTracker>().Grant({.reward = ChestWithGems(4)});
    EXPECT_EQ(play::Player(town).Gems(), before + 7);
    EXPECT_EQ(town.Get<IPurchaseTracker>().Grant({.reward = ChestWith({})}).Value(), Deal::Failed);
    log.Take();

    for (const char* amount : {"x1", "x2", "x4"}) {
        town.Play(1.5);
        EXPECT_TRUE(town.engine.loop.Tap("Chest/openChestButton").hit);
        town.Play(2);
        EXPECT_EQ(town.engine.loop.Text("Chest/amountText"), amount);
        EXPECT_TRUE(later.Pending());
        town.engine.loop.Tap("Chest/collectButton");
    }
    town.Play(.5);
    EXPECT_TRUE(bought.Done());
    EXPECT_TRUE(town.engine.loop.cameras.world.on);
}

// All chests are copies of one view.
TEST(Chest, HasItsOwnLook) {
    play::Town town;
    auto pack = std::make_shared<PackReward>();
    pack->rewards = {ChestWithGems(1), Bronze(town)};
    town.Get<IPurchaseTracker>().Grant({.reward = pack});
    for (const char* box : {"chest-1#box", "chest-2#box"}) {
        town.Play(1.5);
        const Object& closed = town.engine.loop.Require("Chest/chest/closed");
        EXPECT_EQ(closed.Children().front()->Require<Image>().Picture(), box);
        Empty(town);
    }
}

TEST(Chest, ReachesTheCountersWhenItIsOpenedOrLeft) {
    play::Town town;
    town.Game().Replace<world::HardCurrency>(10.);
    const auto told = [&town] {
        town.Play(2);
        return town.engine.loop.Text("hard/text");
    };
    auto pack = std::make_shared<PackReward>();
    pack->rewards = {ChestWithGems(1), ChestWithGems(2)};
    town.Get<IPurchaseTracker>().Grant({.reward = pack});
    EXPECT_EQ(told(), "10");
    town.engine.loop.Tap("Chest/openChestButton");
    EXPECT_EQ(told(), "11");
    town.engine.loop.Tap("Chest/collectButton");
    EXPECT_EQ(told(), "11");
    town.Get<states::GameStateMachine>().GoBack();  // without looking into it
    EXPECT_EQ(told(), "13");
}

TEST(Chest, DealsItsCardsPageByPage) {
    play::Town town;
    RewardList coins(20, std::make_shared<SoftCurrencyReward>(1));
    coins.push_back(std::make_shared<EmptyReward>());
    town.Get<IPurchaseTracker>().Grant({.reward = ChestWith(coins)});
    town.Play(1.5);
    town.engine.loop.Tap("Chest/openChestButton");
    std::vector<std::size_t> pages;
    while (OpensChest(town) && pages.size() < 5) {
        const auto cards = [&town] { return town.engine.loop.Require("Chest/cards").Children().size(); };
        while (cards() == 0) {
            town.Play(.05, .05f);
        }
        pages.push_back(cards());
        if (pages.size() == 1) {
            town.Play(2.5, .05f);
            EXPECT_FALSE(CanCollect(town));
            town.Play(.3, .05f);
            EXPECT_TRUE(CanCollect(town));
        }
        town.Play(4);
        town.engine.loop.Tap("Chest/collectButton");
    }
    EXPECT_EQ(pages, (std::vector<std::size_t>{9, 9, 2}));
}

// The window can be resized while the chest is open, also between two cards.
TEST(Chest, StaysInSightWhenTheWindowBecomesLower) {
    play::Town town;
    town.engine.loop.SetScreen({54, 126});
    const RewardList coins(9, std::make_shared<SoftCurrencyReward>(1));
    town.Get<IPurchaseTracker>().Grant({.reward = ChestWith(coins)});
    town.Play(1.5);
    ASSERT_TRUE(town.engine.loop.Tap("Chest/openChestButton").hit);
    const Object& cards = town.engine.loop.Require("Chest/cards");
    while (cards.Children().size() < 9 || !cards.Children()[4]->ActiveSelf()) {
        town.Play(.05, .05f);
    }
    town.engine.loop.SetScreen({54, 96});
    town.engine.loop.Layout();
    town.Play(4);
    const float edge = town.engine.loop.cameras.ui.screen.y / 2;
    std::set<float> rows;
    for (const auto& card : cards.Children()) {
        rows.insert(std::round(card->WorldPosition().y));
    }
    EXPECT_EQ(rows.size(), 3);
    EXPECT_LT(*rows.rbegin(), edge - 100);
    EXPECT_GT(town.engine.loop.Require("Chest/chestTransform").WorldPosition().y, -edge + 200);
}

TEST(Chest, DealsItsCardsInAFixedOrder) {
    play::Town town;
    town.Get<IPurchaseTracker>().Grant(
        {.reward = ChestWith({std::make_shared<PieCurrencyReward>(1), std::make_shared<HardCurrencyReward>(2),
                              std::make_shared<SoftCurrencyReward>(3),
                              std::make_shared<CollectionItemReward>(4, 11),
                              std::make_shared<EventPieCurrencyReward>(5),
                              ChestWith({std::make_shared<PieCurrencyReward>(6)})})});
    town.Play(1.5);
    town.engine.loop.Tap("Chest/openChestButton");
    town.Play(3);
    std::string dealt;
    for (const std::unique_ptr<Object>& card : town.engine.loop.Require("Chest/cards").Children()) {
        const std::string& amount = card->RequireObject("amountText").Require<Label>().Text();
        dealt += (amount.empty() ? card->RequireObject("cardCount").Require<Label>().Text() : amount) + " ";
    }
    EXPECT_EQ(dealt, "x2 x5 x7 x3 x4 ");
}

TEST(Chest, ShowsTimeAsTheCoinsItBrought) {
    play::Town town;
    town.Game().Replace<world::SummaryIncome>(10.);
    const BigInt before = town.Game().Get<world::SoftCurrency>().value;
    town.Get<IPurchaseTracker>().Grant({.reward = ChestWith({std::make_shared<IdleTimeReward>(200)})});
    EXPECT_EQ(town.Game().Get<world::SoftCurrency>().value - before, BigInt(2000));
    town.Play(1.5);
    town.engine.loop.Tap("Chest/openChestButton");
    town.Play(2);
    EXPECT_EQ(town.engine.loop.Text("Chest/amountText"), "x2000");
}

template<class Rule>
std::shared_ptr<Rule> RuleFor(double least, double most, auto type) {
    auto rule = std::make_shared<Rule>(RandomGeneratorMode::MinMax, least, most);
    if constexpr (std::is_same_v<Rule, ManagersCardChestConditional>) {
        rule->cardType = type;
        rule->useManagersFromLevel = ManagersCardChestConditional::fromCurrentLevel;
    } else {
        rule->collectionType = type;
    }
    return rule;
}

class ChestInfo : public testing::Test {
protected:
    std::string LookInside(std::vector<std::shared_ptr<const ChestConditional>> rules) {
        auto chest = std::make_shared<const ChestReward>("Chests/chest_01", "chest_1", std::move(rules));
        auto& screens = town.Get<states::GameStateMachine>();
        screens.Enter<chests::ChestInfoGameState, std::shared_ptr<const ChestReward>>(std::move(chest));
        town.Play(.5);
        std::string seen;
        for (const char* text : {"primaryRewardCount", "secondaryRewardCount", "managerCount", "animalCount",
                                 "deviceCount", "farmCount", "buyButtonText"}) {
            for (const char* contents : {"cardChestInfoPreset/", "collectionChestInfoPreset/", ""}) {
                const std::string path = std::string("ChestInfo/") + contents + text;
                if (const std::string found = town.engine.loop.Text(path); !found.empty()) {
                    seen += (seen.empty() ? "" : " ") + found;
                    break;
                }
            }
        }
        screens.GoBack();
        town.Play(.5);
        return seen;
    }

    play::Town town;
};

TEST_F(ChestInfo, TellsWhatAChestCanHold) {
    using enum RandomGeneratorMode;
    EXPECT_EQ(LookInside({std::make_shared<PieChestConditional>(MinMax, 5, 10),
                          RuleFor<ManagersCardChestConditional>(1, 2, ManagerCardType::Manager),
                          RuleFor<ManagersCardChestConditional>(1, 1.9, ManagerCardType::Device)}),
              "5+ 2+ 1+ 1");
    EXPECT_EQ(LookInside({std::make_shared<ActivatorItemChestConditional>(MinMax, 1, 3),
                          std::make_shared<ActivatorItemChestConditional>(MinMax, 2, 2),
                          RuleFor<CollectionItemChestConditional>(2, 3.99, CollectionType::Farm)}),
              "3-5 2-3 2+");
    EXPECT_EQ(LookInside({}), "0 0");

    const auto forThree = RuleFor<ManagersCardChestConditional>(9, 9, ManagerCardType::Animal);
    forThree->countDifferentManagers = foundation::Range(3);
    forThree->forceDropManagers = {"Milk_Animal"};
    EXPECT_EQ(LookInside({forThree}), "0 3 3") << "one of them is in town";
}

TEST_F(ChestInfo, SellsTheFreeChestOnceInTwoHours) {
    auto item = std::make_shared<ShopItemModel>();
    item->price = std::make_shared<RewardedVideoPrice>();
    item->reward = ChestWithGems(3);
    const double before = play::Player(town).Gems();
    auto& screens = town.Get<states::GameStateMachine>();
    screens.Enter<chests::ChestInfoGameState, std::shared_ptr<const ShopItemModel>>(item);
    town.Play(1);
    EXPECT_EQ(town.engine.loop.Text("ChestInfo/buyButtonText"), "Free");
    EXPECT_TRUE(town.engine.loop.Tap("ChestInfo/buyButton").hit);
    town.Play(40);  // a video
    EXPECT_EQ(play::Player(town).Gems(), before + 3);
    EXPECT_GT(town.Game().EntityOf<world::FreeChestByAds>().Get<world::GlobalTimer>().current, 7100);
    EXPECT_TRUE(OpensChest(town));
}

TEST_F(ChestInfo, HasNoVideoForPlayersWhoHaveRemovedAds) {
    auto item = std::make_shared<ShopItemModel>();
    item->price = std::make_shared<RewardedVideoPrice>();
    item->reward = ChestWithGems(3);
    town.Game().Set<world::NoAdsPurchased>(true);
    town.Get<states::GameStateMachine>()
        .Enter<chests::ChestInfoGameState, std::shared_ptr<const ShopItemModel>>(item);
    town.Play(1);
    EXPECT_EQ(town.engine.loop.Text("ChestInfo/buyButtonText"), " Claim");
    EXPECT_FALSE(play::Player(town).Sees("ChestInfo/adImage"));
}

TEST_F(ChestInfo, CountsDownToTheNextFreeChest) {
    auto item = std::make_shared<ShopItemModel>();
    item->price = std::make_shared<RewardedVideoPrice>();
    item->reward = ChestWithGems(3);
    item->viewFilter = std::make_shared<FreeChestViewFilter>();
    town.Game().Set<world::FreeChestByAds>(true);
    town.Game().EntityOf<world::FreeChestByAds>().Replace<world::GlobalTimer>(2.5f, 7200.f);
    town.Get<states::GameStateMachine>()
        .Enter<chests::ChestInfoGameState, std::shared_ptr<const ShopItemModel>>(item);
    std::string seen;
    for (int i = 0; i < 4; ++i) {
        town.Play(i == 0 ? .2 : 1);
        seen += town.engine.loop.Text("ChestInfo/buyButtonText") + " ";
    }
    EXPECT_EQ(seen, "3s 2s 1s Free ");
    const auto& buy = town.engine.loop.Require("ChestInfo/buyButton").Require<Button>();
    EXPECT_TRUE(buy.IsInteractable());
    town.Game().EntityOf<world::FreeChestByAds>().Replace<world::GlobalTimer>(60.f, 7200.f);
    town.Play(.2);
    EXPECT_FALSE(buy.IsInteractable());
    town.Minimise(100);
    town.Play(1);
    EXPECT_TRUE(buy.IsInteractable());
}

TEST(Chests, AreSoldWhereTheyHoldSomething) {
    const std::pair<int, int> chestsIn[] = {{1, 6}, {2, 6}, {3, 8}, {101, 6}, {201, 3}};
    for (const auto& [level, count] : chestsIn) {
        play::Town town(level);
        int sold = 0;
        const chests::ChestConditionalCtx ctx{town.Game(), town.Get<shell::DefinitionsHolder>(),
                                              town.Get<IRandom>()};
        for (const ShopItemModel* item : town.Get<shop::IShopCatalogue>().ShopItems()) {
            if (!shop::IsVisible(*item, town.Game())) {
                continue;
            }
            const auto* pack = dynamic_cast<const PackReward*>(item->reward.get());
            for (const Reward& reward : pack ? pack->rewards : RewardList{item->reward}) {
                if (const auto* chest = dynamic_cast<const ChestReward*>(reward.get())) {
                    sold += !pack;
                    EXPECT_FALSE(chests::GetRewards(*chest, ctx).empty())
                        << item->id << " in level " << level;
                }
            }
        }
        EXPECT_EQ(sold, count) << level;
    }
}

}  // namespace
