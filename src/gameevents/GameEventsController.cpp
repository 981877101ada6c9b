#include "gameevents/GameEventsController.h"

#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "definitions/Types.h"
#include "economy/LevelsService.h"
#include "engine/core/EnumName.h"
#include "engine/core/IsAny.h"
#include "engine/core/Needs.h"
#include "engine/core/Text.h"
#include "foundation/Picks.h"
#include "gameevents/EventRewards.h"
#include "shop/Entries.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"
#include "world/Player.h"
#include "world/Production.h"

namespace gameevents {

using namespace definitions;
using namespace world;

namespace {

// Nothing waiting is no reason, but goods that nobody can fetch are the best one.
bool GoodsWait(const Group& holders, double capacity, int loads) {
    double waiting = 0;
    for (const Entity holder : holders) {
        waiting += holder.Get<AccumulatedProduct>().value.ToDouble();
    }
    return waiting > 0 && (capacity <= 0 || waiting / capacity >= loads);
}

template<class Building>
double CapacityOf(const Group& buildings) {
    double sum = 0;
    for (const Entity building : buildings) {
        sum += building.Get<Building>().production;
    }
    return sum;
}

template<class T>
bool Is(const Reward& reward) {
    return dynamic_cast<const T*>(reward.get());
}

}  // namespace

GameEventsController::GameEventsController(GameWorld& game, const economy::LevelsService& levels,
                                           EventRewards& rewards, IRandom& random)
    : _game(game),
      _levels(levels),
      _rewards(rewards),
      _random(random),
      _openFarms(game.Select(All<BuildingConfig, ProductionConfig, BusinessBuilding, Opened>())),
      _farms(game.Select(All<BuildingConfig, BuildingMaxLevel, BusinessBuilding>())),
      _boosts(game.Select<ConcreteBuildingProductionIncreaseEvent>()),
      _sources(game.Select(All<AccumulatedProduct, BusinessBuilding>().None<Unique>())),
      _barns(game.Select(All<AccumulatedProduct, BarnBuilding>())),
      _trains(game.Select<TrainBuilding>()) {}

// None is offered in the first city, nor while a boost for all farms, the barn or the train runs.
bool GameEventsController::CanApplyEvent(const CoefficientHighPriorityModel& tuning,
                                         const definitions::GameEventModel& event) {
    const bool isFirstCity = _levels.LevelType() == LevelType::Campaign && _levels.LevelId() <= 1;
    if (isFirstCity || _game.Has<BuildingDurationConstEvent>() ||
        _game.Has<BuildingDurationMultiplierEvent>() || _game.Has<BuildingProductionIncreaseEvent>()) {
        return false;
    }
    if (dynamic_cast<const FarmBuildingProductionIncreaseEventModel*>(&event)) {
        return FindFarmToBoost(tuning).has_value();
    }
    if (const auto* levels = dynamic_cast<const IncreaseBuildingLevelToStepEventModel*>(&event)) {
        return FindFarmToRaise(*levels).has_value();
    }
    if (dynamic_cast<const ManagerCardEventModel*>(&event)) {
        return _rewards.HasManagers();
    }
    const auto* gift = dynamic_cast<const RewardEventModel*>(&event);
    return !gift || !Is<ChestReward>(gift->LastReward()) || shop::FreeChestReady(_game);
}

std::vector<float> GameEventsController::GetChances(const CoefficientHighPriorityModel& tuning,
                                                    const Events& events) const {
    std::vector<float> chances;
    const bool needsPies = _rewards.SomebodyWaitsForPies();
    for (const definitions::GameEventModel* event : events) {
        const float factor = RaiseOf(tuning, *event, needsPies);
        chances.push_back(event->chance * (factor > 0 ? factor : 1));
    }
    RaiseWhereGoodsWait(tuning, events, chances);
    return chances;
}

// A boost for the barn or the train is likelier while goods wait there. Only the first one for each.
void GameEventsController::RaiseWhereGoodsWait(const CoefficientHighPriorityModel& tuning,
                                               const Events& events, std::vector<float>& chances) const {
    const auto raise = [&events, &chances](BuildingTypeEnum building, float factor) {
        for (std::size_t i = 0; i < events.size(); ++i) {
            const auto* event = dynamic_cast<const BuildingTypeProductionIncreaseEventModel*>(events[i]);
            if (event && event->buildingAffected == building) {
                chances[i] *= factor;
                return;
            }
        }
    };
    const int trains = tuning.minRequiredTrainsForAccumulateResourcesFromBarn;
    if (tuning.trainIncreaseChanceMultiplier > 0 && trains > 0 &&
        GoodsWait(_barns, CapacityOf<TrainBuilding>(_trains), trains)) {
        raise(BuildingTypeEnum::Train, tuning.trainIncreaseChanceMultiplier);
    }
    const int wagons = tuning.minRequiredWagonsForAccumulateResourcesToBarn;
    if (tuning.barnIncreaseChanceMultiplier > 0 && wagons > 0 &&
        GoodsWait(_sources, CapacityOf<BarnBuilding>(_barns), wagons)) {
        raise(BuildingTypeEnum::Barn, tuning.barnIncreaseChanceMultiplier);
    }
}

// Gifts come more often to who lacks pies, or has bought the game without advertisements.
float GameEventsController::RaiseOf(const CoefficientHighPriorityModel& tuning,
                                    const definitions::GameEventModel& event, bool needsPies) const {
    const bool needsNoAds = _game.Has<NoAdsPurchased>();
    if (dynamic_cast<const ManagerCardEventModel*>(&event)) {
        return needsNoAds ? tuning.noAdsPurchasedManagerRewardChanceMultiplier : 1;
    }
    const auto* gift = dynamic_cast<const RewardEventModel*>(&event);
    if (!gift) {
        return 1;
    }
    const Reward reward = gift->LastReward();
    if (_game.Has<UseEventPieCurrency>() ? Is<EventPieCurrencyReward>(reward)
                                         : Is<PieCurrencyReward>(reward)) {
        return needsNoAds  ? tuning.noAdsPurchasedPieRewardChanceMultiplier
               : needsPies ? tuning.noAdsNotPurchasedPieChanceMultiplier
                           : 1;
    }
    return needsNoAds && Is<HardCurrencyReward>(reward) ? tuning.noAdsPurchasedHardRewardChanceMultiplier : 1;
}

// Which farm a boost is offered for: one of the newest, and most often the last.
std::optional<int> GameEventsController::FindFarmToBoost(const CoefficientHighPriorityModel& tuning) {
    std::vector<int> farms;
    for (const Entity farm : _openFarms) {
        const int number = farm.Get<BuildingNumber>().value;
        if (std::ranges::none_of(_boosts, [number](Entity boost) {
                return boost.Get<ConcreteBuildingProductionIncreaseEvent>().buildingNumber == number;
            })) {
            farms.push_back(number);
        }
    }
    if (farms.empty()) {
        return {};
    }
    const auto last = static_cast<std::size_t>(std::max(tuning.numLastFarmsForBonus, 0));
    if (last > 0 && farms.size() > last) {
        farms.erase(farms.begin(), farms.end() - static_cast<std::ptrdiff_t>(last));
    }
    const float weightOfLast = tuning.lastFarmChanceMultiplier > 0 ? tuning.lastFarmChanceMultiplier : 1;
    return foundation::WeightedRandom(
        farms, _random, [&farms, weightOfLast](int farm) { return farm == farms.back() ? weightOfLast : 1; });
}

// Which farm is offered levels as a gift.
std::optional<int> GameEventsController::FindFarmToRaise(const IncreaseBuildingLevelToStepEventModel& event) {
    std::vector<int> farms;
    for (const Entity farm : _farms) {
        const int level = farm.Get<BuildingConfig>().upgradeCount;
        if (level >= event.minBuildingUpgrade && level < farm.Get<BuildingMaxLevel>().value) {
            farms.push_back(farm.Get<BuildingNumber>().value);
        }
    }
    return farms.empty() ? std::optional<int>() : foundation::RandomItem(farms, _random);
}

std::string GameEventsController::GetExtraText(Entity offer) const {
    if (const auto* boost = offer.Try<ConcreteBuildingProductionIncreaseEvent>()) {
        return "x" + ToText(boost->multiplier);
    }
    const auto* active = offer.Try<world::GameEventModel>();
    if (!active || !active->model) {
        return "";
    }
    if (const auto* boost = dynamic_cast<const FarmBuildingProductionIncreaseEventModel*>(active->model)) {
        return "x" + ToText(boost->multiplier);
    }
    const Reward next = _rewards.GetCurrentReward(offer);
    const bool isTold =
        next && (LookOf(*next).counter == Counter::Pies || IsAny<IncreaseBuildingLevelToStepReward>(*next));
    return isTold ? "+" + AmountText(*next) : "";
}

std::string GetOfferAdsId(const definitions::GameEventModel& event) {
    const auto ofBuildings = [](BuildingTypeEnum type, const char* what) {
        return std::string(NameOf(type)) + what;
    };
    if (const auto* same = dynamic_cast<const BuildingDurationConstEventModel*>(&event)) {
        return ofBuildings(same->buildingAffected, "DurationConstEvent");
    }
    if (const auto* faster = dynamic_cast<const BuildingDurationDecreaseEventModel*>(&event)) {
        return ofBuildings(faster->buildingAffected, "DurationMultiplierEvent");
    }
    if (const auto* more = dynamic_cast<const BuildingTypeProductionIncreaseEventModel*>(&event)) {
        return ofBuildings(more->buildingAffected, "ProductionIncreaseEvent");
    }
    if (dynamic_cast<const RewardEventModel*>(&event)) {
        const IReward* first = event.rewards.empty() ? nullptr : event.rewards.front().get();
        return "RewardEvent" + (first ? ClassNameOf(*first) : "Unknown");
    }
    return std::string(WithoutEnd(ClassNameOf(event), "Model"));
}

}  // namespace gameevents

template<>
Type Describe<gameevents::GameEventsController>() {
    using namespace gameevents;
    return Class<GameEventsController>("GameEvents.GameEventsController")
        .Needs<GameWorld, economy::LevelsService, EventRewards, IRandom>();
}
