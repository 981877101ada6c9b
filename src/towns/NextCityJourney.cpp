#include "towns/NextCityJourney.h"

#include "definitions/Levels.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "notices/RewardNoticeController.h"
#include "shell/LoaderController.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "towns/CampaignService.h"
#include "towns/ChangeLevelController.h"
#include "towns/CityRewards.h"
#include "towns/GotoNextLevelCampaignGameState.h"
#include "towns/MapViewMediator.h"
#include "tutorial/LockScreenView.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Queries.h"

#include <stdexcept>

namespace towns {

namespace {

constexpr double beforeNotices = .5;  // seconds
constexpr double beforeJourney = 1;

}  // namespace

NextCityJourney::NextCityJourney(Lifetime& scopeLife, world::GameWorld& game, const CampaignService& campaign,
                                 CityRewards& rewards, Later<states::GameStateMachine> screens,
                                 notices::RewardNoticeController& notices,
                                 tutorial::LockScreenView& lockScreen, MapViewMediator& map,
                                 shell::LoaderController& loader, ChangeLevelController& ways, Clock& clock)
    : life(scopeLife),
      _game(game),
      _campaign(campaign),
      _rewards(rewards),
      _screens(screens),
      _notices(notices),
      _lockScreen(lockScreen),
      _map(map),
      _loader(loader),
      _ways(ways),
      _clock(clock) {}

// From now on the game doesn't pause: what is shown here has to come to its end.
Promise<> NextCityJourney::SetOut() {
    if (_isUnderWay) {
        co_return;
    }
    _isUnderWay = true;
    _game.Set<world::SwitchingLevel>(true);
    if (co_await _rewards.Give()) {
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
        TurnBack();
    }
}

Promise<> NextCityJourney::ArriveInNextCity() {
    const definitions::LevelModel* city = _campaign.GetNextLevel();
    if (!city) {
        throw std::logic_error("There is no city after the last.");
    }
    _lockScreen->Lock();
    co_await _clock.Real(beforeNotices);
    co_await Any(_notices.DequeAll());
    _lockScreen->Lock();
    co_await _clock.Real(beforeJourney);
    co_await Any(_map.MoveToNextLevelAnimation(_campaign.CampaignLevelIndex() + 1));
    _loader.SetProgressValue(0);
    co_await Any(_loader.ShowLoader());
    _lockScreen->Unlock();
    _ways.StartNewLevel(city->id);
}

void NextCityJourney::TurnBack() {
    _isUnderWay = _isTravelling = false;
    _game.Set<world::SwitchingLevel>(false);
    _lockScreen->Unlock();
    _loader.Hide();
    _screens->Enter<states::CoreGameState>();
}

}  // namespace towns

template<>
Type Describe<towns::NextCityJourney>() {
    return Class<towns::NextCityJourney>("Towns.NextCityJourney")
        .Needs<Lifetime, world::GameWorld, towns::CampaignService, towns::CityRewards,
               Later<states::GameStateMachine>, notices::RewardNoticeController, tutorial::LockScreenView,
               towns::MapViewMediator, shell::LoaderController, towns::ChangeLevelController, Clock>();
}
