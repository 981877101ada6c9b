#pragma once

#include <span>

namespace definitions {
struct ThematicEventModel;
struct ThematicEventsLeaderboardTierModel;
struct ThematicEventsRankModel;
}  // namespace definitions
namespace shell {
class DefinitionsHolder;
}
namespace world {
class GameWorld;
enum class ThematicEventStateType;
struct CurrentThematicEvent;
struct ThematicEventsRank;
}  // namespace world

namespace events {

// The current event, with all that the data says about it, and the player's rank in it.
class CurrentEvent {
public:
    CurrentEvent(const world::GameWorld& game, const shell::DefinitionsHolder& definitions)
        : _game(game), _definitions(definitions) {}

    const world::CurrentThematicEvent* Get() const;  // null without one
    bool Is(world::ThematicEventStateType state) const;

    int OpensInTown() const;  // 0 when the player may enter it

    const definitions::ThematicEventModel* Model() const;  // null if the data doesn't know it
    std::span<const definitions::ThematicEventsRankModel> Ranks() const;
    std::span<const definitions::ThematicEventsLeaderboardTierModel> Tiers() const;  // the worst first

    world::ThematicEventsRank Rank() const;
    int RankShown() const;  // as players see it: only ranks that bring something count
    const definitions::ThematicEventsRankModel* FindRank(int rankId) const;  // or null
    const definitions::ThematicEventsRankModel* NextRank() const;  // the player's next goal, or null
    bool HasHighestRank() const;

private:
    const world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
};

}  // namespace events
