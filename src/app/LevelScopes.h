#pragma once

#include "engine/core/Scope.h"

#include <memory>
#include <string_view>

class Stage;
struct Scene;

namespace world {
class EcsWorlds;
}

namespace app {

// The two scopes of the level that is loaded: that of its valley, and inside of it that of the game that is
// played there. Each has a scene of its own.
class LevelScopes final : public ITick, public ILateTick, public IDispose {
public:
    LevelScopes(Scope& application, Stage& stage, const world::EcsWorlds& worlds);

    void OpenValley(std::string_view scene);
    void OpenGame(std::string_view scene);
    void Close();  // never from inside a call of one of their objects

    Scope* Game() const { return _game.get(); }  // null without a level

    void OnTick(float seconds) override;
    void OnLateTick(float seconds) override;
    void OnDispose() override { Close(); }

private:
    Scope& _application;
    Stage& _stage;
    const world::EcsWorlds& _worlds;
    std::unique_ptr<Scope> _valley;
    std::unique_ptr<Scope> _game;
};

}  // namespace app
