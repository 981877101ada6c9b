#include "workbench/Shopper.h"

#include "definitions/QuestTriggers.h"
#include "economy/BuildingParamController.h"
#include "economy/BuildingsUpgradeController.h"
#include "economy/ChainRates.h"
#include "economy/IFinanceProcessor.h"
#include "economy/IPurchaseTracker.h"
#include "economy/ManagerUpgrades.h"
#include "economy/Numbers.h"
#include "engine/core/Scope.h"
#include "quests/Quantities.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"

#include <algorithm>

using namespace workbench;
using namespace world;
using economy::BuildingParamController;

namespace {

constexpr double patience = 20;  // seconds that a simulated player saves for something better

const definitions::BaseBuildingModel& ModelOf(Entity building) {
    return *building.Get<BuildingDefinition>().model;
}
int LevelOf(Entity building) { return building.Get<BuildingConfig>().upgradeCount; }
int NumberOf(Entity building) { return building.Get<BuildingNumber>().value; }
float MultiplierOf(Entity building) { return building.Get<ManagerMultiplierIncome>().currentValue; }

double IncomeOf(Entity building, int level) {
    const definitions::BaseBuildingModel& model = ModelOf(building);
    return BuildingParamController::CalculateIncome(
        model, level, model.firstIncomePerSec * model.levelMultiplier * MultiplierOf(building));
}

bool AsksForManagers(const definitions::Quest& quest) {
    const auto* goal = dynamic_cast<const definitions::TargetTrigger*>(quest.questTrigger.get());
    return goal && quests::NameOf(goal->ecsTrigger) == "UpgradeAllManagersTrigger";
}

}  // namespace

Shopper::Shopper(Scope& level, ShoppingHabit habit)
    : _game(level.Get<GameWorld>()),
      _finance(level.Get<economy::IFinanceProcessor>()),
      _tracker(level.Get<economy::IPurchaseTracker>()),
      _upgrades(level.Get<economy::BuildingsUpgradeController>()),
      _buildings(_game.Select(All<BuildingConfig, BuildingNumber, BuildingDefinition>())),
      _habit(habit) {}

void Shopper::TapWhatIsReady() {
    for (const Entity building : _buildings) {
        if (building.Has<ProductReady>() && building.Has<Opened>() && !building.Has<Automation>()) {
            building.Set<RequireGetProduct>(true);
        }
    }
}

std::optional<Shopper::Purchase> Shopper::Buy(const std::vector<const definitions::Quest*>& quests) {
    _bought.reset();
    const double income = std::max(RealRate(), .5);
    const auto helps = [&](const definitions::Quest* quest) { return FollowAQuest(*quest, income); };
    const bool isAsked =
        std::ranges::any_of(quests, [](const auto* quest) { return AsksForManagers(*quest); });
    if ((_habit.raisesManagers || isAsked) && RaiseAManager()) {
        return _bought;
    }
    if (_habit.buys == Buys::TheCheapest) {
        BuyTheCheapest();
    } else if (!Hire(income) && !BalanceTheChain(income) && std::ranges::none_of(quests, helps)) {
        BuyTheBest(income);
    }
    return _bought;
}

Entity Shopper::Building(int number) const { return GetBuildingEntity(_game, number); }
double Shopper::Coins() const { return ValueOf<SoftCurrency>(_game).ToDouble(); }

double Shopper::PriceToOpen(Entity building) const {
    const auto* coins = dynamic_cast<const definitions::SoftCurrencyPrice*>(
        building.Get<BuildingPurchasePrice>().price.get());
    return coins ? coins->amount : 0;
}

double Shopper::PriceOf(Entity building, int levels) const {
    return BuildingParamController::GetBuildingUpgradePrice(ModelOf(building), LevelOf(building), levels);
}

// The income of a farm at a level, including its pauses.
double Shopper::RateOf(Entity farm, int level) const {
    const float time = BuildingParamController::GetProductionTime(ModelOf(farm), level);
    return IncomeOf(farm, level) * time / (time + farm.Get<ProductionConfig>().pause);
}

double Shopper::RealRate() const { return economy::RatesOf(_game).Slowest(); }

void Shopper::Note(What what, Entity building) { _bought = {what, NumberOf(building)}; }

bool Shopper::Buy(Entity building) {
    const double coins = Coins();
    if (!building.Has<Opened>()) {
        _upgrades.OpenBuilding(building);
        if (building.Has<Opened>()) {
            Note(What::Open, building);
        }
        return building.Has<Opened>();
    }
    const int level = LevelOf(building);
    if (level >= ModelOf(building).maxUpgradedLevel || PriceOf(building) > coins) {
        return false;
    }
    _upgrades.BuyUpgrade(building);
    Note(What::Upgrade, building);
    return LevelOf(building) > level;
}

// Raises the cheapest one that the player has the cards and the pies for.
bool Shopper::RaiseAManager() {
    Entity cheapest;
    double least = economy::mostMoney;
    for (const Entity manager : _game.Select(All<Manager, CountCards>())) {
        const bool isKnown = manager.Get<Manager>().level > 0;
        const double price =
            dynamic_cast<const definitions::DiscountPrice&>(*economy::UpgradePriceOf(manager)).Amount();
        if (isKnown && price <= least && economy::CanUpgrade(_finance, manager) &&
            GetBuildingEntity(_game, manager.Get<ManagerDefinition>().model->resourceType).Alive()) {
            cheapest = manager;
            least = price;
        }
    }
    if (!cheapest.Alive()) {
        return false;
    }
    Manager manager = cheapest.Get<Manager>();
    ++manager.level;
    _tracker.Buy({.prices = {economy::UpgradePriceOf(cheapest), economy::UpgradeCardsOf(cheapest)},
                  .give = [this, cheapest, manager] {
                      cheapest.Replace<Manager>(manager);
                      economy::IncreaseUpgradeCount(_game);
                  }});
    _bought = {What::RaiseManager, -1};
    return true;
}

std::optional<double> Shopper::PriceOfManager(Entity building) const {
    const auto* automation = building.Try<AutomationManager>();
    const auto* price = building.Try<ManagerAutomationLevelPrice>();
    const bool isFree = automation && price && building.Has<Opened>() && !building.Has<Automation>();
    return isFree && GetManagerEntity(_game, automation->id).Get<Manager>().level >=
                         automation->targetLevelForPurchase
               ? std::optional(price->value)
               : std::nullopt;
}

void Shopper::Hire(Entity building, double price) {
    _tracker.Buy({.prices = {std::make_shared<definitions::SoftCurrencyPrice>(price)},
                  .give = [building] { building.Set<Automation>(true); }});
    Note(What::Hire, building);
}

bool Shopper::Hire(double income) {
    for (const Entity building : _buildings) {
        const std::optional<double> price = PriceOfManager(building);
        if (price && *price <= income * patience + Coins() * .5 && *price <= Coins()) {
            Hire(building, *price);
            return true;
        }
    }
    return false;
}

bool Shopper::BalanceTheChain(double income) {
    const economy::ChainRates rates = economy::RatesOf(_game);
    const Entity slower = Building(rates.barn < rates.train ? 1 : 0);
    return std::min(rates.barn, rates.train) < rates.farms * 1.05 &&
           LevelOf(slower) < ModelOf(slower).maxUpgradedLevel &&
           (Buy(slower) || PriceOf(slower) < Coins() + income * patience);
}

bool Shopper::FollowAQuest(const definitions::Quest& quest, double income) {
    const auto* goal = dynamic_cast<const definitions::TargetBuildingTrigger*>(quest.questTrigger.get());
    if (!goal) {
        return false;
    }
    const Entity building = Building(goal->buildingNumber);
    const std::string_view quantity = quests::NameOf(goal->ecsTrigger);
    if (quantity == "EarnedPerBuildingTrigger") {
        return building.Has<Opened>() && PriceOf(building) < income * patience && Buy(building);
    }
    if (quantity != "UpgradeBuildingTrigger") {
        return false;
    }
    if (!building.Has<Opened>()) {
        const bool next = goal->buildingNumber == 2 || Building(goal->buildingNumber - 1).Has<Opened>();
        const bool isNear = next && PriceToOpen(building) <= Coins() + income * patience;
        if (isNear) {
            Buy(building);
        }
        return isNear;
    }
    const int missing = static_cast<int>(goal->target) - LevelOf(building);
    return missing > 0 && PriceOf(building, missing) < Coins() + income * 60 && Buy(building);
}

bool Shopper::BuyTheBest(double income) {
    struct Option {
        double payback;
        double price;
        Entity building;
    };
    std::vector<Option> options;
    for (int number = 2; Building(number).Alive(); ++number) {
        const Entity farm = Building(number);
        const int level = LevelOf(farm);
        if (!farm.Has<Opened>()) {  // they open in order
            const double price = PriceToOpen(farm);
            options.push_back({(price + PriceOf(farm, 24)) / RateOf(farm, 25), price, farm});
            break;
        }
        if (level < ModelOf(farm).maxUpgradedLevel && !farm.Has<Unique>()) {
            const int step =
                BuildingParamController::GetCurrentBuildingStep(ModelOf(farm), level).nextStepLevel;
            const double now = RateOf(farm, level);
            const auto payback = [&](int levels) {
                return PriceOf(farm, levels) / std::max(1e-9, RateOf(farm, level + levels) - now);
            };
            options.push_back(
                {std::min(payback(1), payback(std::max(step - level, 1))), PriceOf(farm), farm});
        }
    }
    std::ranges::sort(options, {}, &Option::payback);
    const double saving = options.empty() ? 0 : (options[0].price - Coins()) / income;
    for (const Option& option : options) {
        const bool best = &option == &options[0];
        if (option.price <= Coins() && (best || option.payback < saving || saving > patience)) {
            return Buy(option.building);
        }
    }
    return false;
}

bool Shopper::BuyTheCheapest() {
    struct {
        double price = economy::mostMoney;
        Entity building;
        bool isManager = false;
    } cheapest;
    const auto consider = [&cheapest](Entity building, double price, bool isManager) {
        if (price < cheapest.price) {
            cheapest = {price, building, isManager};
        }
    };
    for (int number = 0; Building(number).Alive(); ++number) {
        const Entity building = Building(number);
        if (!building.Has<Opened>()) {  // they open in order
            consider(building, PriceToOpen(building), false);
            break;
        }
        if (LevelOf(building) < ModelOf(building).maxUpgradedLevel && !building.Has<Unique>()) {
            consider(building, PriceOf(building), false);
        }
        if (const std::optional<double> price = PriceOfManager(building)) {
            consider(building, *price, true);
        }
    }
    if (cheapest.price > Coins()) {
        return false;
    }
    if (!cheapest.isManager) {
        return Buy(cheapest.building);
    }
    Hire(cheapest.building, cheapest.price);
    return true;
}
