#include "quests/Classes.h"

#include "engine/core/Type.h"

namespace quests {

class EndOfCampaign;
class GlobalQuestController;
class GoalGuide;
class QuestBoard;
class QuestEntrance;
class QuestHelperController;
class QuestInfoController;
class QuestInfoGameState;
class QuestInfoView;
class QuestPanelView;
class QuestPictures;
class QuestRecord;
class QuestTimers;
class QuestTimersUpdateSystem;
class QuestView;
class TownProgress;

}  // namespace quests

TypeList quests::Classes() {
    return TypeList()
        .Add<GlobalQuestController, QuestTimersUpdateSystem>()
        .Add<QuestBoard, QuestEntrance, QuestPictures, QuestRecord, QuestTimers, TownProgress,
             EndOfCampaign>()
        .Add<GoalGuide, QuestHelperController, QuestInfoController, QuestInfoGameState>();
}

TypeList quests::Components() { return TypeList().Add<QuestInfoView, QuestPanelView, QuestView>(); }
