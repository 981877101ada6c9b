#include "gameevents/Classes.h"

#include "engine/core/Type.h"

namespace gameevents {

class AdIndicatorView;
class BuildingDurationConstCleanupSystem;
class BuildingDurationConstEventGameState;
class BuildingDurationMultiplierCleanupSystem;
class BuildingDurationMultiplierEventGameState;
class BuildingProductionEventCleanUpSystem;
class BuildingProductionIncreaseEventGameState;
class ChannelDefinitions;
class ChestRewardMonetizationEventView;
class ConcreteBuildingIncreaseProductionCleanupSystem;
class EventChannelChestViewFilterSystem;
class EventChannelsDeactivateActiveOfferSystem;
class EventChannelsDeactivateTimeoutSystem;
class EventChannelsEndSystem;
class EventChannelsInitializeSystem;
class EventChannelsIntervalSystem;
class EventChannelsOfferUpdateSystem;
class EventChannelsPauseSystem;
class EventChannelsRewardSystem;
class EventChannelsUpdateSystem;
class EventRewards;
class EventTools;
class FarmBuildingProductionIncreaseEventGameState;
class GameEventDefinitionCleanupSystem;
class GameEventDefinitionUpdateSystem;
class GameEventsController;
class IncreaseBuildingLevelToStepEventGameState;
class ManagerCardEventGameState;
class ManagerRewardMonetizationEventView;
class MonetizationEventView;
class RewardEventGameState;
class RewardMonetizationEventView;
class UpBuildingLevelMonetizationEventView;
struct GameEventNews;

}  // namespace gameevents

TypeList gameevents::Classes() {
    return TypeList()
        .Add<ChannelDefinitions, GameEventNews, GameEventsController, EventRewards, EventTools>()
        .Add<EventChannelsInitializeSystem, EventChannelsPauseSystem, EventChannelsUpdateSystem,
             EventChannelsDeactivateActiveOfferSystem, EventChannelsOfferUpdateSystem,
             EventChannelsIntervalSystem, GameEventDefinitionUpdateSystem, EventChannelChestViewFilterSystem,
             EventChannelsRewardSystem, EventChannelsDeactivateTimeoutSystem, EventChannelsEndSystem,
             GameEventDefinitionCleanupSystem>()
        .Add<BuildingDurationConstCleanupSystem, BuildingDurationMultiplierCleanupSystem,
             BuildingProductionEventCleanUpSystem, ConcreteBuildingIncreaseProductionCleanupSystem>()
        .Add<BuildingDurationConstEventGameState, BuildingDurationMultiplierEventGameState,
             BuildingProductionIncreaseEventGameState, FarmBuildingProductionIncreaseEventGameState>()
        .Add<IncreaseBuildingLevelToStepEventGameState, ManagerCardEventGameState, RewardEventGameState>();
}

TypeList gameevents::Components() {
    return TypeList()
        .Add<MonetizationEventView, UpBuildingLevelMonetizationEventView, RewardMonetizationEventView,
             ChestRewardMonetizationEventView, ManagerRewardMonetizationEventView>()
        .Add<AdIndicatorView>();
}
