#include "events/EventReturn.h"

#include "chests/OneGift.h"
#include "economy/IPurchaseTracker.h"
#include "events/CurrentEvent.h"
#include "events/EventPrizes.h"
#include "events/EventRemoval.h"
#include "persistence/SerializationService.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "towns/ChangeLevelController.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Player.h"

#include <algorithm>
#include <optional>

namespace events {

bool EventReturn::IsInTown() const { return _game.Has<world::UseEventPieCurrency>(); }

// The end of the event and all its prizes are one save, made before the player sees any of them.
Promise<> EventReturn::ClaimReward() {
    if (!_event.Is(world::ThematicEventStateType::Finished)) {
        co_return;
    }
    definitions::RewardList rewards;
    if (_event.Get()->isVisited) {
        std::ranges::transform(_prizes.GetAllCurrentEventRewards(), std::back_inserter(rewards),
                               &EventPrizes::Prize::reward);
    }
    _game.Set<world::SwitchingLevel>(IsInTown());
    _screens->Enter<states::CoreGameState>();
    std::optional<Promise<economy::Deal>> seen;
    SaveTogether([this, &rewards, &seen] {
        _removal.CompleteThematicEvent();
        if (definitions::Reward gift = chests::OneGift(std::move(rewards))) {
            seen = _purchases.Grant({.reward = std::move(gift)});
        }
    });
    if (seen) {
        co_await *seen;
    }
    _ways.SwitchToCampaign(false);
}

void EventReturn::SaveTogether(Callback<void()> change) {
    if (IsInTown()) {
        _ways.EndLevel(std::move(change));
    } else {
        const persistence::SerializationService::Step step(_saves);
        change();
    }
}

}  // namespace events

template<>
Type Describe<events::EventReturn>() {
    using namespace events;
    return Class<EventReturn>("Events.EventReturn")
        .Needs<Lifetime, world::GameWorld, CurrentEvent, EventRemoval, EventPrizes, economy::IPurchaseTracker,
               towns::ChangeLevelController, persistence::SerializationService,
               Later<states::GameStateMachine>>();
}
