#include "economy/ManagerAutoPriceInitializeSystem.h"

#include "engine/core/Needs.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Managers.h"

namespace economy {

using namespace world;

ManagerAutoPriceInitializeSystem::ManagerAutoPriceInitializeSystem(GameWorld& game)
    : _buildings(game.Select(All<ManagerMultiplierIncome, BuildingDefinition>())) {
    changes.Watch(_buildings);
}

void ManagerAutoPriceInitializeSystem::InitializeAfterSystemsUpdated() {
    _started = true;
    for (const Entity building : _buildings) {
        SetPrice(building);
    }
}

bool ManagerAutoPriceInitializeSystem::Filter(Entity building) const {
    return _started && building.Has<ManagerMultiplierIncome>() && building.Has<BuildingDefinition>();
}

void ManagerAutoPriceInitializeSystem::React(std::span<const Entity> buildings) {
    for (const Entity building : buildings) {
        SetPrice(building);
    }
}

void ManagerAutoPriceInitializeSystem::SetPrice(Entity building) {
    const auto* price = building.Try<ManagerAutomationLevelPrice>();
    if (!price || price->value <= 0) {
        const definitions::BaseBuildingModel& model = *building.Get<BuildingDefinition>().model;
        building.Replace<ManagerAutomationLevelPrice>(model.levelMultiplier * model.startPriceAutoManager *
                                                      building.Get<ManagerMultiplierIncome>().currentValue);
    }
}

}  // namespace economy

template<>
Type Describe<economy::ManagerAutoPriceInitializeSystem>() {
    return Class<economy::ManagerAutoPriceInitializeSystem>("Economy.ManagerAutoPriceInitializeSystem")
        .Needs<world::GameWorld>();
}
