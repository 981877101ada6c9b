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
// this object. From then on LevelsService knows the next town; what still runs in the old one asks its world.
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

    void StartNewLevel(int levelId);    // from its beginning. A city takes the place of the one before it
    void SwitchToLevel(int levelId);    // that was begun before
    void SwitchToCampaign(bool force);  // which loads the city anew if the player is there already
    void SwitchToBonusLevel();          // if one was begun

    // Ends the town that the player is in, for good, in one save with what he is given for it. From then on
    // nothing of it is saved; SwitchToCampaign leaves it.
    void EndLevel(Callback<void()> give);
    void CompleteBonusLevel(Callback<void()> give);  // the same where that is a bonus level

    void StartNewLevelMiniGame(int levelId);
    void ResetGameAfterProfileSelected();  // the profile is another one by now, so nothing is saved

    Signal<int, std::string> beforeGoNextLevel;  // the id and the name of the city that is left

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
