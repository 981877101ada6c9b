#pragma once

#include "definitions/Tutorial.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"

#include <memory>
#include <vector>

namespace tutorial {

class TutorialActionFactory;
class TutorialTriggerFactory;

// A step that the player still has before him.
struct TutorialStepInstance {
    const definitions::TutorialStepNode& model;
    Signal<> triggered = {};
    bool isCurrentRewardAction = false;
};

// One action after the other. One that is cancelled ends the step early, one that fails lets it fail.
Promise<> Execute(Lifetime& run, TutorialStepInstance& step, TutorialActionFactory& actions);

// Makes steps of chapters. One with a mistake is logged and left out.
class TutorialBuilder {
public:
    using Told = Callback<void(TutorialStepInstance&)>;

    TutorialBuilder(TutorialTriggerFactory& triggers, Callback<bool(int)> isStepPassed)
        : _triggers(triggers), _isStepPassed(std::move(isStepPassed)) {}

    void AddChapter(const definitions::TutorialChapter& chapter);
    void BuildAndRun(Lifetime& level, std::shared_ptr<const Told> activated);  // some of them at once

private:
    TutorialTriggerFactory& _triggers;
    Callback<bool(int)> _isStepPassed;
    std::vector<std::unique_ptr<TutorialStepInstance>> _stepList;
};

}  // namespace tutorial
