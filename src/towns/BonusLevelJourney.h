#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"

class Clock;

namespace states {
class GameStateMachine;
}

namespace tutorial {
class ITutorial;
}

namespace world {
class GameWorld;
}

namespace towns {

class BonusLevelsController;
class ChangeLevelController;

// Takes the player to a bonus level, to begin it or to go on with it.
class BonusLevelJourney {
public:
    BonusLevelJourney(Lifetime& scopeLife, const BonusLevelsController& levels, ChangeLevelController& ways,
                      Later<states::GameStateMachine> screens, world::GameWorld& game,
                      tutorial::ITutorial& tutorial, Clock& clock)
        : life(scopeLife),
          _levels(levels),
          _ways(ways),
          _screens(screens),
          _game(game),
          _tutorial(tutorial),
          _clock(clock) {}

    Promise<> Start(int levelId);
    Promise<> Continue();  // the one already begun

    Signal<int> started;  // the id of the level, before the player leaves for it

    Lifetime& life;

private:
    const BonusLevelsController& _levels;
    ChangeLevelController& _ways;
    Later<states::GameStateMachine> _screens;
    world::GameWorld& _game;
    tutorial::ITutorial& _tutorial;
    Clock& _clock;
};

}  // namespace towns
