#include "quests/QuestInfoGameState.h"

#include "quests/QuestInfoController.h"

namespace quests {

void QuestInfoGameState::OnEnter(Quest* quest) { Answer(*quest); }

// Goes back even if the answer fails: the farm must not stay out of reach.
Promise<> QuestInfoGameState::Answer(Quest& quest) {
    co_await Any(_controller.Init(Visit(), quest));
    _history.GoBackFrom(*this);
}

void QuestInfoGameState::OnExit() { _controller.Dispose(); }

}  // namespace quests

template<>
Type Describe<quests::QuestInfoGameState>() {
    return Class<quests::QuestInfoGameState>("Quests.QuestInfoGameState")
        .Needs<states::IGameStateHistoryController, quests::QuestInfoController>();
}
