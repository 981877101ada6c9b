#include "app/InitializeState.h"

#include "app/LoadState.h"
#include "shell/LoaderCanvas.h"

namespace app {

void InitializeState::OnEnter() {
    _canvas.RegisterUi(_windows);
    _machine->Enter<LoadState>();
}

}  // namespace app

template<>
Type Describe<app::InitializeState>() {
    return Class<app::InitializeState>("App.InitializeState")
        .Needs<Later<app::GlobalStateMachine>, shell::LoaderCanvas, shell::UIWindowContainer>();
}
