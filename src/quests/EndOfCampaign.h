#pragma once

#include "engine/core/Promise.h"

class Localisation;

namespace economy {
class LevelsService;
}

namespace notices {
class RewardNoticeController;
}

namespace towns {
class CityRewards;
}

namespace ui {
class IScreens;
}

namespace quests {

class QuestBoard;

// Congratulates a player who has finished the last city, and gives them its rewards.
class EndOfCampaign {
public:
    EndOfCampaign(Lifetime& scopeLife, QuestBoard& board, const economy::LevelsService& levels,
                  notices::RewardNoticeController& notices, const ui::IScreens& screens,
                  towns::CityRewards& rewards, const Localisation& texts)
        : life(scopeLife),
          _board(board),
          _levels(levels),
          _notices(notices),
          _screens(screens),
          _rewards(rewards),
          _texts(texts) {}

    Promise<> Celebrate();

    Lifetime& life;

private:
    QuestBoard& _board;
    const economy::LevelsService& _levels;
    notices::RewardNoticeController& _notices;
    const ui::IScreens& _screens;
    towns::CityRewards& _rewards;
    const Localisation& _texts;
};

}  // namespace quests
