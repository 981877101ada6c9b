#include "shell/LoaderController.h"

#include "engine/stage/Button.h"
#include "shell/ForceUpdateView.h"
#include "shell/LoaderView.h"

namespace shell {

LoaderController::LoaderController(ViewContainer<LoaderView> loader,
                                   ViewContainer<ForceUpdateView> forceUpdate)
    : _loader(loader), _forceUpdate(forceUpdate) {}

bool LoaderController::LoaderVisible() const { return _loader->IsVisible(); }

Promise<> LoaderController::ShowLoader() {
    if (LoaderVisible()) {
        return {};
    }
    _loader->SetBgVisible(true);
    return _loader->Show();
}

// Hides the loader even while it is still appearing: it would stay for ever otherwise.
Promise<> LoaderController::Hide() { return _loader->Hide(); }

void LoaderController::SetProgressValue(float value) { _loader->SetProgressValue(value); }
void LoaderController::SetVersion(std::string_view version) { _loader->SetVersion(version); }
void LoaderController::SetBgVisible(bool visible) { _loader->SetBgVisible(visible); }
void LoaderController::SetLoaderBgImage(std::string_view name) { _loader->SetLoaderBgImage(name); }
void LoaderController::SetDefaultLoaderBgImage() { _loader->SetDefaultLoaderBgImage(); }

void LoaderController::ShowForceUpdateDialog(Callback<void()> update) {
    Button& button = *_forceUpdate->btUpdate;
    button.clicked.Subscribe(button.life, std::move(update));
    _forceUpdate->Show();
}

}  // namespace shell

template<>
Type Describe<shell::LoaderController>() {
    return Class<shell::LoaderController>("Shell.LoaderController")
        .Needs<shell::ViewContainer<shell::LoaderView>, shell::ViewContainer<shell::ForceUpdateView>>();
}
