#include "events/ThematicEventController.h"

#include "engine/device/Preferences.h"
#include "engine/stage/Button.h"
#include "events/CurrentEvent.h"
#include "events/EnterSimpleRatingEventGameState.h"
#include "events/EventIntroduction.h"
#include "events/RankMainSimpleRatingEventItem.h"
#include "events/RankSimpleRatingEventGameState.h"
#include "events/RewardsLeaderboardWindowState.h"
#include "notices/RewardNoticeController.h"
#include "persistence/GameDataStorage.h"
#include "states/GameStateMachine.h"
#include "tutorial/IHints.h"
#include "ui/BottomMainScreenView.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <utility>

namespace events {

ThematicEventController::ThematicEventController(
    world::GameWorld& game, const CurrentEvent& event, const EventIntroduction& introduction,
    persistence::GameDataStorage& run, shell::ViewContainer<RankMainSimpleRatingEventItem> badge,
    shell::ViewContainer<ui::BottomMainScreenView> bar, Maybe<tutorial::IHints> hints,
    const notices::RewardNoticeController& notices, Preferences& preferences,
    Later<states::GameStateMachine> screens)
    : _game(game),
      _event(event),
      _introduction(introduction),
      _run(run),
      _badge(badge),
      _bar(bar),
      _hints(hints),
      _notices(notices),
      _preferences(preferences),
      _screens(screens) {}

void ThematicEventController::FarmEntered() {
    _badge->rankRewardClicked.Subscribe(_visit.Begin(life), [this] {
        _preferences.Set(tutorial::rankFound, 1);
        OpenRanks();
    });
    ShowTown();
    _pointsAtButton = true;
    _isEventLater = std::exchange(_run.isOutMiniGameWelcomeWindow, false);
}

void ThematicEventController::FarmLeft() { _visit.End(); }

void ThematicEventController::FarmUpdated() {
    if (_notices.IsFarmQuiet() || !_isRankShown) {
        UpdateRank();
    }
}

states::IInterruption::Turn ThematicEventController::Waits() {
    return IsButtonUnknown()                         ? Turn::EventButton
           : HasNewRank()                            ? Turn::EventRank
           : !_isEventLater && _introduction.IsDue() ? Turn::EventNews
                                                     : Turn::None;
}

void ThematicEventController::Come() {
    if (IsButtonUnknown()) {
        _pointsAtButton = false;
        _hints->ShowGameHint(false);
    } else if (HasNewRank()) {
        const world::ThematicEventsRank rank = _event.Rank();
        _game.Replace<world::ThematicEventsRank>(rank.rankQuestsCompletedCount, rank.currentRank, false);
        OpenRanks();
    } else {
        _screens->Enter<EnterSimpleRatingEventGameState>();
    }
}

// In an event's town the button home stands where other towns have the one to the side towns.
void ThematicEventController::ShowTown() {
    const bool isInTown = _game.Has<world::UseEventPieCurrency>();
    _badge->Owner().SetActive(isInTown);
    _bar->backToCampaignBtn->Owner().SetActive(isInTown);
    _bar->bonusLevelsBtn->Owner().SetActive(!isInTown);
}

// A higher rank waits until nothing distracts the player from it.
void ThematicEventController::UpdateRank() {
    if (const int rank = _event.RankShown(); rank > 0 && _game.Has<world::UseEventPieCurrency>()) {
        _badge->SetRankNumber(rank);
        _isRankShown = true;
    }
}

// The window of ranks opens by itself when a new rank is reached.
bool ThematicEventController::HasNewRank() const {
    return _event.Rank().needAlert && _game.Has<world::UseEventPieCurrency>();
}

void ThematicEventController::OpenRanks() {
    _screens->Enter<RankSimpleRatingEventGameState>(RewardsLeaderboardWindowState::Rewards);
}

// The ranks' button is pointed at whenever the player comes to the event's farm, until they have found it or
// the event is over.
bool ThematicEventController::IsButtonUnknown() const {
    return _pointsAtButton && _hints && _game.Has<world::UseEventPieCurrency>() &&
           _event.Is(world::ThematicEventStateType::Started) && _preferences.Int(tutorial::rankFound) == 0;
}

}  // namespace events

template<>
Type Describe<events::ThematicEventController>() {
    using namespace events;
    return Class<ThematicEventController>("Events.ThematicEventController")
        .Is<states::IFarmListener, states::IInterruption>()
        .Needs<world::GameWorld, CurrentEvent, EventIntroduction, persistence::GameDataStorage,
               shell::ViewContainer<RankMainSimpleRatingEventItem>,
               shell::ViewContainer<ui::BottomMainScreenView>, Maybe<tutorial::IHints>,
               notices::RewardNoticeController, Preferences, Later<states::GameStateMachine>>();
}
