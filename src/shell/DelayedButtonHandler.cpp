#include "shell/DelayedButtonHandler.h"

#include "engine/core/Clock.h"

namespace shell {

DelayedButtonHandler::DelayedButtonHandler(Clock& clock, Callback<void(bool clickEnabled)> enable)
    : _clock(clock), _enable(std::move(enable)) {}

void DelayedButtonHandler::Start(bool immediate) {
    _clock.Real(immediate ? 0 : backBtnDelay).Then(_delay.Begin(_life), [this] { _enable(true); });
    _enable(false);
}

void DelayedButtonHandler::Stop() { _delay.End(); }

}  // namespace shell
