#pragma once

#include "shell/UIWindow.h"

class Button;
class Fields;

namespace ui {
class BadgeController;
}

namespace settings {

// The button that opens the settings.
class EnterSettingsView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    void EnableBadge(bool isEnabled);

    Ref<Button> settingsBtn;

private:
    Ref<ui::BadgeController> _badge;
};

}  // namespace settings
