#pragma once

#include "engine/core/Lifetime.h"

namespace app {
class Engine;
class Game;
}  // namespace app

namespace shell {
class Console;
}

namespace workbench {

// Adds commands to the console that change the running game.
class GameCheats {
public:
    GameCheats(shell::Console& console, app::Engine& engine, app::Game& game);

private:
    static void AddVariables(shell::Console& console);
    void AddStore(shell::Console& console);
    void BuySubscription();
    void AddVideos(shell::Console& console);
    void AddEntities(shell::Console& console);
    void PressKey(char key);
    void ShowInterstitial();
    void GoToNextLevel();
    void SkipTutorial();
    void SendHelicopter();
    void EndPauseOfEvents();
    void MoveThematicEvent();
    void CompleteQuests(bool all);
    void DisposeAssetProvider();
    void DeleteSave();

    app::Engine& _engine;
    app::Game& _game;
    Lifetime _life;
};

}  // namespace workbench
