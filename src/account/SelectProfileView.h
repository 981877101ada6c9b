#pragma once

#include "shell/UIWindow.h"

class Button;
class Fields;

namespace account {

class ProfileWidget;

// Two copies of a profile side by side. The window closes only when the player has chosen one.
class SelectProfileView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Ref<ProfileWidget> leftProfileWidget;
    Ref<ProfileWidget> rightProfileWidget;
    Ref<Button> btLeftSelect;
    Ref<Button> btRightSelect;
};

}  // namespace account
