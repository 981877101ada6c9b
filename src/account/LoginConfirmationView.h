#pragma once

#include "shell/UIWindow.h"

#include <string_view>

class Button;
class Fields;
class Label;

namespace shell {
class CloseableView;
}

namespace account {

// Warns the player before the account changes.
class LoginConfirmationView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    void SetMessage(std::string_view term);

    Ref<shell::CloseableView> closeableView;
    Ref<Button> btContinue;

private:
    Ref<Label> _txtMessage;
};

}  // namespace account
