#pragma once

#include "engine/stage/Ref.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"

class Preferences;

namespace tutorial {
class TutorialArrowView;
}
namespace world {
class GameWorld;
}

namespace events {

class RankSimpleRatingEventController;
class RankSimpleRatingEventView;
enum class RewardsLeaderboardWindowState;

// Shows players their rank in the event, what the next ones bring, and their place among all players.
class RankSimpleRatingEventGameState final : public states::IGameState,
                                             public shell::IPayloadedState<RewardsLeaderboardWindowState>,
                                             public shell::IUiWindowState,
                                             public states::IUpdatable {
public:
    static constexpr Traits traits = FullScreenWindow;

    RankSimpleRatingEventGameState(RankSimpleRatingEventController& ranks,
                                   shell::ViewContainer<RankSimpleRatingEventView> view,
                                   states::IGameStateHistoryController& history,
                                   const shell::UIWindowContainer& windows,
                                   tutorial::TutorialArrowView& arrow, Preferences& preferences,
                                   const world::GameWorld& game);

    void OnEnter(RewardsLeaderboardWindowState tab) override;
    void OnExit() override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;
    void Update() override;

private:
    void GoBack() { _history.GoBackFrom(*this); }
    void LeadersSeen();
    void PointAtLeaders();
    void ShowCounters(bool shown) const;

    RankSimpleRatingEventController& _ranks;
    shell::ViewContainer<RankSimpleRatingEventView> _view;
    states::IGameStateHistoryController& _history;
    const shell::UIWindowContainer& _windows;
    Ref<tutorial::TutorialArrowView> _arrow;
    Preferences& _preferences;
    const world::GameWorld& _game;
    bool _hasTab = false;  // the tab stays when the player comes back from looking into a chest
};

}  // namespace events
