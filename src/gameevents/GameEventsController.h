#pragma once

#include "definitions/GameEvents.h"
#include "engine/core/Callback.h"
#include "engine/entity/Entity.h"

#include <optional>

class Group;
class IRandom;

namespace definitions {
struct IncreaseBuildingLevelToStepReward;
}
namespace economy {
class LevelsService;
}
namespace world {
class GameWorld;
}

namespace gameevents {

class EventRewards;

// The rules of boosts and gifts for a short time: which may be offered now, how likely each of them is, and
// for which farm.
class GameEventsController {
public:
    using Events = std::vector<const definitions::GameEventModel*>;

    GameEventsController(world::GameWorld& game, const economy::LevelsService& levels, EventRewards& rewards,
                         IRandom& random);

    bool CanApplyEvent(const definitions::CoefficientHighPriorityModel& tuning,
                       const definitions::GameEventModel& event) const;

    // Whether the boost or the levels on the icon of a channel still bring anything, after the player has
    // bought other things. Other gifts always do.
    bool StillHelps(Entity channel) const;

    // The weights of these events, some of them raised by what the player needs most.
    std::vector<float> GetChances(const definitions::CoefficientHighPriorityModel& tuning,
                                  const Events& events) const;

    // Whether the chain would earn at least `gain` times as much if buildings of this type made more.
    static constexpr double noticeable = 1.25;
    bool Helps(const definitions::CoefficientHighPriorityModel& tuning, definitions::BuildingTypeEnum type,
               const Callback<double(Entity building)>& factor, double gain = noticeable) const;

    // The number of the farm that the event would be for now, if there is one.
    std::optional<int> FindFarmToBoost(
        const definitions::CoefficientHighPriorityModel& tuning,
        const definitions::FarmBuildingProductionIncreaseEventModel& event) const;
    std::optional<int> FindFarmToRaise(const definitions::IncreaseBuildingLevelToStepEventModel& event) const;

    // The text on the icon of an offer or of a running boost.
    std::string GetExtraText(Entity offer) const;

private:
    void RaiseWhereGoodsWait(const definitions::CoefficientHighPriorityModel& tuning, const Events& events,
                             std::vector<float>& chances) const;
    bool GoodsWaitForTrain(const definitions::CoefficientHighPriorityModel& tuning) const;
    bool GoodsWaitForBarn(const definitions::CoefficientHighPriorityModel& tuning) const;

    world::GameWorld& _game;
    const economy::LevelsService& _levels;
    EventRewards& _rewards;
    IRandom& _random;
    Group& _openFarms;
    Group& _farms;
    Group& _boosts;
    Group& _sources;  // farms with goods for the cart
    Group& _barns;
    Group& _trains;
};

// How many of the levels in a gift its farm can still take.
int LevelsFor(Entity farm, const definitions::IncreaseBuildingLevelToStepReward& gift);

// The name of an event in statistics and advertising.
std::string GetOfferAdsId(const definitions::GameEventModel& event);

}  // namespace gameevents
