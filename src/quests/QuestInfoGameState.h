#pragma once

#include "engine/core/Promise.h"
#include "states/IGameState.h"

namespace quests {

class Quest;
class QuestInfoController;

// The player has tapped a quest on the panel.
class QuestInfoGameState final : public states::IGameState, public shell::IPayloadedState<Quest*> {
public:
    static constexpr Traits traits = IgnoreInHistory;

    QuestInfoGameState(states::IGameStateHistoryController& history, QuestInfoController& controller)
        : _history(history), _controller(controller) {}

    void OnEnter(Quest* quest) override;
    void OnExit() override;

private:
    Promise<> Answer(Quest& quest);

    states::IGameStateHistoryController& _history;
    QuestInfoController& _controller;
};

}  // namespace quests
