#pragma once

#include "engine/core/Lifetime.h"

namespace shell {
class Console;
}

namespace app {

class Engine;
class Game;

// Fills the console with what developers can do to the game that runs.
class GameCheats {
public:
    GameCheats(shell::Console& console, Engine& engine, Game& game);

private:
    void AddStore(shell::Console& console);
    void AddVideos(shell::Console& console);
    void GoToNextLevel();
    void DeleteSave();

    Engine& _engine;
    Game& _game;
    Lifetime _life;
};

}  // namespace app
