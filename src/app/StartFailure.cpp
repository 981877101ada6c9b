#include "app/StartFailure.h"

#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Button.h"
#include "engine/stage/Stage.h"
#include "shell/LoaderCanvas.h"
#include "shell/LoaderController.h"
#include "ui/SystemDialogView.h"

namespace app {

void StartFailure::StartFailed(std::string_view step, std::exception_ptr error) {
    LogException(error, "Start failed: " + std::string(step));
    _loader.ShowLoader();
    const Object& dialog = _canvas.CreateChildView("SystemDialog", _views, _windows);
    auto& view = dialog.Require<ui::SystemDialogView>();
    view.SetData(_texts.Translate("Window/StartFailed/Title"), _texts.Translate("Window/StartFailed/Text"),
                 _texts.Translate("Window/StartFailed/Button"), false);
    view.confirmButton->clicked.Subscribe(view.life, [this, &view] {
        Destroy(view.Owner());
        _restart.Restart();
    });
    view.Show();
}

}  // namespace app

template<>
Type Describe<app::StartFailure>() {
    return Class<app::StartFailure>("App.StartFailure")
        .Is<shell::IStartFailure>()
        .Needs<shell::LoaderCanvas, shell::LoaderController, shell::UIWindowContainer, Views, Localisation,
               app::IRestart>();
}
