#include "settings/IDFAOverlayGameState.h"

#include "states/PauseOverlayGameStateMachine.h"
#include "welcome/WelcomeBackStates.h"

namespace settings {

void IDFAOverlayGameState::OnEnter() { _machine->Enter<welcome::WelcomeBackGameState>(); }

}  // namespace settings

template<>
Type Describe<settings::IDFAOverlayGameState>() {
    return Class<settings::IDFAOverlayGameState>("Settings.IDFAOverlayGameState")
        .Needs<Later<states::PauseOverlayGameStateMachine>>();
}
