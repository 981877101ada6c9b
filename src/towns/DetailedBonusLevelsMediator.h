#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Phase.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "engine/stage/Ref.h"
#include "shell/ViewContainer.h"

#include <vector>

class Clock;

namespace definitions {
struct LevelModel;
}

namespace foundation {
class ObjectPool;
}

namespace states {
class GameStateMachine;
}

namespace tutorial {
class ITutorial;
}

namespace world {
class GameWorld;
}

namespace towns {

class BonusLevelRewardCardView;
class BonusLevelsController;
class BonusLevelsViewsProvider;
class ChangeLevelController;
class DetailedBonusLevelsView;

// Shows one bonus level and takes the player there.
class DetailedBonusLevelsMediator {
public:
    DetailedBonusLevelsMediator(Lifetime& scopeLife, shell::ViewContainer<DetailedBonusLevelsView> view,
                                const BonusLevelsController& levels, const BonusLevelsViewsProvider& views,
                                ChangeLevelController& ways, Later<states::GameStateMachine> screens,
                                world::GameWorld& game, tutorial::ITutorial& tutorial,
                                foundation::ObjectPool& pool, Clock& clock);

    void Open(int levelId);
    void Close();

    Signal<int> startBonusLevel;  // its id, while the player is still here

    Lifetime& life;

private:
    void Bind(const definitions::LevelModel& level);
    void FillRewards(const definitions::LevelModel& level);
    Promise<> Start(int levelId);
    Promise<> Continue();

    shell::ViewContainer<DetailedBonusLevelsView> _view;
    const BonusLevelsController& _levels;
    const BonusLevelsViewsProvider& _views;
    ChangeLevelController& _ways;
    Later<states::GameStateMachine> _screens;
    world::GameWorld& _game;
    tutorial::ITutorial& _tutorial;
    foundation::ObjectPool& _pool;
    Clock& _clock;
    Phase _open;
    std::vector<Ref<BonusLevelRewardCardView>> _rewardCards;
};

}  // namespace towns
