#pragma once

#include "engine/core/Needs.h"

namespace economy {
class LevelsService;
}

namespace shell {
class DefinitionsHolder;
}

namespace states {
class GameStateMachine;
}

namespace tutorial {
class ITutorial;
}

namespace quests {

class Quest;

// Opens what the player taps on the quest panel, if the tutorial allows it. For a quest, QuestInfoController
// decides what follows.
class QuestEntrance {
public:
    QuestEntrance(Later<states::GameStateMachine> screens, const tutorial::ITutorial& tutorial,
                  const economy::LevelsService& levels, const shell::DefinitionsHolder& definitions)
        : _screens(screens), _tutorial(tutorial), _levels(levels), _definitions(definitions) {}

    void Open(Quest& quest);
    void OpenNextTown();

private:
    bool CanOpen(const Quest& quest) const;

    Later<states::GameStateMachine> _screens;
    const tutorial::ITutorial& _tutorial;
    const economy::LevelsService& _levels;
    const shell::DefinitionsHolder& _definitions;
};

}  // namespace quests
