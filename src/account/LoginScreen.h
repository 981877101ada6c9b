#pragma once

#include "engine/core/Needs.h"
#include "persistence/RemoteLogin.h"
#include "shell/ViewContainer.h"
#include "ui/UIScreen.h"

namespace persistence {
class UserLoginService;
}

namespace account {

class IRemoteProfileController;
class LoginConfirmationScreen;
class LoginView;

// Lets the player sign in, which links the profile to an account, or out again. Nothing shows it yet: it
// needs an IUserLoginProvider for each kind of account, an IRemoteStorageService and an
// IRemoteProfileController; `btSignIn` of Settings.view active; and SettingsGameState to show it at
// `loginClicked` and to call `SetLoggedIn` of its view. A step of app/LoadState.cpp has to initialise the
// UserLoginService and the remote storage, or each start forgets the account.
class LoginScreen final : public ui::UIScreen {
public:
    LoginScreen(Lifetime& scopeLife, LoginConfirmationScreen& confirmation,
                Maybe<IRemoteProfileController> remoteProfile, persistence::UserLoginService& logins,
                shell::ViewContainer<LoginView> view)
        : UIScreen(scopeLife),
          _confirmation(confirmation),
          _remoteProfile(remoteProfile),
          _logins(logins),
          _view(view) {}

private:
    Promise<> DoShow(Lifetime& visit) override;
    Promise<> DoHide() override;
    Promise<> SwitchLogin(persistence::RemoteLoginType loginType);
    void UpdateView() const;

    LoginConfirmationScreen& _confirmation;
    Maybe<IRemoteProfileController> _remoteProfile;
    persistence::UserLoginService& _logins;
    shell::ViewContainer<LoginView> _view;
};

}  // namespace account
