#pragma once

#include "engine/core/Callback.h"
#include "engine/stage/Button.h"

namespace ui {

// For cards that are reused: a tap calls whatever `action` holds at that moment, if anything.
inline void CallOnTap(Button& button, Lifetime& life, const Callback<void()>& action) {
    button.clicked.Subscribe(life, [&action] {
        if (action) {
            action();
        }
    });
}

}  // namespace ui
