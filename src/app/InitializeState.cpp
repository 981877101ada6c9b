#include "app/InitializeState.h"

#include "app/AgreementsState.h"
#include "app/LoadState.h"
#include "engine/core/Log.h"
#include "engine/device/Localisation.h"
#include "shell/GameGlobalConfig.h"
#include "shell/IGameInitializer.h"
#include "shell/LoaderCanvas.h"

namespace app {

void InitializeState::OnEnter() {
    ShowInformation(false);  // players' log files would grow with each save
    _initializer.Initialize();
    _canvas.RegisterUi(_windows);
    if (_config.IsGeneralBuild()) {
        _machine->Enter<AgreementsState>();
    } else {
        _texts.Start("", "Chinese");  // unless the player has chosen another language
        _machine->Enter<LoadState>();
    }
}

}  // namespace app

template<>
Type Describe<app::InitializeState>() {
    return Class<app::InitializeState>("App.InitializeState")
        .Needs<Later<app::GlobalStateMachine>, shell::LoaderCanvas, shell::UIWindowContainer,
               shell::IGameInitializer, shell::GameGlobalConfig, Localisation>();
}
