#pragma once

#include "engine/core/Signal.h"
#include "shell/UIWindow.h"

#include <string>

class Button;
class Fields;
class TextField;

namespace account {

// Lets a developer choose the game server. Nothing shows it yet: a build names its server in settings.json,
// and the code that shows this window has to pass the choice on to shell::UriConfig.
class NetworkConfigView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    const std::string& GetCustomUrlText() const;

    // Each hides the window.
    Signal<> localClick;
    Signal<> devClick;
    Signal<> prodClick;
    Signal<> customClick;

private:
    void Created() override;

    Ref<Button> _btLocal;
    Ref<Button> _btDev;
    Ref<Button> _btProd;
    Ref<Button> _btCustom;
    Ref<TextField> _customServerUrl;
};

}  // namespace account
