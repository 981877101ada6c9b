#include "shell/PriceDelay.h"

#include "engine/core/Clock.h"
#include "engine/stage/Stage.h"
#include "engine/stage/Touch.h"

namespace shell {

namespace {

constexpr double pause = 1.5;  // seconds of real time without a tap

}  // namespace

PriceDelay::PriceDelay(Clock& clock, Stage& stage, const Touch& touch, Callback<void(bool isEnabled)> enable)
    : _clock(clock), _stage(stage), _touch(touch), _enable(std::move(enable)) {}

void PriceDelay::Start(Lifetime& visit) {
    _stage.frontChanges.Subscribe(_visit.Begin(visit), [this](bool isNew) {
        if (!isNew) {
            Wait();
        }
    });
    Wait();
}

void PriceDelay::Wait() {
    EnableAfter(pause);
    _enable(false);
}

void PriceDelay::EnableAfter(double seconds) {
    _clock.Real(seconds).Then(_delay.Begin(_visit.Life()), [this] {
        const double left = pause - _touch.UntouchedFor();
        left > 0 ? EnableAfter(left) : _enable(true);
    });
}

}  // namespace shell
