#include "shell/DelayedButtonHandler.h"

#include "engine/core/Clock.h"
#include "engine/stage/Touch.h"

namespace shell {

DelayedButtonHandler::DelayedButtonHandler(Clock& clock, Callback<void(bool clickEnabled)> enable)
    : _clock(clock), _enable(std::move(enable)) {}

DelayedButtonHandler::DelayedButtonHandler(Clock& clock, const Touch& touch,
                                           Callback<void(bool clickEnabled)> enable)
    : _clock(clock), _touch(&touch), _enable(std::move(enable)) {}

void DelayedButtonHandler::Start(bool immediate) {
    _pause = immediate ? 0 : backBtnDelay;
    EnableAfter(_pause);
    _enable(false);
}

void DelayedButtonHandler::EnableAfter(double seconds) {
    _clock.Real(seconds).Then(_delay.Begin(_life), [this] {
        const double left = _touch ? _pause - _touch->UntouchedFor() : 0;
        left > 0 ? EnableAfter(left) : _enable(true);
    });
}

void DelayedButtonHandler::Stop() { _delay.End(); }

}  // namespace shell
