#pragma once

#include "engine/core/Promise.h"

namespace persistence {

// Tells the player that the game server can't be reached.
class IReconnectWindow {
public:
    virtual ~IReconnectWindow() = default;

    // Done when the player wants to try again, but the window stays at least this long.
    virtual Promise<> WaitForPlayer(double leastSeconds) = 0;
};

}  // namespace persistence
