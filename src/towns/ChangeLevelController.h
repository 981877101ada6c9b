#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Needs.h"
#include "engine/core/Signal.h"

#include <string>

namespace definitions {
struct LevelModel;
}

namespace economy {
class LevelsService;
}

namespace persistence {
class SerializationService;
}

namespace states {
class GameStateMachine;
}

namespace world {
class GameWorld;
}

namespace towns {

class CampaignService;
class IBonusLevels;

// Takes the player from one town to another. Only the first request counts: it ends the level, and with it
// this object. From then on LevelsService names the next town, so code that still runs in the old one asks
// its GameWorld.
class ChangeLevelController {
public:
    ChangeLevelController(const economy::LevelsService& levels, CampaignService& campaign,
                          persistence::SerializationService& saves, Later<states::GameStateMachine> screens,
                          IBonusLevels& bonus, const world::GameWorld& game)
        : _levels(levels),
          _campaign(campaign),
          _saves(saves),
          _screens(screens),
          _bonus(bonus),
          _game(game) {}

    void StartNewLevel(int levelId);    // from its beginning; a city replaces the one before it
    void SwitchToLevel(int levelId);    // one that was begun before
    void SwitchToCampaign(bool force);  // `force` reloads the city if the player is already there
    void SwitchToBonusLevel();          // if one was begun

    // Ends the player's current town for good, in one save with the rewards for it. From then on nothing of
    // the town is saved; SwitchToCampaign leaves it.
    void EndLevel(Callback<void()> give);
    void CompleteBonusLevel(Callback<void()> give);  // the same, if that town is a bonus level

    void StartNewLevelMiniGame(int levelId);
    void ResetGameAfterProfileSelected();  // another profile is loaded by now, so nothing is saved

    Signal<int, std::string> beforeGoNextLevel;  // the id and the name of the city being left

private:
    int CurrentId() const;
    int BonusId() const;
    void TakePlaceOfCurrent(const definitions::LevelModel& next);
    void SaveAndLeaveFor(int levelId);
    void Leave();

    const economy::LevelsService& _levels;
    CampaignService& _campaign;
    persistence::SerializationService& _saves;
    Later<states::GameStateMachine> _screens;
    IBonusLevels& _bonus;
    const world::GameWorld& _game;
    bool _isLeaving = false;
};

}  // namespace towns
