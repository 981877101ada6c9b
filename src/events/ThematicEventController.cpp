#include "events/ThematicEventController.h"

#include "definitions/ThematicEvents.h"
#include "engine/device/Preferences.h"
#include "engine/stage/Button.h"
#include "events/CurrentEvent.h"
#include "events/EnterSimpleRatingEventGameState.h"
#include "events/RankMainSimpleRatingEventItem.h"
#include "events/RankSimpleRatingEventGameState.h"
#include "events/RewardsLeaderboardWindowState.h"
#include "notices/RewardNoticeController.h"
#include "persistence/GameDataStorage.h"
#include "states/GameStateMachine.h"
#include "tutorial/IHints.h"
#include "tutorial/ITutorial.h"
#include "ui/BottomMainScreenView.h"
#include "world/EcsRunner.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Offers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <algorithm>
#include <utility>

namespace events {

using definitions::ThematicEventsRankModel;

namespace {

constexpr int maxRank = 20;        // of those that bring something
constexpr float rest = .5f;        // seconds, in which the tutorial may want the player
constexpr float rankJumps = 1.3f;  // and he sees that before he reads what it brings
constexpr float knowsTown = 180;   // seconds, in which a new town is enough news
constexpr float afterOther = 60;   // after something else has come forward

}  // namespace

ThematicEventController::ThematicEventController(
    Lifetime& scopeLife, world::GameWorld& game, const CurrentEvent& event, persistence::GameDataStorage& run,
    shell::ViewContainer<RankMainSimpleRatingEventItem> badge,
    shell::ViewContainer<ui::BottomMainScreenView> bar, const tutorial::ITutorial& tutorial,
    Maybe<tutorial::IHints> hints, const notices::RewardNoticeController& notices, Preferences& preferences,
    const world::FrameStep& step, Later<states::GameStateMachine> screens)
    : life(scopeLife),
      _game(game),
      _event(event),
      _run(run),
      _badge(badge),
      _bar(bar),
      _tutorial(tutorial),
      _hints(hints),
      _notices(notices),
      _preferences(preferences),
      _step(step),
      _screens(screens) {
    game.Select(All<world::ShowedOfferToFace>()).added.Subscribe(life, [this](const Change&) {
        WaitAfterOther();
    });
}

void ThematicEventController::WaitAfterOther() { _secondsToWait = std::max(_secondsToWait, afterOther); }

void ThematicEventController::FarmEntered() {
    _badge->rankRewardClicked.Subscribe(_visit.Begin(life), [this] {
        _preferences.Set(tutorial::rankFound, 1);
        OpenRanks();
    });
    ShowTown();
    _hasCome = true;
    _quietFor = 0;
}

// Something else may have been faster.
void ThematicEventController::FarmLeft() {
    _visit.End();
    if (_hasCome) {
        WaitAfterOther();
    }
}

// One thing at a time, and only while nothing else is shown.
void ThematicEventController::FarmUpdated() {
    _quietFor = _notices.IsFarmQuiet() ? _quietFor + _step.seconds : 0;
    _secondsToWait = _tutorial.HasGreeting() ? knowsTown : _secondsToWait - _step.seconds;
    if (_quietFor > 0 || !_isRankKnown) {
        UpdateRank();
    }
    if (_quietFor > rankJumps && HasNewRank()) {
        ShowWindowAfterUpdateRank();
    } else if (_hasCome && _quietFor > rest) {
        _hasCome = false;
        if (!TryOpenEvent()) {
            ShowTutorArrow();
        }
    }
}

// Once in a run of the game. Where something else has just introduced itself, the event waits until the
// player comes to the farm another time.
bool ThematicEventController::TryOpenEvent() {
    if (_secondsToWait > 0 || _run.isShowThematicEventWelcomeWindow ||
        std::exchange(_run.isOutMiniGameWelcomeWindow, false) || !IsEventNew()) {
        return false;
    }
    _run.isShowThematicEventWelcomeWindow = true;
    _screens->Enter<EnterSimpleRatingEventGameState>();
    return true;
}

bool ThematicEventController::IsEventNew() const {
    const auto* required = _game.Try<world::RequiredLevelThematicEvent>();
    return required && world::ValueOf<world::LevelId>(_game) >= required->value &&
           _event.Is(world::ThematicEventStateType::Started) && !_event.Get()->isVisited;
}

// In the town of an event the way home stands where others have the one to the side towns.
void ThematicEventController::ShowTown() {
    const bool isInTown = _game.Has<world::UseEventPieCurrency>();
    _badge->Owner().SetActive(isInTown);
    _bar->backToCampaignBtn->Owner().SetActive(isInTown);
    _bar->bonusLevelsBtn->Owner().SetActive(!isInTown);
}

// A higher one waits until the player can see it.
void ThematicEventController::UpdateRank() {
    const auto* now = _game.Try<world::ThematicEventsRank>();
    if (!now || !_game.Has<world::UseEventPieCurrency>()) {
        return;
    }
    const auto ranks = _event.Ranks();
    const auto rank = std::ranges::find(ranks, now->currentRank, &ThematicEventsRankModel::rankId);
    if (rank != ranks.end()) {
        _badge->SetRankNumber(rank->reward ? rank->rankId : maxRank);
        _isRankKnown = true;
    }
}

bool ThematicEventController::HasNewRank() const {
    const auto* rank = _game.Try<world::ThematicEventsRank>();
    return rank && rank->needAlert && _game.Has<world::UseEventPieCurrency>() &&
           !_run.isShowThematicEventWelcomeWindow;
}

void ThematicEventController::ShowWindowAfterUpdateRank() {
    const auto& rank = _game.Get<world::ThematicEventsRank>();
    _game.Replace<world::ThematicEventsRank>(rank.rankQuestsCompletedCount, rank.currentRank, false);
    OpenRanks();
}

void ThematicEventController::OpenRanks() {
    _screens->Enter<RankSimpleRatingEventGameState>(RewardsLeaderboardWindowState::Rewards);
}

void ThematicEventController::ShowTutorArrow() {
    if (_hints && _game.Has<world::UseEventPieCurrency>() && _preferences.Int(tutorial::rankFound) == 0) {
        _hints->ShowGameHint();
    }
}

}  // namespace events

template<>
Type Describe<events::ThematicEventController>() {
    using namespace events;
    return Class<ThematicEventController>("Events.ThematicEventController")
        .Is<states::IFarmGuest>()
        .Needs<Lifetime, world::GameWorld, CurrentEvent, persistence::GameDataStorage,
               shell::ViewContainer<RankMainSimpleRatingEventItem>,
               shell::ViewContainer<ui::BottomMainScreenView>, tutorial::ITutorial, Maybe<tutorial::IHints>,
               notices::RewardNoticeController, Preferences, world::FrameStep,
               Later<states::GameStateMachine>>();
}
