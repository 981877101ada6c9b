#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Promise.h"

namespace economy {
class IFinanceProcessor;
}

namespace quests {
class ILevelQuests;
}

namespace states {
class GameStateMachine;
}

namespace world {
class EcsRunner;
class GameWorld;
}  // namespace world

namespace towns {

class CampaignService;
class ChangeLevelController;
class CityFarewell;
class CityRewards;

// Takes the player from a finished city to the next: its rewards, the way over the map, the change of level.
// It belongs to the level and to none of the screens on the way, because chests and notices come in between.
class NextCityJourney {
public:
    NextCityJourney(Lifetime& scopeLife, world::GameWorld& game, const CampaignService& campaign,
                    CityRewards& rewards, quests::ILevelQuests& quests, world::EcsRunner& farms,
                    economy::IFinanceProcessor& finance, CityFarewell& farewell, ChangeLevelController& ways,
                    Later<states::GameStateMachine> screens)
        : life(scopeLife),
          _game(game),
          _campaign(campaign),
          _rewards(rewards),
          _quests(quests),
          _farms(farms),
          _finance(finance),
          _farewell(farewell),
          _ways(ways),
          _screens(screens) {}

    // True from when the player sets out until the level ends or a failure takes them back to the farm.
    bool IsUnderWay() const { return _isUnderWay; }

    // Gives what the city still owes, including unclaimed rewards of quests, and goes on to the map.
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
    quests::ILevelQuests& _quests;
    world::EcsRunner& _farms;
    economy::IFinanceProcessor& _finance;
    CityFarewell& _farewell;
    ChangeLevelController& _ways;
    Later<states::GameStateMachine> _screens;
    bool _isUnderWay = false;
    bool _isTravelling = false;
};

}  // namespace towns
