#include "app/RunningAlready.h"

#include "app/Engine.h"
#include "engine/stage/Button.h"
#include "shell/LoaderCanvas.h"
#include "ui/SystemDialogView.h"

namespace app {

void ShowRunningAlready(Engine& engine) {
    Scene& empty = engine.stage.OpenScene("Empty", Stage::Load::Alone);
    const Object& loader = engine.views.Instantiate("LoaderCanvas", empty.ui);
    const Object& dialog =
        engine.views.Instantiate("SystemDialog", loader.Require<shell::LoaderCanvas>().Root());
    auto& view = dialog.Require<ui::SystemDialogView>();
    view.SetData(engine.texts.Translate("Window/RunningAlready/Title"),
                 engine.texts.Translate("Window/RunningAlready/Text"),
                 engine.texts.Translate("Window/RunningAlready/Button"), false);
    view.confirmButton->clicked.Subscribe(view.life, [&engine] { engine.loop.Quit(); });
    view.Show();
}

}  // namespace app
