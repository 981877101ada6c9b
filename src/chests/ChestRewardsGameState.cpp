#include "chests/ChestRewardsGameState.h"

#include "chests/ChestOpenMediator.h"

namespace chests {

void ChestRewardsGameState::OnEnter(OpenedChest opened) {
    _mediator.chestCollected.Subscribe(Visit(), [this] { _history.GoBackFrom(*this); });
    _mediator.DisplayChest(opened.rewards, opened.chest->viewId, opened.chest->term, false);
}

void ChestRewardsGameState::OnExit() { _mediator.Close(); }

}  // namespace chests

template<>
Type Describe<chests::ChestRewardsGameState>() {
    return Class<chests::ChestRewardsGameState>("Chests.ChestRewardsGameState")
        .Needs<chests::ChestOpenMediator, states::IGameStateHistoryController>();
}
