#pragma once

#include "engine/core/Promise.h"
#include "shell/ViewContainer.h"

class Clock;

namespace foundation {
class ObjectPool;
}

namespace towns {

class MapLevelView;
class MapView;
class MapViewMediator;

// Takes the player over the map from their city to the next. Cities are counted from 0 here.
class MapTravel {
public:
    MapTravel(Lifetime& scopeLife, shell::ViewContainer<MapView> map, MapViewMediator& progress, Clock& clock,
              foundation::ObjectPool& effects)
        : life(scopeLife), _map(map), _progress(progress), _clock(clock), _effects(effects) {}

    // Clouds leave, the railway grows, the player's pin moves on, the new city wakes up.
    Promise<> MoveTo(int nextLevelIndex);

    Lifetime& life;

private:
    Promise<> HideClouds(int nextLevelIndex);
    Promise<> MoveFrom(int levelIndex);
    Promise<> MoveMarkerTo(int levelIndex);
    Promise<> PlayOpeningEffect(MapLevelView& level);

    shell::ViewContainer<MapView> _map;
    MapViewMediator& _progress;
    Clock& _clock;
    foundation::ObjectPool& _effects;
};

}  // namespace towns
