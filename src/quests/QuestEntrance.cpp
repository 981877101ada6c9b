#include "quests/QuestEntrance.h"

#include "definitions/GlobalConstants.h"
#include "economy/LevelsService.h"
#include "quests/Quest.h"
#include "quests/QuestInfoGameState.h"
#include "shell/DefinitionsHolder.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "towns/AvailableNextLevelCampaignGameState.h"
#include "towns/BonusLevelCompleteGameState.h"
#include "tutorial/ITutorial.h"

namespace quests {

// In the first lessons the tutorial points at everything itself.
bool QuestEntrance::CanOpen(const Quest& quest) const {
    const bool pointsAtGoals =
        _definitions.Get<definitions::GlobalConstants>().globalQuestsDetailedInformation;
    return _screens->IsActive<states::CoreGameState>() &&
           (!pointsAtGoals || quest.IsCompleted() || _levels.LevelId() != 1 || _tutorial.IsPassed());
}

void QuestEntrance::Open(Quest& quest) {
    if (CanOpen(quest)) {
        _screens->Enter<QuestInfoGameState>(&quest);
    }
}

void QuestEntrance::OpenNextTown() {
    if (!_screens->IsActive<states::CoreGameState>()) {
        return;
    }
    if (_levels.LevelType() == definitions::LevelType::Campaign) {
        _screens->Enter<towns::AvailableNextLevelCampaignGameState>();
    } else {
        _screens->Enter<towns::BonusLevelCompleteGameState>(_levels.LevelId());
    }
}

}  // namespace quests

template<>
Type Describe<quests::QuestEntrance>() {
    return Class<quests::QuestEntrance>("Quests.QuestEntrance")
        .Needs<Later<states::GameStateMachine>, tutorial::ITutorial, economy::LevelsService,
               shell::DefinitionsHolder>();
}
