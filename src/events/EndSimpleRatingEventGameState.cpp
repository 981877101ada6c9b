#include "events/EndSimpleRatingEventGameState.h"

#include "engine/core/Needs.h"
#include "events/EndSimpleRatingEventController.h"

namespace events {

void EndSimpleRatingEventGameState::OnEnter() {
    _end.Initialize(Visit(), [this] { _history.GoBackFrom(*this); });
}
void EndSimpleRatingEventGameState::OnExit() { _end.Dispose(); }

}  // namespace events

template<>
Type Describe<events::EndSimpleRatingEventGameState>() {
    using namespace events;
    return Class<EndSimpleRatingEventGameState>("Events.EndSimpleRatingEventGameState")
        .Needs<EndSimpleRatingEventController, states::IGameStateHistoryController>();
}
