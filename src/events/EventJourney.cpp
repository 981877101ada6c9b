#include "events/EventJourney.h"

#include "economy/IPurchaseTracker.h"
#include "engine/core/Log.h"
#include "events/CurrentEvent.h"
#include "events/EventNews.h"
#include "events/EventPrizes.h"
#include "events/EventRemoval.h"
#include "events/RankRewards.h"
#include "events/ThematicEventItemController.h"
#include "persistence/SerializationService.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "towns/ChangeLevelController.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Player.h"

#include <algorithm>

namespace events {

using State = world::ThematicEventStateType;

EventJourney::EventJourney(Lifetime& scopeLife, world::GameWorld& game, const CurrentEvent& event,
                           EventRemoval& removal, const EventPrizes& prizes, EventNews& news,
                           const ThematicEventItemController& eventButton,
                           economy::IPurchaseTracker& purchases, towns::ChangeLevelController& ways,
                           persistence::SerializationService& saves, Later<states::GameStateMachine> screens)
    : life(scopeLife),
      _game(game),
      _event(event),
      _removal(removal),
      _prizes(prizes),
      _news(news),
      _eventButton(eventButton),
      _purchases(purchases),
      _ways(ways),
      _saves(saves),
      _screens(screens) {}

bool EventJourney::IsInTown() const { return _game.Has<world::UseEventPieCurrency>(); }

// A game that was killed between the first rank and the new town begins anew.
bool EventJourney::HasBegun() const {
    const auto* rank = _game.Try<world::ThematicEventsRank>();
    const std::vector<std::string> towns = _saves.ActiveLocationIds();
    return _event.Is(State::Started) && rank && rank->currentRank > 0 &&
           std::ranges::count(towns, std::to_string(_event.Get()->levelId)) > 0;
}

void EventJourney::StartEvent() {
    const world::CurrentThematicEvent* event = _event.Get();
    if (!event) {
        LogError("[ThematicEventController] Error! There aren't any active thematic event!");
        return;
    }
    if (IsInTown()) {
        _screens->Enter<states::CoreGameState>();
        return;
    }
    _eventButton.SetThematicEventBackgroundLoader();
    if (HasBegun()) {
        _ways.SwitchToLevel(event->levelId);
    } else {
        const int left = _game.Get<world::LevelId>().value;
        _game.Replace<world::ThematicEventsRank>(0, 1, false);
        _ways.StartNewLevel(event->levelId);
        _news.started.Raise(event->modelId, left);
    }
}

// The end of the event and all its rewards are one save. What the player sees of them comes after it.
Promise<> EventJourney::ClaimReward() {
    if (!_event.Is(State::Finished)) {
        co_return;
    }
    definitions::RewardList rewards;
    if (_event.Get()->isVisited) {
        std::ranges::transform(_prizes.GetAllCurrentEventRewards(), std::back_inserter(rewards),
                               &EventPrizes::Prize::reward);
    }
    _game.Set<world::SwitchingLevel>(IsInTown());
    _screens->Enter<states::CoreGameState>();
    std::vector<Promise<economy::Deal>> given;
    SaveTogether([this, &rewards, &given] {
        _removal.CompleteThematicEvent();
        for (const definitions::Reward& reward : InOneChest(std::move(rewards))) {
            given.push_back(_purchases.Grant({.reward = reward}));
        }
    });
    for (const Promise<economy::Deal>& seen : given) {
        co_await seen;
    }
    _ways.SwitchToCampaign(false);
}

void EventJourney::SaveTogether(Callback<void()> change) {
    if (IsInTown()) {
        _ways.EndLevel(std::move(change));
    } else {
        const persistence::SerializationService::Step step(_saves);
        change();
    }
}

}  // namespace events

template<>
Type Describe<events::EventJourney>() {
    using namespace events;
    return Class<EventJourney>("Events.EventJourney")
        .Needs<Lifetime, world::GameWorld, CurrentEvent, EventRemoval, EventPrizes, EventNews,
               ThematicEventItemController, economy::IPurchaseTracker, towns::ChangeLevelController,
               persistence::SerializationService, Later<states::GameStateMachine>>();
}
