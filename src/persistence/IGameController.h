#pragma once

#include "engine/core/Promise.h"
#include "persistence/NetworkResult.h"

#include <string>

namespace persistence {

// The copy of the player's profile that the game server keeps.
class IGameController {
public:
    virtual ~IGameController() = default;

    // Signs in by itself when there is no session or the server refuses it, and then tries once more.
    virtual Promise<NetworkResult> SaveStateAsync(std::string state) = 0;

    // Success with an empty text means that the server has no copy.
    virtual Promise<DataResult<std::string>> LoadStateAsync() = 0;
};

}  // namespace persistence
