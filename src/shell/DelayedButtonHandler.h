#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Phase.h"

class Clock;

namespace shell {

// Keeps the close button of a window disabled for a moment, so that nobody closes by accident what has just
// appeared.
class DelayedButtonHandler {
public:
    static constexpr double backBtnDelay = 1.5;  // seconds of real time until the cross can be tapped

    DelayedButtonHandler(Clock& clock, Callback<void(bool clickEnabled)> enable);

    // Disables the button at once and enables it later; `immediate`: in the next frame.
    void Start(bool immediate);
    void Stop();  // the button stays as it is

private:
    Clock& _clock;
    Callback<void(bool)> _enable;
    Lifetime _life;
    Phase _delay;
};

}  // namespace shell
