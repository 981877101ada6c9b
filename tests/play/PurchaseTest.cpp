#include "Player.h"
#include "Town.h"
#include "definitions/Prices.h"
#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "economy/BuildingsUpgradeController.h"
#include "economy/IInappController.h"
#include "economy/IPurchaseTracker.h"
#include "economy/IncomeBoostController.h"
#include "managers/BuildingManagersGameState.h"
#include "outside/LocalStore.h"
#include "shell/IGameInitializer.h"
#include "shop/IShopCatalogue.h"
#include "states/GameStateMachine.h"
#include "towns/ChangeLevelController.h"
#include "world/Buildings.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Offers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <gmock/gmock.h>

namespace {

outside::LocalStore& StoreOf(play::Session& run) { return run.game.Services().Get<outside::LocalStore>(); }

// None of these runs is closed: the program is killed each time.
TEST(Purchase, BringsItsGoodsOnceWhateverHappensToTheGame) {
    play::Machine machine;
    double before = 0;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.Minimise(1);
        before = play::Player(run).Gems();
        StoreOf(run).answer.seconds = outside::LocalStore::never;
        run.Get<economy::IPurchaseTracker>().Buy(
            {.prices = {std::make_shared<definitions::InappPrice>("farm.gold1")},
             .reward = std::make_shared<definitions::HardCurrencyReward>(70)});
        run.Play(1);
    }
    {
        play::Session run(machine);
        StoreOf(run).answer.seconds = 0;
        StoreOf(run).Buy("farm.gold1");  // the payment comes through before the level is ready
        run.Play(.1);
    }
    for (int i = 0; i < 2; ++i) {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.Play(1);
        EXPECT_EQ(play::Player(run).Gems(), before + 70);
    }
}

// The same product may stand for the cards of one manager or another.
TEST(Purchase, BringsItsOwnGoodsWhenOthersAreWantedMeanwhile) {
    play::Machine machine;
    const auto buy = [](play::Session& run, int gems) {
        run.Get<economy::IPurchaseTracker>().Buy(
            {.prices = {std::make_shared<definitions::InappPrice>("farm.herenow1")},
             .reward = std::make_shared<definitions::HardCurrencyReward>(gems)});
        run.Play(1);
    };
    double before = 0;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.Minimise(1);
        before = play::Player(run).Gems();
        StoreOf(run).answer.seconds = outside::LocalStore::never;
        buy(run, 70);
    }
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    StoreOf(run).answer = {.failure = economy::PurchaseFailureReason::ExistingPurchasePending, .seconds = 0};
    buy(run, 30);
    StoreOf(run).answer = {.seconds = 0};
    buy(run, 5);
    EXPECT_EQ(play::Player(run).Gems(), before + 5);
    StoreOf(run).Buy("farm.herenow1");  // the first purchase comes through
    run.Play(1);
    EXPECT_EQ(play::Player(run).Gems(), before + 5 + 70);
}

TEST(Purchase, IsWorthItsMoneyWheneverTheGameIsKilled) {
    play::Machine machine;
    double before = 0;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.Minimise(1);
        before = play::Player(run).Gems();
        machine.remembers = true;
        run.Get<economy::IPurchaseTracker>().Buy(
            {.prices = {std::make_shared<definitions::InappPrice>("farm.gold1")},
             .reward = std::make_shared<definitions::HardCurrencyReward>(70)});
        run.Play(3);
        EXPECT_EQ(play::Player(run).Gems(), before + 70);
    }
    ASSERT_FALSE(machine.past.empty());
    for (const play::Past& past : machine.past) {
        play::Machine later(past);
        play::Session run(later);
        const bool isPaid =
            run.engine.preferences.Text("LocalStore.sales").find("farm.gold1") != std::string::npos;
        ASSERT_TRUE(run.ToFarm());
        run.Play(1);
        EXPECT_EQ(play::Player(run).Gems(), before + 70 * isPaid);
    }
}

// The coins, and what they can buy on the farm. A video pays for the boost.
std::string FarmOf(play::Session& run) {
    const Entity cows = world::GetBuildingEntity(run.Game(), 2);
    const Entity hens = world::GetBuildingEntity(run.Game(), 3);
    return "coins " + run.Game().Get<world::SoftCurrency>().value.ToText() + ", boosts " +
           std::to_string(run.Get<economy::IncomeBoostController>().AdBoostViewCount()) + ", level " +
           std::to_string(cows.Get<world::BuildingConfig>().upgradeCount) +
           (hens.Has<world::Opened>() ? ", hens" : "") + (cows.Has<world::Automation>() ? ", hired" : "");
}

TEST(Purchase, OnTheFarmIsWorthItsCoinsWheneverTheGameIsKilled) {
    play::Machine machine;
    std::vector<std::string> states;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        const Entity cows = world::GetBuildingEntity(run.Game(), 2);
        cows.Set<world::Opened>(true);
        world::GetManagerEntity(run.Game(), "Milk_Manager").Replace<world::CountCards>(1);
        run.Game().Replace<world::SoftCurrency>(10000);
        run.Play(1);
        run.Minimise(1);
        states = {FarmOf(run)};
        machine.remembers = true;
        auto& upgrades = run.Get<economy::BuildingsUpgradeController>();
        const Callback<void()> purchases[] = {
            [&] { run.Get<economy::IncomeBoostController>().ShowIncomeBoosterAd(), run.Play(7); },
            [&] { upgrades.BuyUpgrade(cows); },
            [&] { upgrades.OpenBuilding(world::GetBuildingEntity(run.Game(), 3)); },
            [&] {
                run.Get<states::GameStateMachine>().Enter<managers::BuildingManagersGameState>(cows);
                run.Play(1);
                run.engine.loop.Tap("BuildingManagers/purchaseAutomationManagerBtn");
            },
        };
        for (const auto& buy : purchases) {
            buy();
            run.Play(.1);
            EXPECT_NE(FarmOf(run), states.back());
            states.push_back(FarmOf(run));
        }
    }
    ASSERT_GE(machine.PastProfiles().size(), states.size() - 1);
    for (const play::Past* past : machine.PastProfiles()) {
        play::Machine later(*past);
        play::Session run(later);
        ASSERT_TRUE(run.ToFarm());
        EXPECT_THAT(states, testing::Contains(FarmOf(run)));
    }
}

// Only one chest of the pack is random: the other contents show whether the pack was given, and how often.
struct StarterPack {
    explicit StarterPack(play::Session& run)
        : gems(play::Player(run).Gems()),
          pies(world::ValueOf<world::PieCurrency>(run.Game())),
          isForSale(run.Game().Has<world::StarterPackAvailable>()) {}

    double gems;
    double pies;
    bool isForSale;
};

TEST(Purchase, OfAPackThatIsSoldOnceIsGivenOnTheFarmAndEndsTheOffer) {
    const auto buy = [](play::Session& run) {
        for (const definitions::ShopItemModel* item : run.Get<shop::IShopCatalogue>().ShopItems()) {
            if (item->ProductId() == "farm.starter_pack") {
                run.Get<economy::IPurchaseTracker>().Buy({.prices = {item->price}, .reward = item->reward});
            }
        }
    };
    play::Machine machine;
    std::optional<StarterPack> before;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.Game().Set<world::StarterPackAvailable>(true);
        run.Minimise(1);
        before.emplace(run);
        StoreOf(run).answer.seconds = outside::LocalStore::never;
        buy(run);
        run.Play(1);
    }
    {
        play::Session run(machine);
        StoreOf(run).answer.seconds = 0;
        StoreOf(run).Buy("farm.starter_pack");
        while (!run.HasLevel()) {
            run.Play(.1);
        }
        machine.remembers = true;
        ASSERT_TRUE(run.ToFarm());
        run.Play(1);
        EXPECT_EQ(play::Player(run).Screen(), "ChestRewardsGameState");
    }
    ASSERT_FALSE(machine.past.empty());
    for (const play::Past& past : machine.past) {
        play::Machine later(past);
        play::Session run(later);
        ASSERT_TRUE(run.ToFarm());
        run.Play(.5);
        const StarterPack now(run);
        EXPECT_EQ(now.gems, before->gems + 200);
        EXPECT_GE(now.pies, before->pies + 60);
        EXPECT_LT(now.pies, before->pies + 120);
        EXPECT_FALSE(now.isForSale);
    }
}

// The player has moved on by the time the store answers.
TEST(Purchase, EndsAnOfferWhereverThePlayerIs) {
    play::Town town(2);
    town.Game().Set<world::StarterPackAvailable>(true);
    StoreOf(town).answer.seconds = outside::LocalStore::never;
    const std::string packs[] = {"farm.starter_pack", "farm.levelpack2"};
    for (const definitions::ShopItemModel* item : town.Get<shop::IShopCatalogue>().ShopItems()) {
        if (std::ranges::count(packs, item->ProductId()) > 0) {
            town.Get<economy::IPurchaseTracker>().Buy({.prices = {item->price}, .reward = item->reward});
        }
    }
    town.LeaveFor(201);
    ASSERT_TRUE(town.ToFarm());
    StoreOf(town).answer.seconds = 0;
    for (const std::string& pack : packs) {
        StoreOf(town).Buy(pack);
    }
    play::Player player(town);
    player.TakeGifts(20);
    EXPECT_FALSE(town.Game().Has<world::StarterPackAvailable>());
    town.Get<towns::ChangeLevelController>().SwitchToCampaign(false);
    ASSERT_TRUE(player.Arrive(2));
    EXPECT_FALSE(town.Game().Has<world::LevelOfferAvailable>());
}

TEST(Purchase, IsReportedAgainWheneverAPartnersPlayerComesToTheFarm) {
    play::Machine machine;
    machine.config.buildType = shell::BuildType::China;
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    StoreOf(run).answer.seconds = 0;
    StoreOf(run).Buy("farm.gold1");
    run.Play(.1);
    int restored = 0;
    Lifetime life;
    StoreOf(run).resultPurchase.Subscribe(life, [&](const auto& result) { restored += result.isRestored; });
    run.LeaveFor(2);
    ASSERT_TRUE(run.ToFarm());
    EXPECT_EQ(restored, 1);
}

TEST(Purchase, IsNamedWhenItIsRestored) {
    play::Machine machine;
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    StoreOf(run).answer.seconds = 0;
    StoreOf(run).Buy("farm.noads");
    run.Play(1);
    const auto restore = [&run] {
        play::Player player(run);
        player.Tap("mainScreen/enterSettings");
        player.Tap("restoreBtn");
        const std::string told = player.Read("SystemDialog/text");
        player.Tap("SystemDialog/confirmButton");
        player.Tap("Settings/close");
        return told;
    };
    EXPECT_THAT(restore(), testing::StartsWith("There is nothing to restore"));
    run.Game().Remove<world::GrantedPurchases>();
    run.Game().Remove<world::NoAdsPurchased>();
    EXPECT_EQ(restore(), "Yours again: No\u00A0Ads");
    EXPECT_TRUE(run.Game().Has<world::NoAdsPurchased>());
}

TEST(Purchase, IsNotOfferedByAPartnersBuild) {
    for (const shell::BuildType type : {shell::BuildType::General, shell::BuildType::China}) {
        play::Machine machine;
        machine.config.buildType = type;
        play::Session run(machine);
        EXPECT_EQ(run.game.Services().Get<shell::IGameInitializer>().IsInAppsAvailable(),
                  type == shell::BuildType::General);
    }
}

class OwnStore final : public economy::IInappController {
public:
    Promise<> Initialize() override { return {}; }
    void Buy(std::string productId) override {
        if (isBroken) {
            throw std::runtime_error("it isn't there");
        }
        asked = std::move(productId);
    }
    Promise<> RestorePurchases() override { return answer.Get(); }
    void Confirm(const std::string&) override {}
    Promise<std::string> GetLabel(std::string) override { return std::string(); }

    std::string asked;
    bool isBroken = true;
    Deferred<> answer;  // that never comes
};

TEST(Purchase, IsMadeInTheStoreOfThePlatform) {
    OwnStore store;
    play::Machine machine;
    machine.platform.store = &store;
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    const auto buy = [&run] {
        run.Get<economy::IPurchaseTracker>().Buy(
            {.prices = {std::make_shared<definitions::InappPrice>("farm.gold1")}});
    };
    buy();
    store.isBroken = false;
    buy();
    EXPECT_EQ(store.asked, "farm.gold1");
}

TEST(Purchase, IsNotSaidToBeRestoredWhileTheStoreIsSilent) {
    OwnStore store;
    play::Machine machine;
    machine.platform.store = &store;
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    run.Play(1);
    play::Player player(run);
    player.Tap("mainScreen/enterSettings");
    player.Tap("restoreBtn", 5);
    EXPECT_FALSE(player.Sees("SystemDialog"));
    run.Play(6);
    EXPECT_EQ(player.Read("SystemDialog/text"), "Please check your internet and try again.");
}

}  // namespace
