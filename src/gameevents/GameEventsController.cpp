#include "gameevents/GameEventsController.h"

#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "definitions/Types.h"
#include "economy/ChainRates.h"
#include "economy/LevelsService.h"
#include "engine/core/EnumName.h"
#include "engine/core/Expect.h"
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
#include "world/Queries.h"

#include <algorithm>
#include <typeindex>

namespace gameevents {

using namespace definitions;
using namespace world;

namespace {

// Whether enough goods for that many loads are waiting, or any goods at all that nothing can fetch.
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

using Event = GameEventModel;

// All that decides whether an event can be offered.
struct OfferedTo {
    const GameEventsController& rules;
    const GameWorld& game;
    const EventRewards& rewards;
    const CoefficientHighPriorityModel& tuning;
    double gain = GameEventsController::noticeable;  // that a boost has to bring at least
};

// The rules that differ from one kind of event to another.
struct EventKind {
    std::type_index event;
    std::string (*adsId)(const Event& event) = nullptr;  // null: named like its class
    std::string (*text)(const Event& event) = nullptr;   // on its icon; null: what it gives
    bool (*canCome)(const OfferedTo& player, const Event& event) = nullptr;  // null: always
    float (*raise)(const OfferedTo& player, const Event& event) = nullptr;   // factor for its chance; null: 1
};

template<class Boost>
std::string AdsIdOf(const Event& event, const char* what) {
    return std::string(NameOf(static_cast<const Boost&>(event).buildingAffected)) + what;
}
std::string AdsIdOfMore(const Event& event) {
    return AdsIdOf<BuildingTypeProductionIncreaseEventModel>(event, "ProductionIncreaseEvent");
}
std::string AdsIdOfFaster(const Event& event) {
    return AdsIdOf<BuildingDurationDecreaseEventModel>(event, "DurationMultiplierEvent");
}
std::string AdsIdOfSameTime(const Event& event) {
    return AdsIdOf<BuildingDurationConstEventModel>(event, "DurationConstEvent");
}
std::string AdsIdOfGift(const Event& event) {
    const IReward* first = event.rewards.empty() ? nullptr : event.rewards.front().get();
    return "RewardEvent" + (first ? ClassNameOf(*first) : "Unknown");
}

std::string FactorOfFarm(const Event& event) {
    return "x" + ToText(static_cast<const FarmBuildingProductionIncreaseEventModel&>(event).multiplier);
}

// Whether it would help if a boost doubled what its buildings make or carry.
template<class Boost>
bool IsNeeded(const OfferedTo& player, const Event& event) {
    const BuildingTypeEnum type = static_cast<const Boost&>(event).buildingAffected;
    const auto factor = [type](Entity building) {
        return building.Get<BuildingDefinition>().model->EnumType() == type ? 2 : 1;
    };
    return player.rules.Helps(player.tuning, type, factor, player.gain);
}
bool HasFarmToBoost(const OfferedTo& player, const Event& event) {
    const auto& boost = static_cast<const FarmBuildingProductionIncreaseEventModel&>(event);
    return player.rules.FindFarmToBoost(player.tuning, boost).has_value();
}
bool HasFarmToRaise(const OfferedTo& player, const Event& event) {
    const auto& levels = static_cast<const IncreaseBuildingLevelToStepEventModel&>(event);
    return player.rules.FindFarmToRaise(levels).has_value();
}
bool HasManagers(const OfferedTo& player, const Event&) { return player.rewards.HasManagers(); }

Reward LastGiftOf(const Event& event) { return static_cast<const RewardEventModel&>(event).LastReward(); }

// If the gift is a chest, it is the free one of the shop.
bool HasGift(const OfferedTo& player, const Event& event) {
    return !Is<ChestReward>(LastGiftOf(event)) || shop::FreeChestReady(player.game);
}

// Gifts come more often to players who lack pies, or who have paid to get rid of advertisements.
float RaiseOfCards(const OfferedTo& player, const Event&) {
    return player.game.Has<NoAdsPurchased>() ? player.tuning.noAdsPurchasedManagerRewardChanceMultiplier : 1;
}
float RaiseOfGift(const OfferedTo& player, const Event& event) {
    const auto& [rules, game, rewards, tuning, _] = player;
    const Reward gift = LastGiftOf(event);
    const bool needsNoAds = game.Has<NoAdsPurchased>();
    if (game.Has<UseEventPieCurrency>() ? Is<EventPieCurrencyReward>(gift) : Is<PieCurrencyReward>(gift)) {
        return needsNoAds                       ? tuning.noAdsPurchasedPieRewardChanceMultiplier
               : rewards.SomebodyWaitsForPies() ? tuning.noAdsNotPurchasedPieChanceMultiplier
                                                : 1;
    }
    return needsNoAds && Is<HardCurrencyReward>(gift) ? tuning.noAdsPurchasedHardRewardChanceMultiplier : 1;
}

const EventKind kinds[] = {
    {.event = typeid(FarmBuildingProductionIncreaseEventModel),
     .text = FactorOfFarm,
     .canCome = HasFarmToBoost},
    {.event = typeid(BuildingTypeProductionIncreaseEventModel),
     .adsId = AdsIdOfMore,
     .canCome = IsNeeded<BuildingTypeProductionIncreaseEventModel>},
    {.event = typeid(BuildingDurationDecreaseEventModel),
     .adsId = AdsIdOfFaster,
     .canCome = IsNeeded<BuildingDurationDecreaseEventModel>},
    {.event = typeid(BuildingDurationConstEventModel),
     .adsId = AdsIdOfSameTime,
     .canCome = IsNeeded<BuildingDurationConstEventModel>},
    {.event = typeid(IncreaseBuildingLevelToStepEventModel), .canCome = HasFarmToRaise},
    {.event = typeid(ManagerCardEventModel), .canCome = HasManagers, .raise = RaiseOfCards},
    {.event = typeid(RewardEventModel), .adsId = AdsIdOfGift, .canCome = HasGift, .raise = RaiseOfGift},
};

const EventKind& KindOf(const Event& event) {
    const auto found = std::ranges::find(kinds, std::type_index(typeid(event)), &EventKind::event);
    if (found == std::end(kinds)) {
        Fail("gameevents/GameEventsController.cpp has no line for a " + ShortNameOf(typeid(event)) + ".");
    }
    return *found;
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

// No event is offered in the first city, nor while a boost for all farms, the barn or the train runs.
bool GameEventsController::CanApplyEvent(const CoefficientHighPriorityModel& tuning,
                                         const GameEventModel& event) const {
    const bool isFirstCity = _levels.LevelType() == LevelType::Campaign && _levels.LevelId() <= 1;
    if (isFirstCity || _game.Has<BuildingDurationConstEvent>() ||
        _game.Has<BuildingDurationMultiplierEvent>() || _game.Has<BuildingProductionIncreaseEvent>()) {
        return false;
    }
    const auto canCome = KindOf(event).canCome;
    return !canCome || canCome({*this, _game, _rewards, tuning}, event);
}

bool GameEventsController::StillHelps(Entity channel) const {
    constexpr double anything = 1.1;  // times the income
    const GameEventModel& event = *channel.Get<GameEventDefinition>().model;
    const auto& tuning = channel.Get<EventChannelDefinition>().model->coefficientHighPriorityModel;
    const int number = ValueOf<BuildingNumber>(channel, noBuildingNumber);
    if (dynamic_cast<const IncreaseBuildingLevelToStepEventModel*>(&event)) {
        const Entity farm = GetBuildingEntity(_game, number);
        return farm.Get<BuildingConfig>().upgradeCount < farm.Get<BuildingMaxLevel>().value;
    }
    if (const auto* farm = dynamic_cast<const FarmBuildingProductionIncreaseEventModel*>(&event)) {
        const auto factor = [farm, number](Entity one) {
            return one.Get<BuildingNumber>().value == number ? farm->multiplier : 1;
        };
        return Helps(tuning, BuildingTypeEnum::Business, factor, anything);
    }
    return !dynamic_cast<const AppliedEventModel*>(&event) ||
           KindOf(event).canCome({*this, _game, _rewards, tuning, anything}, event);
}

std::vector<float> GameEventsController::GetChances(const CoefficientHighPriorityModel& tuning,
                                                    const Events& events) const {
    std::vector<float> chances;
    for (const GameEventModel* event : events) {
        const auto raise = KindOf(*event).raise;
        const float factor = raise ? raise({*this, _game, _rewards, tuning}, *event) : 1;
        chances.push_back(event->chance * (factor > 0 ? factor : 1));
    }
    RaiseWhereGoodsWait(tuning, events, chances);
    return chances;
}

// A boost for the barn or the train is likelier while goods wait there, but only the first for each.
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
    if (tuning.trainIncreaseChanceMultiplier > 0 && GoodsWaitForTrain(tuning)) {
        raise(BuildingTypeEnum::Train, tuning.trainIncreaseChanceMultiplier);
    }
    if (tuning.barnIncreaseChanceMultiplier > 0 && GoodsWaitForBarn(tuning)) {
        raise(BuildingTypeEnum::Barn, tuning.barnIncreaseChanceMultiplier);
    }
}

bool GameEventsController::GoodsWaitForTrain(const CoefficientHighPriorityModel& tuning) const {
    const int loads = tuning.minRequiredTrainsForAccumulateResourcesFromBarn;
    return loads > 0 && GoodsWait(_barns, CapacityOf<TrainBuilding>(_trains), loads);
}
bool GameEventsController::GoodsWaitForBarn(const CoefficientHighPriorityModel& tuning) const {
    const int loads = tuning.minRequiredWagonsForAccumulateResourcesToBarn;
    return loads > 0 && GoodsWait(_sources, CapacityOf<BarnBuilding>(_barns), loads);
}

// More goods bring nothing while others are stuck further down the chain. The rates are those of a chain in
// full swing, so a smaller gain may be none at all.
bool GameEventsController::Helps(const CoefficientHighPriorityModel& tuning, BuildingTypeEnum type,
                                 const Callback<double(Entity)>& factor, double gain) const {
    const bool isLate = (type != BuildingTypeEnum::Train && GoodsWaitForTrain(tuning)) ||
                        (type == BuildingTypeEnum::Business && GoodsWaitForBarn(tuning));
    return !isLate && economy::RatesOf(_game, factor).Slowest() > economy::RatesOf(_game).Slowest() * gain;
}

// Which farm a boost is offered for: one of the newest that it helps, and most often the last.
std::optional<int> GameEventsController::FindFarmToBoost(
    const CoefficientHighPriorityModel& tuning, const FarmBuildingProductionIncreaseEventModel& event) const {
    std::vector<int> farms;
    for (const Entity farm : _openFarms) {
        const int number = farm.Get<BuildingNumber>().value;
        const bool isBoosted = std::ranges::any_of(_boosts, [number](Entity boost) {
            return boost.Get<ConcreteBuildingProductionIncreaseEvent>().buildingNumber == number;
        });
        const auto factor = [farm, &event](Entity building) {
            return building == farm ? event.multiplier : 1;
        };
        if (!isBoosted && Helps(tuning, BuildingTypeEnum::Business, factor)) {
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
std::optional<int> GameEventsController::FindFarmToRaise(
    const IncreaseBuildingLevelToStepEventModel& event) const {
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
    const auto* active = offer.Try<GameEventDefinition>();
    if (!active || !active->model) {
        return "";
    }
    if (const auto text = KindOf(*active->model).text) {
        return text(*active->model);
    }
    const Reward next = _rewards.GetCurrentReward(offer);
    if (const auto* levels = dynamic_cast<const IncreaseBuildingLevelToStepReward*>(next.get())) {
        const Entity farm = GetBuildingEntity(_game, offer.Get<BuildingNumber>().value);
        return "+" + std::to_string(LevelsFor(farm, *levels));
    }
    return next && LookOf(*next).counter == Counter::Pies ? "+" + AmountText(*next) : "";
}

// An icon restored from the save asks for this before BuildingMaxLevel is set.
int LevelsFor(Entity farm, const IncreaseBuildingLevelToStepReward& gift) {
    const int highest = farm.Get<BuildingDefinition>().model->maxUpgradedLevel;
    return std::min(gift.rewardedLevels, highest - farm.Get<BuildingConfig>().upgradeCount);
}

std::string GetOfferAdsId(const GameEventModel& event) {
    const auto adsId = KindOf(event).adsId;
    return adsId ? adsId(event) : std::string(WithoutEnd(ClassNameOf(event), "Model"));
}

}  // namespace gameevents

template<>
Type Describe<gameevents::GameEventsController>() {
    using namespace gameevents;
    return Class<GameEventsController>("GameEvents.GameEventsController")
        .Needs<GameWorld, economy::LevelsService, EventRewards, IRandom>();
}
