#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Phase.h"

class Clock;
class Touch;

namespace shell {

// Keeps the buttons of a window disabled for a moment, so that nobody uses them by accident when the window
// has just appeared.
class DelayedButtonHandler {
public:
    static constexpr double backBtnDelay = 1.5;  // seconds of real time until they can be tapped

    DelayedButtonHandler(Clock& clock, Callback<void(bool clickEnabled)> enable);
    // For buttons that take real money or lead to those that do: they also wait until the player has stopped
    // tapping for that long.
    DelayedButtonHandler(Clock& clock, const Touch& touch, Callback<void(bool clickEnabled)> enable);

    // Disables the buttons at once and enables them later; `immediate`: in the next frame.
    void Start(bool immediate);
    void Stop();  // the buttons stay as they are

private:
    void EnableAfter(double seconds);

    Clock& _clock;
    const Touch* _touch = nullptr;
    Callback<void(bool)> _enable;
    Lifetime _life;
    Phase _delay;
    double _pause = 0;
};

}  // namespace shell
