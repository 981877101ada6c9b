#pragma once

#include "shell/ViewContainer.h"

class Localisation;
class Loop;
class Views;

namespace foundation {
class TimeCheatPrevention;
}
namespace world {
class GameWorld;
}

namespace events {

class CurrentEvent;
class EventPrizes;
class RankRows;
class RankSimpleRatingEventView;
enum class RewardsLeaderboardWindowState;

// Fills the window with an event's ranks and its leaderboard.
class RankSimpleRatingEventController {
public:
    RankSimpleRatingEventController(shell::ViewContainer<RankSimpleRatingEventView> view, RankRows& rows,
                                    const CurrentEvent& event, const EventPrizes& prizes,
                                    const world::GameWorld& game,
                                    const foundation::TimeCheatPrevention& trustedClock,
                                    const Localisation& texts, Views& views, Loop& loop)
        : _view(view),
          _rows(rows),
          _event(event),
          _prizes(prizes),
          _game(game),
          _trustedClock(trustedClock),
          _texts(texts),
          _views(views),
          _loop(loop) {}

    void Initialize();
    void Open(RewardsLeaderboardWindowState tab);  // at the player's own rank
    void ShowTab(RewardsLeaderboardWindowState tab);
    void UpdateTimer();

private:
    bool IsEntered() const;

    void ShowRank();
    void ShowPlace();

    shell::ViewContainer<RankSimpleRatingEventView> _view;
    RankRows& _rows;
    const CurrentEvent& _event;
    const EventPrizes& _prizes;
    const world::GameWorld& _game;
    const foundation::TimeCheatPrevention& _trustedClock;
    const Localisation& _texts;
    Views& _views;
    Loop& _loop;
};

}  // namespace events
