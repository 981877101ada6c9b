#pragma once

#include "definitions/GameEvents.h"
#include "engine/entity/Entity.h"

class Group;
class IRandom;

namespace economy {
class LevelsService;
}
namespace world {
class GameWorld;
}

namespace gameevents {

// The contents of the gifts that are offered for a short time. Each time a gift is taken, the next of its
// rewards gets its turn; towns of the same kind share that count.
class EventRewards {
public:
    EventRewards(world::GameWorld& game, const economy::LevelsService& levels, IRandom& random);

    // The reward whose turn it is. Cards are drawn anew at each call; effects on buildings give null.
    definitions::Reward GenerateReward(Entity channel);

    definitions::Reward GetCurrentReward(Entity channel) const;
    int GetAccumulatedBonusCount(Entity channel) const;  // the index of that reward in the event's list
    void RecordGameEvent(const std::string& channelId, const definitions::GameEventModel& event);

    bool HasManagers() const;  // who could get cards
    bool SomebodyWaitsForPies() const;

private:
    std::string HandleOf(const std::string& channelId, const definitions::GameEventModel& event) const;
    definitions::Reward CardsFor(const definitions::ManagerCardEventModel& event, int cards);
    std::vector<std::string> ChooseManagers(definitions::ManagerCardType type);
    bool WaitsForCards(Entity building) const;
    bool WaitsForPies(Entity building) const;

    world::GameWorld& _game;
    const economy::LevelsService& _levels;
    IRandom& _random;
    Group& _withOthers;
    Group& _withFirst;  // the manager who lets a building run by itself
};

}  // namespace gameevents
