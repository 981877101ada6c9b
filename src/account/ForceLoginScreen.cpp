#include "account/ForceLoginScreen.h"

#include "account/ForceLoginView.h"
#include "account/LoginScreen.h"
#include "engine/core/Clock.h"
#include "shell/CloseableView.h"
#include "ui/SettingsToggleButton.h"

namespace account {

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

}  // namespace account

template<>
Type Describe<account::ForceLoginScreen>() {
    using namespace account;
    return Class<ForceLoginScreen>("Account.ForceLoginScreen")
        .Needs<Lifetime, LoginScreen, shell::ViewContainer<ForceLoginView>, Clock>();
}
