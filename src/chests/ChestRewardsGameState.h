#pragma once

#include "definitions/Rewards.h"
#include "states/IGameState.h"

namespace chests {

class ChestOpenMediator;

struct OpenedChest {
    std::shared_ptr<const definitions::ChestReward> chest;
    definitions::RewardList rewards;  // which the player has already
};

// The player opens a chest and takes out card by card. There is no way back before the last.
class ChestRewardsGameState final : public states::IGameState, public shell::IPayloadedState<OpenedChest> {
public:
    static constexpr Traits traits = IgnoreInHistory;

    ChestRewardsGameState(ChestOpenMediator& mediator, states::IGameStateHistoryController& history)
        : _mediator(mediator), _history(history) {}

    void OnEnter(OpenedChest opened) override;
    void OnExit() override;

private:
    ChestOpenMediator& _mediator;
    states::IGameStateHistoryController& _history;
};

}  // namespace chests
