#include "events/RankSimpleRatingEventGameState.h"

#include "definitions/TutorialActions.h"
#include "engine/device/Preferences.h"
#include "events/RankSimpleRatingEventController.h"
#include "events/RankSimpleRatingEventView.h"
#include "events/RewardsLeaderboardWindowState.h"
#include "tutorial/TutorialArrowView.h"
#include "ui/IncomeViews.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"

#include <utility>

namespace events {

using enum RewardsLeaderboardWindowState;

namespace {

constexpr std::string_view leadersShown = "TutorArrowLeadersButton";

}  // namespace

RankSimpleRatingEventGameState::RankSimpleRatingEventGameState(
    RankSimpleRatingEventController& ranks, shell::ViewContainer<RankSimpleRatingEventView> view,
    states::IGameStateHistoryController& history, const shell::UIWindowContainer& windows,
    tutorial::TutorialArrowView& arrow, Preferences& preferences, const world::GameWorld& game)
    : _ranks(ranks),
      _view(view),
      _history(history),
      _windows(windows),
      _arrow(arrow),
      _preferences(preferences),
      _game(game) {}

void RankSimpleRatingEventGameState::OnShowWindow(bool isGoingBack) {
    _hasTab = false;
    _ranks.Initialize();
    _view->Show(isGoingBack);
    ShowCounters(false);
}

void RankSimpleRatingEventGameState::OnEnter(RewardsLeaderboardWindowState tab) {
    _view->backClicked.Subscribe(Visit(), [this] { GoBack(); });
    _view->swapToRewardsClicked.Subscribe(Visit(), [this] { _ranks.ShowTab(Rewards); });
    _view->swapToLeadersClicked.Subscribe(Visit(), [this] {
        _ranks.ShowTab(Leaderboard);
        LeadersSeen();
    });
    if (!std::exchange(_hasTab, true)) {
        _ranks.Open(tab);
        if (tab == Leaderboard) {
            LeadersSeen();
        }
    }
    PointAtLeaders();
}

void RankSimpleRatingEventGameState::LeadersSeen() {
    _preferences.Set(leadersShown, 1);
    _arrow->Leave(_view->ToggleRankRoot());
}

// Until the player has opened the leaderboard once.
void RankSimpleRatingEventGameState::PointAtLeaders() {
    if (_game.Has<world::UseEventPieCurrency>() && _preferences.Int(leadersShown) == 0) {
        _arrow->Show(_view->ToggleRankRoot(), definitions::TutorialArrowDirection::Down, {});
    }
}

void RankSimpleRatingEventGameState::OnExit() { _arrow->Leave(_view->ToggleRankRoot()); }

void RankSimpleRatingEventGameState::OnCloseWindow() {
    _view->Hide();
    ShowCounters(true);
}

void RankSimpleRatingEventGameState::Update() { _ranks.UpdateTimer(); }

// The window has its tabs where the main screen has its counters.
void RankSimpleRatingEventGameState::ShowCounters(bool shown) const {
    if (auto* counters = _windows.GetWindow<ui::CurrencyPanelView>()) {
        shown ? counters->Show() : counters->Hide();
    }
}

}  // namespace events

template<>
Type Describe<events::RankSimpleRatingEventGameState>() {
    using namespace events;
    return Class<RankSimpleRatingEventGameState>("Events.RankSimpleRatingEventGameState")
        .Needs<RankSimpleRatingEventController, shell::ViewContainer<RankSimpleRatingEventView>,
               states::IGameStateHistoryController, shell::UIWindowContainer, tutorial::TutorialArrowView,
               Preferences, world::GameWorld>();
}
