#pragma once

#include "shell/ViewContainer.h"
#include "ui/UIScreen.h"

#include <string>

namespace account {

class LoginConfirmationView;

// Asks whether the player really wants to change the account, or to sign out.
class LoginConfirmationScreen final : public ui::UIScreen {
public:
    LoginConfirmationScreen(Lifetime& scopeLife, shell::ViewContainer<LoginConfirmationView> view)
        : UIScreen(scopeLife), _view(view) {}

    Promise<bool> Ask(std::string messageTerm);  // whether the player wants to go on

private:
    Promise<> DoShow(Lifetime& visit) override;
    Promise<> DoHide() override;

    shell::ViewContainer<LoginConfirmationView> _view;
    bool _canContinue = false;
};

}  // namespace account
