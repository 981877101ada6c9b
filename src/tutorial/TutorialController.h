#pragma once

#include "tutorial/ITutorial.h"
#include "world/ILevelStart.h"

namespace economy {
class ISaver;
}

namespace world {
class GameWorld;
}

namespace tutorial {

// Stands in for the tutorial: a new town begins as one whose player has skipped it.
class TutorialController final : public ITutorial, public world::ILevelStart {
public:
    TutorialController(world::GameWorld& game, economy::ISaver& saver) : _game(game), _saver(saver) {}

    Promise<> Initialize() override;

    bool IsPassed() const override;
    bool HasActiveStep() const override { return false; }
    Promise<> StepsFinished() override { return {}; }

private:
    world::GameWorld& _game;
    economy::ISaver& _saver;
};

}  // namespace tutorial
