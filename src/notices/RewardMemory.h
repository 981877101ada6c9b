#pragma once

#include "definitions/IReward.h"
#include "engine/core/Needs.h"
#include "world/ILevelStart.h"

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

// What the player has got and not seen yet. It is saved together with that, so that he reads of it at the
// next start when the game ends before.
class RewardMemory final : public world::ILevelStart {
public:
    RewardMemory(Lifetime& scopeLife, world::GameWorld& game, Later<economy::ISaver> saver,
                 Later<RewardNoticeController> notices, tutorial::ITutorial& tutorial)
        : life(scopeLife), _game(game), _saver(saver), _notices(notices), _tutorial(tutorial) {}

    Promise<> Initialize() override;

    void Add(definitions::Reward reward);  // before the save that brings it
    void Remove(const definitions::Reward& seen);

    Lifetime& life;

private:
    Promise<> TellOfMissed();

    world::GameWorld& _game;
    Later<economy::ISaver> _saver;
    Later<RewardNoticeController> _notices;
    tutorial::ITutorial& _tutorial;
};

}  // namespace notices
