#pragma once

#include "engine/core/BigInt.h"
#include "engine/core/DateTime.h"

#include <optional>
#include <span>

class IRandom;

namespace definitions {
struct LevelModel;
struct Quest;
struct ThematicEventsLeaderboardTierModel;
}  // namespace definitions
namespace shell {
class DefinitionsHolder;
}
namespace world {
class GameWorld;
}

namespace events {

class CurrentEvent;

struct ThematicEventsPlayerLeaderboardData {
    int tierId = 0;
    float percent = 0;      // the share of players who are as good or better
    int nextTierScore = 0;  // points missing to the top of the tier; negative above it
};

// The player's place in an event. No server compares the players: what others would have by now is estimated
// from the time since the start and from what the quests pay. Chests are drawn for that, so the place varies
// if their contents do.
class ThematicEventsLeaderboardController {
public:
    ThematicEventsLeaderboardController(world::GameWorld& game, const CurrentEvent& event,
                                        const shell::DefinitionsHolder& definitions, IRandom& random)
        : _game(game), _event(event), _definitions(definitions), _random(random) {}

    // None without an event, or when it has no tiers.
    std::optional<ThematicEventsPlayerLeaderboardData> GetCurrentLeaderboardPlayerData(DateTime now) const;

    const definitions::LevelModel* TownOf(int levelId) const;  // null if it isn't an event's town

    // The points in the chests of these quests. Points that a quest pays without a chest don't count.
    BigInt SumEventScoreByQuests(std::span<const definitions::Quest> quests) const;

private:
    using Tiers = std::span<const definitions::ThematicEventsLeaderboardTierModel>;

    struct Bounds {
        BigInt low;
        BigInt high;
    };

    Bounds BoundsOf(Tiers tiers, std::size_t tier, const definitions::LevelModel& town, float minutes) const;

    world::GameWorld& _game;
    const CurrentEvent& _event;
    const shell::DefinitionsHolder& _definitions;
    IRandom& _random;
};

}  // namespace events
