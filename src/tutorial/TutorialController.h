#pragma once

#include "tutorial/ITutorial.h"
#include "world/ILevelStart.h"

namespace economy {
class ISaver;
}

namespace persistence {
class PlayerGlobalsService;
}

namespace world {
class GameWorld;
}

namespace tutorial {

// Stands in for the tutorial: a new town begins as one whose player has skipped it.
class TutorialController final : public ITutorial, public world::ILevelStart {
public:
    TutorialController(world::GameWorld& game, economy::ISaver& saver,
                       persistence::PlayerGlobalsService& globals)
        : _game(game), _saver(saver), _globals(globals) {}

    Promise<> Initialize() override;

    bool IsPassed() const override;
    bool HasActiveStep() const override { return false; }
    Promise<> StepsFinished() override { return {}; }
    void Skip() override;

private:
    world::GameWorld& _game;
    economy::ISaver& _saver;
    persistence::PlayerGlobalsService& _globals;
};

}  // namespace tutorial
