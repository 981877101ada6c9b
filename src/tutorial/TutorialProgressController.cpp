#include "tutorial/TutorialProgressController.h"

#include "engine/core/Needs.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"
#include "world/Queries.h"
#include "world/ViewState.h"

#include <algorithm>

namespace tutorial {

using world::PassedTutorialSteps;

void TutorialProgressController::PassStep(int id) {
    if (IsStepPassed(id)) {
        return;
    }
    std::vector<int> steps = world::ValueOf<PassedTutorialSteps>(*_worlds.Game());
    steps.insert(std::ranges::upper_bound(steps, id), id);
    _worlds.Game()->Replace<PassedTutorialSteps>(std::move(steps));
}

bool TutorialProgressController::IsStepPassed(int stepId) const {
    const auto* steps = _worlds.Game() ? _worlds.Game()->Try<PassedTutorialSteps>() : nullptr;
    return steps && std::ranges::binary_search(steps->value, stepId);
}

bool TutorialProgressController::HasPassedSteps() const {
    const auto* steps = _worlds.Game() ? _worlds.Game()->Try<PassedTutorialSteps>() : nullptr;
    return steps && !steps->value.empty();
}

// Whether the tutorial is over, so that it doesn't start anew.
bool TutorialProgressController::IsTutorialPassed() const {
    return _worlds.Game() && _worlds.Game()->Has<world::TutorialPassed>();
}

}  // namespace tutorial

template<>
Type Describe<tutorial::TutorialProgressController>() {
    return Class<tutorial::TutorialProgressController>("Tutorial.TutorialProgressController")
        .Needs<world::EcsWorlds>();
}
