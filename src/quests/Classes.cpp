#include "quests/Classes.h"

#include "engine/core/Type.h"

namespace quests {

class GlobalQuestController;
class QuestBoard;
class QuestEntrance;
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
        .Add<QuestBoard, QuestEntrance, QuestPictures, QuestRecord, QuestTimers, TownProgress>();
}

TypeList quests::Components() { return TypeList().Add<QuestPanelView, QuestView>(); }
