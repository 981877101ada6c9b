#pragma once

#include "quests/IQuestHints.h"

namespace tutorial {
class TapGuide;
}

namespace world {
class GameWorld;
}

namespace quests {

class ILevelQuests;

// Points at the button that brings the first quest nearer to its goal. states/IdleHints decides when.
class QuestHelperController final : public IQuestHints {
public:
    QuestHelperController(const ILevelQuests& quests, tutorial::TapGuide& guide, world::GameWorld& game)
        : _quests(quests), _guide(guide), _game(game) {}

    void ShowHelper(Lifetime& hint) override;

private:
    const ILevelQuests& _quests;
    tutorial::TapGuide& _guide;
    world::GameWorld& _game;
};

}  // namespace quests
