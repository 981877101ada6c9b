#include "events/CurrentEvent.h"

#include "definitions/ThematicEvents.h"
#include "engine/core/Needs.h"
#include "shell/DefinitionsHolder.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"

namespace events {

using namespace definitions;

const world::CurrentThematicEvent* CurrentEvent::Get() const {
    const auto* event = _game.Try<world::CurrentThematicEvent>();
    return event && event->state != world::ThematicEventStateType::None ? event : nullptr;
}

bool CurrentEvent::Is(world::ThematicEventStateType state) const { return Get() && Get()->state == state; }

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

}  // namespace events

template<>
Type Describe<events::CurrentEvent>() {
    return Class<events::CurrentEvent>("Events.CurrentEvent")
        .Needs<world::GameWorld, shell::DefinitionsHolder>();
}
