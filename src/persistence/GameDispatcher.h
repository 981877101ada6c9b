#pragma once

#include "engine/core/Promise.h"
#include "persistence/NetworkResult.h"

#include <string>

class Background;
class Web;

namespace persistence {

// Brings the profile to the game server and back, packed. The packing doesn't hold up the screen.
class GameDispatcher {
public:
    GameDispatcher(Lifetime& scopeLife, Web& web, Background& background)
        : life(scopeLife), _web(web), _background(background) {}

    Promise<NetworkResult> SaveStateAsync(std::string state, std::string gameServerUri,
                                          std::string sessionId);
    Promise<DataResult<std::string>> LoadStateAsync(std::string gameServerUri, std::string sessionId);

    Lifetime& life;

private:
    Web& _web;
    Background& _background;
};

}  // namespace persistence
