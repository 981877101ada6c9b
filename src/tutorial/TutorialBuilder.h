#pragma once

#include "definitions/Tutorial.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"

#include <memory>
#include <vector>

namespace tutorial {

class TutorialActionFactory;
class TutorialTriggerFactory;

// A step that still lies ahead of the player.
struct TutorialStepInstance {
    const definitions::TutorialStepNode& model;
    Signal<> triggered = {};
    bool isCurrentRewardAction = false;
};

// Runs one action after the other. A cancelled one ends the step early, a failing one makes it fail.
Promise<> Execute(Lifetime& run, TutorialStepInstance& step, TutorialActionFactory& actions);

// Makes steps from chapters. A step with a mistake is logged and left out.
class TutorialBuilder {
public:
    using Told = Callback<void(TutorialStepInstance&)>;

    TutorialBuilder(TutorialTriggerFactory& triggers, Callback<bool(int)> isStepPassed)
        : _triggers(triggers), _isStepPassed(std::move(isStepPassed)) {}

    void AddChapter(const definitions::TutorialChapter& chapter);
    void BuildAndRun(Lifetime& level, std::shared_ptr<const Told> activated);  // may call `activated` at once

private:
    TutorialTriggerFactory& _triggers;
    Callback<bool(int)> _isStepPassed;
    std::vector<std::unique_ptr<TutorialStepInstance>> _stepList;
};

}  // namespace tutorial
