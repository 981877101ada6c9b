#pragma once

#include "shell/DelayedButtonHandler.h"
#include "shell/ViewContainer.h"
#include "ui/UIScreen.h"

namespace account {

class ForceLoginView;
class LoginScreen;

// Leads to the login screen, and can be closed only after a moment. Nothing uses it yet.
class ForceLoginScreen final : public ui::UIScreen {
public:
    ForceLoginScreen(Lifetime& scopeLife, LoginScreen& login, shell::ViewContainer<ForceLoginView> view,
                     Clock& clock);

private:
    Promise<> DoShow(Lifetime& visit) override;
    Promise<> DoHide() override;

    LoginScreen& _login;
    shell::ViewContainer<ForceLoginView> _view;
    shell::DelayedButtonHandler _delayedButtonHandler;
};

}  // namespace account
