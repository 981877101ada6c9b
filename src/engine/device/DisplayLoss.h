#pragma once

#include "engine/core/Callback.h"

// Some displays end the program when they go away, from within any call that draws or asks for events. This
// is called before; an empty callback takes it back.
void OnDisplayLoss(Callback<void()> lastWork);

// They also end it when they refuse something. While this lives, only who has asked hears of that.
class DisplayMayRefuse {
public:
    DisplayMayRefuse();
    ~DisplayMayRefuse();
    DisplayMayRefuse(const DisplayMayRefuse&) = delete;

private:
    using Handler = int (*)(void* display, void* complaint);

    Handler _before = nullptr;
};
