#pragma once

#include "engine/core/Promise.h"

class Clock;

namespace economy {
class ICampaign;
class LevelsService;
}  // namespace economy

namespace world {
class GameWorld;
}

namespace quests {

class EndOfCampaign;
class QuestBoard;
class QuestRecord;

// Opens the way to the next city when enough quests are collected, and shows how many are missing.
class TownProgress {
public:
    TownProgress(Lifetime& scopeLife, const QuestRecord& record, QuestBoard& board, EndOfCampaign& end,
                 world::GameWorld& game, const economy::LevelsService& levels,
                 const economy::ICampaign& campaign, Clock& clock)
        : life(scopeLife),
          _record(record),
          _board(board),
          _end(end),
          _game(game),
          _levels(levels),
          _campaign(campaign),
          _clock(clock) {}

    void Show();  // on the quest panel: how many quests are done, and how many the next city takes
    void UpdateNextCityAvailability();

    Lifetime& life;

private:
    bool LeadsOn() const;
    Promise<> ShowNextCity();

    const QuestRecord& _record;
    QuestBoard& _board;
    EndOfCampaign& _end;
    world::GameWorld& _game;
    const economy::LevelsService& _levels;
    const economy::ICampaign& _campaign;
    Clock& _clock;
};

}  // namespace quests
