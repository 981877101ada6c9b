#pragma once

#include "engine/core/Callback.h"
#include "engine/stage/Button.h"

namespace ui {

// For cards that serve one user after another: a tap calls what `action` holds at that moment, if anything.
inline void CallOnTap(Button& button, Lifetime& life, const Callback<void()>& action) {
    button.clicked.Subscribe(life, [&action] {
        if (action) {
            action();
        }
    });
}

}  // namespace ui
