#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Phase.h"

class Clock;
class Stage;
class Touch;

namespace shell {

// Keeps buttons disabled that take real money or lead to those that do, until the player has stopped tapping:
// the first taps were meant for what stood there before. The wait begins anew when a window over them closes.
class PriceDelay {
public:
    PriceDelay(Clock& clock, Stage& stage, const Touch& touch, Callback<void(bool isEnabled)> enable);

    void Start(Lifetime& visit);  // when the visit ends, the buttons stay as they are

private:
    void Wait();
    void EnableAfter(double seconds);

    Clock& _clock;
    Stage& _stage;
    const Touch& _touch;
    Callback<void(bool)> _enable;
    Phase _visit;
    Phase _delay;
};

}  // namespace shell
