#pragma once

#include "engine/core/Promise.h"

class Clock;
class Localisation;

namespace economy {
class ICampaign;
class LevelsService;
}  // namespace economy

namespace notices {
class RewardNoticeController;
}

namespace towns {
class CityRewards;
}

namespace ui {
class IScreens;
}

namespace world {
class GameWorld;
}

namespace quests {

class QuestBoard;
class QuestRecord;

// Opens the way to the next city when enough quests were collected, and shows how many are missing. Behind
// the last one it congratulates, and gives what that one has to give.
class TownProgress {
public:
    TownProgress(Lifetime& scopeLife, const QuestRecord& record, QuestBoard& board, world::GameWorld& game,
                 const economy::LevelsService& levels, const economy::ICampaign& campaign,
                 notices::RewardNoticeController& notices, const ui::IScreens& screens,
                 towns::CityRewards& rewards, const Localisation& texts, Clock& clock)
        : life(scopeLife),
          _record(record),
          _board(board),
          _game(game),
          _levels(levels),
          _campaign(campaign),
          _notices(notices),
          _screens(screens),
          _rewards(rewards),
          _texts(texts),
          _clock(clock) {}

    void Show();
    void UpdateNextCityAvailability();

    Lifetime& life;

private:
    bool LeadsOn() const;
    Promise<> ShowNextCity();
    Promise<> CelebrateLastCity();

    const QuestRecord& _record;
    QuestBoard& _board;
    world::GameWorld& _game;
    const economy::LevelsService& _levels;
    const economy::ICampaign& _campaign;
    notices::RewardNoticeController& _notices;
    const ui::IScreens& _screens;
    towns::CityRewards& _rewards;
    const Localisation& _texts;
    Clock& _clock;
};

}  // namespace quests
