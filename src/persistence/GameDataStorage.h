#pragma once

#include "engine/core/Lifetime.h"

namespace world {
class EcsWorlds;
}

namespace persistence {

// What the farm, its events and the mini-game tell each other, for as long as the program runs.
struct GameDataStorage {
    GameDataStorage(Lifetime& life, world::EcsWorlds& worlds);  // of which it hears that ads were bought off

    bool isOutMiniGameWelcomeWindow = false;  // has been opened, so that the one of an event waits
    bool hasVisitedMiniGame = false;
    bool isNoAds = false;
    bool isFirstMiniGameVisit = true;
    double totalSecondsSpentInMiniGame = 0;

    // These two are saved.
    double totalSecondsSpentInMainGame = 0;
    bool miniGameRequirePresentation = false;  // a new player begins there, with lower prices
};

}  // namespace persistence
