#pragma once

#include "shell/UIWindow.h"

class Fields;

namespace shell {
class CloseableView;
}

namespace ui {
class SettingsToggleButton;
}

namespace account {

// Urges the player to sign in.
class ForceLoginView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Ref<shell::CloseableView> closeableView;
    Ref<ui::SettingsToggleButton> btLogin;

private:
    void Created() override;
};

}  // namespace account
