#pragma once

#include "persistence/RemoteLogin.h"
#include "shell/UIWindow.h"

#include <optional>

class Fields;

namespace shell {
class CloseableView;
}

namespace ui {
class SettingsToggleButton;
}

namespace account {

// A switch for each kind of account that the player can sign in with.
class LoginView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    void SetLoggedIn(std::optional<persistence::RemoteLoginType> loginType);

    Ref<shell::CloseableView> closeableView;
    Ref<ui::SettingsToggleButton> btFacebook;
    Ref<ui::SettingsToggleButton> btApple;
};

}  // namespace account
