#include "towns/BonusLevelJourney.h"

#include "engine/core/Clock.h"
#include "states/GameStateMachine.h"
#include "towns/BonusLevelsController.h"
#include "towns/ChangeLevelController.h"
#include "tutorial/ITutorial.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"

namespace towns {

namespace {

constexpr double beforeSideTown = 1;  // seconds until the player leaves for the side town

}  // namespace

Promise<> BonusLevelJourney::Start(int levelId) {
    co_await _tutorial.StepsFinished();
    _game.Set<world::SwitchingLevel>(true);
    started.Raise(levelId);
    _ways.StartNewLevel(levelId);
}

// If the player is already there, this only closes the two windows that lie over the town.
Promise<> BonusLevelJourney::Continue() {
    if (_levels.IsBonusLevelActive()) {
        _screens->GoBack();
        _screens->GoBack();
        co_return;
    }
    co_await _clock.Real(beforeSideTown);
    _ways.SwitchToBonusLevel();
}

}  // namespace towns

template<>
Type Describe<towns::BonusLevelJourney>() {
    using namespace towns;
    return Class<BonusLevelJourney>("Towns.BonusLevelJourney")
        .Needs<Lifetime, BonusLevelsController, ChangeLevelController, Later<states::GameStateMachine>,
               world::GameWorld, tutorial::ITutorial, Clock>();
}
