#pragma once

#include "definitions/Buildings.h"
#include "definitions/GameEvents.h"

#include <cstdint>
#include <map>
#include <string>

// A channel is an entity with an EventChannelId. Its other components tell its phase: it waits, offers an
// event, or runs one.
namespace world {

struct EventChannelId {
    std::string value;
};
struct EventChannelDefinition {
    const definitions::GameEventChannelModel* model;
};
struct ActiveEvent {
    int value;
};
struct ActiveEventTimeout {};  // the channel's Timer is that of the offer
struct EventChannelOfferId {   // the event that the offer on the screen is for
    int value;
};
struct GameEventDefinition {
    const definitions::GameEventModel* model;
};
struct GeneratedReward {
    definitions::Reward value;
};
struct GameEventActivated {};
struct AppliedEvent {};
struct GameEventHasBeenApplied {};  // decides how long the wait for the next one is
struct GameEventCompleted {};
struct CompletedGameEventsDict {  // how often each was taken, by "level type-channel-event"
    std::map<std::string, std::int16_t> value;
};
struct BuildingParamsUpdateReq {};  // recompute the building before its next stage of work

// What a running event does to buildings.
struct BuildingDurationConstEvent {
    definitions::BuildingTypeEnum buildingTypeAffected;
    float duration;
};
struct BuildingDurationMultiplierEvent {
    definitions::BuildingTypeEnum buildingTypeAffected;
    float multiplier;
};
struct BuildingProductionIncreaseEvent {
    definitions::BuildingTypeEnum buildingTypeAffected;
    float multiplier;
};
struct ConcreteBuildingProductionIncreaseEvent {
    int buildingNumber;
    float multiplier;
};

}  // namespace world
