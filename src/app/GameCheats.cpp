#include "app/GameCheats.h"

#include "app/Engine.h"
#include "app/Game.h"
#include "app/LevelScopes.h"
#include "definitions/Levels.h"
#include "persistence/ProfileController.h"
#include "progression/CampaignService.h"
#include "progression/ChangeLevelController.h"
#include "shell/Console.h"

namespace app {

GameCheats::GameCheats(shell::Console& console, Engine& engine, Game& game) : _engine(engine), _game(game) {
    console.RegisterAction("Delete save", [this] { DeleteSave(); });
    console.RegisterAction("Go to next level", [this] { GoToNextLevel(); });
}

void GameCheats::GoToNextLevel() {
    Scope* level = _game.Services().Get<LevelScopes>().Game();
    const definitions::LevelModel* next =
        level ? _game.Services().Get<progression::CampaignService>().GetNextLevel() : nullptr;
    if (next) {
        level->Get<progression::ChangeLevelController>().StartNewLevel(next->id);
    }
}

// The program ends when the server has forgotten the player, too.
void GameCheats::DeleteSave() {
    _game.Services().Get<persistence::ProfileController>().DeleteAsync().Then(_life, [this] {
        _engine.preferences.Clear();
        _engine.loop.Quit();
    });
}

}  // namespace app
