#include "app/AgreementsState.h"

#include "app/LoadState.h"

namespace app {

void AgreementsState::OnEnter() { _machine->Enter<LoadState>(); }

}  // namespace app

template<>
Type Describe<app::AgreementsState>() {
    return Class<app::AgreementsState>("App.AgreementsState").Needs<Later<app::GlobalStateMachine>>();
}
