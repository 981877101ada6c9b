#pragma once

#include "shell/UIWindow.h"

class Button;
class Fields;

namespace account {

// Says that the game server can't be reached. Its button hides it; the caller then tries again.
class ReconnectView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

private:
    void Created() override;

    Ref<Button> _btContinue;
};

}  // namespace account
