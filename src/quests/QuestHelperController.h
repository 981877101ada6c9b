#pragma once

#include "quests/IQuestHints.h"

namespace tutorial {
class TutorialPointer;
}

namespace world {
class GameWorld;
}

namespace quests {

// Points at the button that brings a quest nearer to its goal.
class QuestHelperController final : public IQuestHints {
public:
    QuestHelperController(tutorial::TutorialPointer& pointer, world::GameWorld& game)
        : _pointer(pointer), _game(game) {}

    void ShowHelper(Lifetime& hint, Quest& quest) override;

private:
    tutorial::TutorialPointer& _pointer;
    world::GameWorld& _game;
};

}  // namespace quests
