#include "account/LoginScreen.h"

#include "account/IRemoteProfileController.h"
#include "account/LoginConfirmationScreen.h"
#include "account/LoginView.h"
#include "engine/stage/Object.h"
#include "persistence/UserLoginService.h"
#include "shell/CloseableView.h"
#include "ui/SettingsToggleButton.h"

namespace account {

using persistence::RemoteLoginType;

Promise<> LoginScreen::DoShow(Lifetime& visit) {
    LoginView& view = *_view;
    view.closeableView->closeClicked.Subscribe(visit, [this] { Hide(); });
    view.btFacebook->clicked.Subscribe(visit, [this] { SwitchLogin(RemoteLoginType::Facebook); });
    view.btApple->clicked.Subscribe(visit, [this] { SwitchLogin(RemoteLoginType::Apple); });
    view.btApple->Owner().SetActive(false);  // not on this platform
    UpdateView();
    return view.Show();
}

Promise<> LoginScreen::DoHide() { return _view->Hide(); }

void LoginScreen::UpdateView() const {
    const auto& user = _logins.UserId();
    _view->SetLoggedIn(user ? std::optional(user->loginType) : std::nullopt);
}

Promise<> LoginScreen::SwitchLogin(RemoteLoginType loginType) {
    if (_logins.UserId()) {
        const bool signsOut = _logins.UserId()->loginType == loginType;
        if (!co_await _confirmation.Ask(signsOut ? "Window/Login/Warning/Text/SignOut"
                                                 : "Window/Login/Warning/Text/SignIn")) {
            co_return;
        }
        if (signsOut) {
            _logins.LogOut();
            UpdateView();
            co_return;
        }
    }
    if (_remoteProfile) {
        co_await _remoteProfile->LoginAndSyncProfileAsync(loginType);
    }
    UpdateView();
}

}  // namespace account

template<>
Type Describe<account::LoginScreen>() {
    using namespace account;
    return Class<LoginScreen>("Account.LoginScreen")
        .Needs<Lifetime, LoginConfirmationScreen, Maybe<IRemoteProfileController>,
               persistence::UserLoginService, shell::ViewContainer<LoginView>>();
}
