#pragma once

#include "engine/core/Phase.h"
#include "shell/ViewContainer.h"

namespace definitions {
struct LevelModel;
}

namespace foundation {
class ObjectPool;
}

namespace towns {

class BonusLevelJourney;
class BonusLevelsController;
class BonusLevelsViewsProvider;
class DetailedBonusLevelsView;

// Shows one bonus level and what it brings.
class DetailedBonusLevelsMediator {
public:
    DetailedBonusLevelsMediator(Lifetime& life, shell::ViewContainer<DetailedBonusLevelsView> view,
                                const BonusLevelsController& levels, const BonusLevelsViewsProvider& views,
                                BonusLevelJourney& journey, foundation::ObjectPool& pool)
        : _life(life), _view(view), _levels(levels), _views(views), _journey(journey), _pool(pool) {}

    void Open(int levelId);
    void Close();

private:
    void Bind(const definitions::LevelModel& level);
    void FillRewards(const definitions::LevelModel& level);

    Lifetime& _life;
    shell::ViewContainer<DetailedBonusLevelsView> _view;
    const BonusLevelsController& _levels;
    const BonusLevelsViewsProvider& _views;
    BonusLevelJourney& _journey;
    foundation::ObjectPool& _pool;
    Phase _open;
};

}  // namespace towns
