#pragma once

#include "engine/core/Phase.h"
#include "quests/IQuestHints.h"

namespace tutorial {
class TapGuide;
}

namespace world {
class GameWorld;
}

namespace quests {

// Points at the button that brings a quest nearer to its goal.
class QuestHelperController final : public IQuestHints {
public:
    QuestHelperController(Lifetime& level, tutorial::TapGuide& guide, world::GameWorld& game)
        : _life(level), _guide(guide), _game(game) {}

    void ShowHelper(Quest& quest) override;

private:
    Lifetime& _life;
    tutorial::TapGuide& _guide;
    world::GameWorld& _game;
    Phase _hint;
};

}  // namespace quests
