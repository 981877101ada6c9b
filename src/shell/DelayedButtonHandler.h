#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Phase.h"

class Clock;

namespace shell {

// Keeps the buttons that close a window disabled for a moment, so that nobody uses them by accident when the
// window has just appeared. Prices wait longer, see PriceDelay.
class DelayedButtonHandler {
public:
    static constexpr double backBtnDelay = 1.5;  // seconds of real time until they can be tapped

    DelayedButtonHandler(Clock& clock, Callback<void(bool clickEnabled)> enable);

    // Disables the buttons at once and enables them later; `immediate`: in the next frame.
    void Start(bool immediate);
    void Stop();  // the buttons stay as they are

private:
    Clock& _clock;
    Callback<void(bool)> _enable;
    Lifetime _life;
    Phase _delay;
};

}  // namespace shell
