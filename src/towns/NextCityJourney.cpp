#include "towns/NextCityJourney.h"

#include "definitions/Levels.h"
#include "economy/IFinanceProcessor.h"
#include "engine/core/Log.h"
#include "quests/ILevelQuests.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "towns/CampaignService.h"
#include "towns/ChangeLevelController.h"
#include "towns/CityFarewell.h"
#include "towns/CityRewards.h"
#include "towns/GotoNextLevelCampaignGameState.h"
#include "world/EcsRunner.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Queries.h"

#include <stdexcept>

namespace towns {

// From now on the game doesn't pause, because everything shown here has to come to its end.
Promise<> NextCityJourney::SetOut() {
    if (_isUnderWay) {
        co_return;
    }
    _isUnderWay = true;
    _game.Set<world::SwitchingLevel>(true);
    if (co_await _rewards.Give()) {
        co_await _quests.CollectAllCompleted();
        _screens->Enter<GotoNextLevelCampaignGameState>();
    } else {
        TurnBack();
    }
}

Promise<> NextCityJourney::Travel() {
    if (_isTravelling) {
        co_return;
    }
    _isUnderWay = _isTravelling = true;
    _game.Set<world::SwitchingLevel>(true);
    try {
        co_await ArriveInNextCity();
    } catch (const std::exception&) {
        LogException(std::current_exception(), "NextCityJourney");
        _farms.SetAvailable(true);  // the old town goes on after all
        _finance.AfterLevelLoaded();
        TurnBack();
    }
}

Promise<> NextCityJourney::ArriveInNextCity() {
    const definitions::LevelModel* city = _campaign.GetNextLevel();
    if (!city) {
        throw std::logic_error("There is no city after the last.");
    }
    // The farms stand still on the way, because the player couldn't see what they finish. The chest of a late
    // payment couldn't be opened there, either: the next town delivers it.
    _farms.SetAvailable(false);
    _finance.BeforeLevelUnloaded();
    co_await _farewell.Show();
    _farms.SetAvailable(true);  // systems that are off aren't torn down with the level
    _ways.StartNewLevel(city->id);
}

void NextCityJourney::TurnBack() {
    _isUnderWay = _isTravelling = false;
    _game.Set<world::SwitchingLevel>(false);
    _farewell.Break();
    _screens->Enter<states::CoreGameState>();
}

}  // namespace towns

template<>
Type Describe<towns::NextCityJourney>() {
    return Class<towns::NextCityJourney>("Towns.NextCityJourney")
        .Needs<Lifetime, world::GameWorld, towns::CampaignService, towns::CityRewards, quests::ILevelQuests,
               world::EcsRunner, economy::IFinanceProcessor, towns::CityFarewell,
               towns::ChangeLevelController, Later<states::GameStateMachine>>();
}
