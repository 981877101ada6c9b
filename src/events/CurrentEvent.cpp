#include "events/CurrentEvent.h"

#include "definitions/ThematicEvents.h"
#include "engine/core/FindIn.h"
#include "engine/core/Needs.h"
#include "events/RankRewards.h"
#include "shell/DefinitionsHolder.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <algorithm>

namespace events {

using namespace definitions;

const world::CurrentThematicEvent* CurrentEvent::Get() const {
    const auto* event = _game.Try<world::CurrentThematicEvent>();
    return event && event->state != world::ThematicEventStateType::None ? event : nullptr;
}

bool CurrentEvent::Is(world::ThematicEventStateType state) const { return Get() && Get()->state == state; }

int CurrentEvent::OpensInTown() const {
    const int required = world::ValueOf<world::RequiredLevelThematicEvent>(_game);
    return world::ValueOf<world::LevelId>(_game) < required ? required : 0;
}

const ThematicEventModel* CurrentEvent::Model() const {
    return Get() ? _definitions.Find(&ThematicEventModel::id, Get()->modelId) : nullptr;
}

std::span<const ThematicEventsRankModel> CurrentEvent::Ranks() const {
    const auto* set =
        Get() ? _definitions.Find(&ThematicEventsRanksSetModel::eventId, Get()->modelId) : nullptr;
    return set ? std::span(set->ranks) : std::span<const ThematicEventsRankModel>();
}

std::span<const ThematicEventsLeaderboardTierModel> CurrentEvent::Tiers() const {
    const auto* table =
        Get() ? _definitions.Find(&ThematicEventsLeaderboardModel::id, Get()->modelId) : nullptr;
    return table ? std::span(table->tiers) : std::span<const ThematicEventsLeaderboardTierModel>();
}

world::ThematicEventsRank CurrentEvent::Rank() const {
    const auto* rank = _game.Try<world::ThematicEventsRank>();
    return rank ? *rank : world::ThematicEventsRank();
}

int CurrentEvent::RankShown() const {
    return std::min(Rank().currentRank, static_cast<int>(RanksWithReward(Ranks()).size()));
}

const ThematicEventsRankModel* CurrentEvent::FindRank(int rankId) const {
    const auto ranks = Ranks();
    return FindIn(ranks, rankId, &ThematicEventsRankModel::rankId);
}

// The last rank in the data can't be reached.
const ThematicEventsRankModel* CurrentEvent::NextRank() const {
    const int next = Rank().currentRank + 1;
    return next < std::ssize(Ranks()) ? FindRank(next) : nullptr;
}

bool CurrentEvent::HasHighestRank() const { return Rank().currentRank > 0 && !NextRank(); }

}  // namespace events

template<>
Type Describe<events::CurrentEvent>() {
    return Class<events::CurrentEvent>("Events.CurrentEvent")
        .Needs<world::GameWorld, shell::DefinitionsHolder>();
}
