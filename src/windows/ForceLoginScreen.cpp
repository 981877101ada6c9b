#include "windows/ForceLoginScreen.h"

#include "engine/core/Clock.h"
#include "shell/CloseableView.h"
#include "ui/SettingsToggleButton.h"
#include "windows/ForceLoginView.h"
#include "windows/LoginScreen.h"

namespace windows {

ForceLoginScreen::ForceLoginScreen(Lifetime& scopeLife, LoginScreen& login,
                                   shell::ViewContainer<ForceLoginView> view, Clock& clock)
    : UIScreen(scopeLife), _login(login), _view(view), _delayedButtonHandler(clock, [this](bool enabled) {
          _view->closeableView->SetCloseEnabled(enabled);
      }) {}

Promise<> ForceLoginScreen::DoShow(Lifetime& visit) {
    ForceLoginView& view = *_view;
    view.closeableView->closeClicked.Subscribe(visit, [this] { Hide(); });
    view.btLogin->clicked.Subscribe(visit, [this] { _login.Show(); });
    _delayedButtonHandler.Start(false);
    return view.Show();
}

Promise<> ForceLoginScreen::DoHide() {
    _delayedButtonHandler.Stop();
    return _view->Hide();
}

}  // namespace windows

template<>
Type Describe<windows::ForceLoginScreen>() {
    using namespace windows;
    return Class<ForceLoginScreen>("Windows.ForceLoginScreen")
        .Needs<Lifetime, LoginScreen, shell::ViewContainer<ForceLoginView>, Clock>();
}
