#pragma once

namespace world {
class EcsWorlds;
}

namespace tutorial {

// Which steps of the tutorial the player has passed. This is kept in the world and saved with it, but not
// before the step that allows saves. While no level is loaded, nothing is passed.
class TutorialProgressController {
public:
    explicit TutorialProgressController(const world::EcsWorlds& worlds) : _worlds(worlds) {}

    void PassStep(int id);
    bool IsStepPassed(int stepId) const;
    bool HasPassedSteps() const;
    bool IsTutorialPassed() const;

private:
    const world::EcsWorlds& _worlds;
};

}  // namespace tutorial
