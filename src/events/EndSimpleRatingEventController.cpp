#include "events/EndSimpleRatingEventController.h"

#include "events/EndSimpleRatingEventView.h"
#include "events/FinalRewardRatingEventGameState.h"
#include "states/GameStateMachine.h"
#include "world/EcsWorlds.h"
#include "world/Player.h"

#include <utility>

namespace events {

void EndSimpleRatingEventController::Initialize(Lifetime& visit, Callback<void()> goBack) {
    _view->SetButtonText(IsRewarded());
    _view->showRewardsClick.Subscribe(visit,
                                      [this, goBack = std::move(goBack)] { ShowRewardsWindow(goBack); });
    _view->Show();
}

void EndSimpleRatingEventController::Dispose() { _view->Hide(); }

bool EndSimpleRatingEventController::IsRewarded() const {
    const auto* rank = _game.Try<world::ThematicEventsRank>();
    return rank && rank->currentRank > 0;
}

void EndSimpleRatingEventController::ShowRewardsWindow(const Callback<void()>& goBack) const {
    if (IsRewarded()) {
        _screens->Enter<FinalRewardRatingEventGameState>();
    } else {
        goBack();
    }
}

}  // namespace events

template<>
Type Describe<events::EndSimpleRatingEventController>() {
    using namespace events;
    return Class<EndSimpleRatingEventController>("Events.EndSimpleRatingEventController")
        .Needs<shell::ViewContainer<EndSimpleRatingEventView>, Later<states::GameStateMachine>,
               world::GameWorld>();
}
