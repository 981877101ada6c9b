#pragma once

#include "engine/core/Phase.h"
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
    QuestHelperController(Lifetime& level, tutorial::TutorialPointer& pointer, world::GameWorld& game)
        : _life(level), _pointer(pointer), _game(game) {}

    void ShowHelper(Quest& quest) override;

private:
    Lifetime& _life;
    tutorial::TutorialPointer& _pointer;
    world::GameWorld& _game;
    Phase _hint;
};

}  // namespace quests
