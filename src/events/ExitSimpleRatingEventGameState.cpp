#include "events/ExitSimpleRatingEventGameState.h"

#include "engine/core/Needs.h"
#include "events/ExitSimpleRatingEventController.h"

namespace events {

void ExitSimpleRatingEventGameState::OnEnter() { _exit.Initialize(Visit()); }
void ExitSimpleRatingEventGameState::OnExit() { _exit.Dispose(); }
void ExitSimpleRatingEventGameState::Update() { _exit.UpdateEndEventTimer(); }

}  // namespace events

template<>
Type Describe<events::ExitSimpleRatingEventGameState>() {
    using namespace events;
    return Class<ExitSimpleRatingEventGameState>("Events.ExitSimpleRatingEventGameState")
        .Needs<ExitSimpleRatingEventController>();
}
