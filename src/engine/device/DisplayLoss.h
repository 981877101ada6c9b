#pragma once

#include "engine/core/Callback.h"

// Some displays end the program when they go away, from within any call that draws or asks for events.
// `lastWork` is called before that; an empty callback takes it back.
void OnDisplayLoss(Callback<void()> lastWork);

// They also end it when they refuse a request. While this object lives, only the requesting caller hears of
// it.
class DisplayMayRefuse {
public:
    DisplayMayRefuse();
    ~DisplayMayRefuse();
    DisplayMayRefuse(const DisplayMayRefuse&) = delete;

private:
    using Handler = int (*)(void* display, void* complaint);

    Handler _before = nullptr;
};
