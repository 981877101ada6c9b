#pragma once

#include "shell/UIWindow.h"

class Button;
class Fields;

namespace shell {

// Tells the player that the game is too old to go on. There is no way out but the update: the back key does
// nothing while the game loads. app/LoadState shows it.
class ForceUpdateView final : public UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Ref<Button> btUpdate;
};

}  // namespace shell
