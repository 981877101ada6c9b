#pragma once

#include "world/Buildings.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Managers.h"

// Opens all buildings of a city. They work by themselves, or stand idle.
inline void OpenCity(world::GameWorld& game, bool works = true) {
    for (const Entity building : game.Select<world::BuildingConfig>()) {
        building.Set<world::Opened>(true);
        building.Set<world::Closed>(false);
        building.Set<world::Automation>(works);
    }
}
