#include "events/EndSimpleRatingEventGameState.h"

#include "events/CurrentEvent.h"
#include "events/EndSimpleRatingEventView.h"
#include "events/FinalRewardRatingEventGameState.h"
#include "states/GameStateMachine.h"
#include "world/Player.h"

namespace events {

void EndSimpleRatingEventGameState::OnEnter() {
    const bool isRewarded = _event.Rank().currentRank > 0;
    _view->SetButtonText(isRewarded);
    _view->showRewardsClick.Subscribe(Visit(), [this, isRewarded] {
        if (isRewarded) {
            _screens->Enter<FinalRewardRatingEventGameState>();
        } else {
            _screens->GoBackFrom(*this);
        }
    });
    _view->Show();
}

void EndSimpleRatingEventGameState::OnExit() { _view->Hide(); }

}  // namespace events

template<>
Type Describe<events::EndSimpleRatingEventGameState>() {
    using namespace events;
    return Class<EndSimpleRatingEventGameState>("Events.EndSimpleRatingEventGameState")
        .Needs<shell::ViewContainer<EndSimpleRatingEventView>, CurrentEvent,
               Later<states::GameStateMachine>>();
}
