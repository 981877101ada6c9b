#include "quests/Classes.h"

#include "engine/core/Type.h"

namespace quests {

class GoalGuide;
class QuestHelperController;
class QuestInfoController;
class QuestInfoGameState;
class QuestInfoView;

}  // namespace quests

TypeList quests::Classes() {
    return TypeList().Add<GoalGuide, QuestHelperController, QuestInfoController, QuestInfoGameState>();
}

TypeList quests::Components() { return TypeList().Add<QuestInfoView>(); }
