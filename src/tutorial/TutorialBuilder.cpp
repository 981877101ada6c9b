#include "tutorial/TutorialBuilder.h"

#include "definitions/TutorialActions.h"
#include "engine/core/Log.h"
#include "tutorial/TutorialActionFactory.h"
#include "tutorial/TutorialTriggerFactory.h"

#include <algorithm>

namespace tutorial {

Promise<> Execute(Lifetime& run, TutorialStepInstance& step, TutorialActionFactory& actions) {
    try {
        for (const auto& action : step.model.actions) {
            step.isCurrentRewardAction = dynamic_cast<const definitions::GiveRewards*>(action.get());
            co_await actions.Execute(run, *action);
        }
    } catch (const Cancelled&) {
        // the rest is not wanted
    }
    step.isCurrentRewardAction = false;
}

void TutorialBuilder::AddChapter(const definitions::TutorialChapter& chapter) {
    for (const definitions::TutorialStepNode& step : chapter.steps) {
        const std::string place = chapter.name + "/" + std::to_string(step.id);
        if (step.id <= 0) {
            LogError(place + ": Step ID is not set!");
        } else if (_isStepPassed(step.id)) {
            continue;
        } else if (!step.enter) {
            LogWarning(place + ": Cannot build activation trigger!");
        } else if (step.actions.empty() || std::ranges::count(step.actions, nullptr) > 0) {
            LogError(place + ": Step is empty!");
        } else {
            _stepList.push_back(std::make_unique<TutorialStepInstance>(step));
        }
    }
}

void TutorialBuilder::BuildAndRun(Lifetime& level, std::shared_ptr<const Told> activated) {
    for (const auto& step : _stepList) {
        step->triggered.Subscribe(level, [activated, &step = *step] { (*activated)(step); });
        _triggers.Watch(*step->model.enter, step->triggered);
    }
}

}  // namespace tutorial
