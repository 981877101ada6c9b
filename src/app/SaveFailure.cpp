#include "engine/core/Needs.h"
#include "engine/core/Turns.h"
#include "engine/stage/Button.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Views.h"
#include "persistence/PlayerProfileService.h"
#include "shell/LoaderCanvas.h"
#include "shell/UIWindowContainer.h"
#include "ui/SystemDialogView.h"

#include <utility>

namespace app {

// Tells the player once in a run that saving has failed, such as on a full disk. Play can go on: each save
// tries again.
class SaveFailure final : public IInitialise {
public:
    SaveFailure(Lifetime& life, persistence::PlayerProfileService& profiles,
                const shell::LoaderCanvas& canvas, Views& views, shell::UIWindowContainer& windows)
        : _life(life), _profiles(profiles), _canvas(canvas), _views(views), _windows(windows) {}

    void OnInitialise() override {
        _profiles.writeFailed.Subscribe(_life, [this] {
            if (!std::exchange(_isTold, true)) {
                Tell();
            }
        });
    }

private:
    void Tell() {
        auto& view = _canvas.CreateChildView("SaveFailed", _views, _windows).Require<ui::SystemDialogView>();
        view.confirmButton->clicked.Subscribe(view.life, [&view] { Destroy(view.Owner()); });
        view.Show();
    }

    Lifetime& _life;
    persistence::PlayerProfileService& _profiles;
    const shell::LoaderCanvas& _canvas;
    Views& _views;
    shell::UIWindowContainer& _windows;
    bool _isTold = false;
};

}  // namespace app

template<>
Type Describe<app::SaveFailure>() {
    return Class<app::SaveFailure>("App.SaveFailure")
        .Needs<Lifetime, persistence::PlayerProfileService, shell::LoaderCanvas, Views,
               shell::UIWindowContainer>();
}
