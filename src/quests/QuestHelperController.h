#pragma once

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
    QuestHelperController(tutorial::TapGuide& guide, world::GameWorld& game) : _guide(guide), _game(game) {}

    void ShowHelper(Lifetime& hint, Quest& quest) override;

private:
    tutorial::TapGuide& _guide;
    world::GameWorld& _game;
};

}  // namespace quests
