#pragma once

#include "engine/core/Phase.h"
#include "engine/core/Promise.h"
#include "shell/ViewContainer.h"

class Clock;

namespace definitions {
struct LevelModel;
}

namespace economy {
class IFinanceProcessor;
class IPurchaseTracker;
}  // namespace economy

namespace foundation {
class ObjectPool;
}

namespace towns {

class BonusLevelJourney;
class BonusLevelsController;
class BonusLevelsViewsProvider;
class DetailedBonusLevelsView;

// Shows one bonus level and what it brings. Here the player can also pay to play it again at once.
class DetailedBonusLevelsMediator {
public:
    DetailedBonusLevelsMediator(Lifetime& scopeLife, shell::ViewContainer<DetailedBonusLevelsView> view,
                                const BonusLevelsController& levels, const BonusLevelsViewsProvider& views,
                                BonusLevelJourney& journey, economy::IFinanceProcessor& finance,
                                economy::IPurchaseTracker& purchases, foundation::ObjectPool& pool,
                                Clock& clock)
        : life(scopeLife),
          _view(view),
          _levels(levels),
          _views(views),
          _journey(journey),
          _finance(finance),
          _purchases(purchases),
          _pool(pool),
          _clock(clock) {}

    void Open(int levelId);
    void Update();  // once a frame
    void Close();

    Lifetime& life;

private:
    void Bind(const definitions::LevelModel& level);
    void FillRewards(const definitions::LevelModel& level);
    bool IsResting() const;
    Promise<> Reset();

    shell::ViewContainer<DetailedBonusLevelsView> _view;
    const BonusLevelsController& _levels;
    const BonusLevelsViewsProvider& _views;
    BonusLevelJourney& _journey;
    economy::IFinanceProcessor& _finance;
    economy::IPurchaseTracker& _purchases;
    foundation::ObjectPool& _pool;
    Clock& _clock;
    Phase _open;
    const definitions::LevelModel* _level = nullptr;  // the one that was opened last
};

}  // namespace towns
