#pragma once

#include "economy/IPurchaseTracker.h"
#include "engine/core/Phase.h"
#include "shell/ViewContainer.h"

class Clock;

namespace foundation {
class ObjectPool;
}

namespace quests {
class GlobalQuestController;
}

namespace world {
class GameWorld;
}

namespace towns {

class BonusLevelCompleteView;
class BonusLevelsController;
class BonusLevelsViewsProvider;
class ChangeLevelController;

// Shows the rewards of a completed bonus level, gives them and takes the player home.
class BonusLevelCompleteMediator {
public:
    BonusLevelCompleteMediator(Lifetime& scopeLife, shell::ViewContainer<BonusLevelCompleteView> view,
                               const BonusLevelsController& levels, const BonusLevelsViewsProvider& views,
                               economy::IPurchaseTracker& purchases, ChangeLevelController& ways,
                               quests::GlobalQuestController& quests, world::GameWorld& game,
                               foundation::ObjectPool& pool, Clock& clock);

    void Open(int levelId);
    void Close();

    bool IsClaimed() const { return _isClaimed; }  // from then on the player can only go home

    Signal<int, int> completeBonusLevel;  // its id, and that of the quest that was completed last

    Lifetime& life;

private:
    void ShowRewards(const definitions::LevelModel& level);
    Promise<> Claim(const definitions::LevelModel& level);
    void TellStatistics(int levelId);

    shell::ViewContainer<BonusLevelCompleteView> _view;
    const BonusLevelsController& _levels;
    const BonusLevelsViewsProvider& _views;
    economy::IPurchaseTracker& _purchases;
    ChangeLevelController& _ways;
    quests::GlobalQuestController& _quests;
    world::GameWorld& _game;
    foundation::ObjectPool& _pool;
    Clock& _clock;
    Phase _open;
    bool _isClaimed = false;
};

}  // namespace towns
