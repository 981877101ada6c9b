#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "engine/stage/Ref.h"

class Clock;

namespace notices {
class RewardNoticeController;
}

namespace shell {
class LoaderController;
}

namespace states {
class GameStateMachine;
}

namespace tutorial {
class LockScreenView;
}

namespace world {
class GameWorld;
}

namespace towns {

class CampaignService;
class ChangeLevelController;
class CityRewards;
class MapViewMediator;

// Takes the player from a finished city to the next: its rewards, the way over the map, the change of level.
// It belongs to the level and to none of the screens on the way, because chests and notices come in between.
class NextCityJourney {
public:
    NextCityJourney(Lifetime& scopeLife, world::GameWorld& game, const CampaignService& campaign,
                    CityRewards& rewards, Later<states::GameStateMachine> screens,
                    notices::RewardNoticeController& notices, tutorial::LockScreenView& lockScreen,
                    MapViewMediator& map, shell::LoaderController& loader, ChangeLevelController& ways,
                    Clock& clock);

    // From the moment the player sets out. It ends with the level, or on the farm when something went wrong.
    bool IsUnderWay() const { return _isUnderWay; }

    // Gives what the city still owes and goes on to the map.
    Promise<> SetOut();

    // The rest of the way, once the map is there.
    Promise<> Travel();

    Lifetime& life;

private:
    Promise<> ArriveInNextCity();
    void TurnBack();

    world::GameWorld& _game;
    const CampaignService& _campaign;
    CityRewards& _rewards;
    Later<states::GameStateMachine> _screens;
    notices::RewardNoticeController& _notices;
    Ref<tutorial::LockScreenView> _lockScreen;
    MapViewMediator& _map;
    shell::LoaderController& _loader;
    ChangeLevelController& _ways;
    Clock& _clock;
    bool _isUnderWay = false;
    bool _isTravelling = false;
};

}  // namespace towns
