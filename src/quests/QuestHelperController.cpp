#include "quests/QuestHelperController.h"

#include "definitions/Quests.h"
#include "engine/core/Needs.h"
#include "quests/GoalPlaces.h"
#include "quests/ILevelQuests.h"
#include "quests/Quest.h"
#include "tutorial/TapGuide.h"
#include "world/Buildings.h"
#include "world/EcsWorlds.h"

namespace quests {

void QuestHelperController::ShowHelper(Lifetime& hint) {
    const std::vector<Quest*> quests = _quests.CurrentQuests();
    if (quests.empty()) {
        return;
    }
    const Quest& quest = *quests.front();
    const auto& goal = quest.Model().questTrigger;
    if (quest.IsCompleted() || quest.IsInterrupted() || !goal) {
        return;
    }
    const GoalButton wanted = FindButton(*goal, _game);
    if (!wanted.building.Alive()) {
        return;
    }
    const int building = wanted.building.Get<world::BuildingNumber>().value;
    _guide.Wait(hint, {
                          .find = [&guide = _guide, building,
                                   button = wanted.button] { return guide.Find(building, button); },
                          .isInValley = true,
                          .showArrow = true,
                          .lockScreen = false,
                          .unlockScreenAfter = false,
                      });
}

}  // namespace quests

template<>
Type Describe<quests::QuestHelperController>() {
    return Class<quests::QuestHelperController>("Quests.QuestHelperController")
        .Is<quests::IQuestHints>()
        .Needs<quests::ILevelQuests, tutorial::TapGuide, world::GameWorld>();
}
