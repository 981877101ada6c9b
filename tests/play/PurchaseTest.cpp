#include "Session.h"
#include "definitions/Prices.h"
#include "definitions/Rewards.h"
#include "economy/IInappController.h"
#include "economy/IPurchaseTracker.h"
#include "outside/LocalStore.h"
#include "shell/IGameInitializer.h"
#include "world/Player.h"

#include <gtest/gtest.h>

namespace {

double Gems(play::Session& run) { return run.Game().Get<world::HardCurrency>().value; }

outside::LocalStore& StoreOf(play::Session& run) { return run.game.Services().Get<outside::LocalStore>(); }

// None of these runs is closed: the program is killed each time.
TEST(Purchase, BringsItsGoodsOnceWhateverHappensToTheGame) {
    play::Machine machine;
    double before = 0;
    {
        play::Session run(machine);
        ASSERT_TRUE(run.ToFarm());
        run.Minimise(1);
        before = Gems(run);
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
        EXPECT_EQ(Gems(run), before + 70);
    }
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
    void Buy(std::string productId) override { asked = std::move(productId); }
    void RestorePurchases() override {}
    void Confirm(const std::string&) override {}
    Promise<std::string> GetLabel(std::string) override { return std::string(); }

    std::string asked;
};

TEST(Purchase, IsMadeInTheStoreOfThePlatform) {
    OwnStore store;
    play::Machine machine;
    machine.platform.store = &store;
    play::Session run(machine);
    ASSERT_TRUE(run.ToFarm());
    run.Get<economy::IPurchaseTracker>().Buy(
        {.prices = {std::make_shared<definitions::InappPrice>("farm.gold1")}});
    EXPECT_EQ(store.asked, "farm.gold1");
}

}  // namespace
