#pragma once

#include "definitions/IReward.h"
#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "world/ILevelStart.h"

namespace chests {
class ChestOpener;
}

namespace economy {
class ISaver;
}

namespace tutorial {
class ITutorial;
}

namespace world {
class GameWorld;
}

namespace notices {

class RewardNoticeController;

// Rewards that the player has received but not seen yet. They are saved together with what they gave, so that
// the next start shows them if the game ends first. The contents of a chest are kept as a pack that is shown
// via a chest. A manager's cards stand for the introduction of that manager.
class RewardMemory final : public world::ILevelStart {
public:
    RewardMemory(Lifetime& scopeLife, world::GameWorld& game, Later<economy::ISaver> saver,
                 Later<RewardNoticeController> notices, Later<chests::ChestOpener> chests,
                 tutorial::ITutorial& tutorial)
        : life(scopeLife),
          _game(game),
          _saver(saver),
          _notices(notices),
          _chests(chests),
          _tutorial(tutorial) {}

    void AfterSystems() override;

    void Add(definitions::Reward reward);  // before the save that contains what it gave
    void Remove(const definitions::RewardList& seen);

    Lifetime& life;

private:
    Promise<> TellOfMissed();

    world::GameWorld& _game;
    Later<economy::ISaver> _saver;
    Later<RewardNoticeController> _notices;
    Later<chests::ChestOpener> _chests;
    tutorial::ITutorial& _tutorial;
};

}  // namespace notices
