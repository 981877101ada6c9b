#pragma once

#include "engine/core/Lifetime.h"

namespace world {
class EcsWorlds;
}

namespace persistence {

// The facts that the farm, its events and the mini-game share while the program runs.
struct GameDataStorage {
    GameDataStorage(Lifetime& life, world::EcsWorlds& worlds);  // the worlds announce the no-ads purchase

    bool isOutMiniGameWelcomeWindow = false;  // was opened, so an event's window waits
    bool hasVisitedMiniGame = false;
    bool isNoAds = false;
    bool isFirstMiniGameVisit = true;
    double totalSecondsSpentInMiniGame = 0;

    // These two are saved.
    double totalSecondsSpentInMainGame = 0;
    bool miniGameRequirePresentation = false;  // a new player begins in the mini-game, with lower prices
};

}  // namespace persistence
