#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"

#include <memory>
#include <string_view>

namespace shell {
class GameModulesService;
}

namespace world {
class EcsWorlds;
}

namespace app {

class Engine;

// The two scopes of the loaded level: one for its valley, and within it one for the game that is played
// there. Each has a scene of its own. The shelter has one scope, and there is no level while it is open.
class LevelScopes final : public ITick, public ILateTick, public IDispose {
public:
    LevelScopes(Scope& application, Engine& engine, const world::EcsWorlds& worlds,
                shell::GameModulesService& modules);
    ~LevelScopes() override;

    void OpenValley(std::string_view scene);
    void OpenGame(std::string_view scene);
    void OpenShelter();  // has no level
    Promise<> Close();   // at the end of the frame

    Scope* Game() const { return _game.get(); }        // null without a level
    Scope* Shelter() const { return _shelter.get(); }  // null when the player isn't there

    void OnTick(float seconds) override;
    void OnLateTick(float seconds) override;
    void OnDispose() override { CloseNow(); }

private:
    void CloseNow();

    Scope& _application;
    Engine& _engine;
    const world::EcsWorlds& _worlds;
    shell::GameModulesService& _modules;
    std::unique_ptr<Scope> _valley;
    std::unique_ptr<Scope> _game;
    std::unique_ptr<Scope> _shelter;
};

}  // namespace app
