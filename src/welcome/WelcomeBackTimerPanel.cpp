#include "welcome/WelcomeBackTimerPanel.h"

#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "engine/stage/ViewFiller.h"
#include "foundation/FormattingUtils.h"

#include <algorithm>

namespace welcome {

void WelcomeBackTimerPanel::Visit(Fields& f) {
    f("timerMarksTxt", _timerMarksTxt)("progressBarRect", _progressBarRect);
    f("unlockedColor", _unlockedColor)("lockedColor", _lockedColor);
}

void WelcomeBackTimerPanel::SetProgress(double seconds, int maxHours) {
    const double part = maxHours > 0 ? seconds / (maxHours * 3600.) : 1;
    const std::string unit = Owner().OnStage().looks->texts.Translate("timer/h");
    const auto marks = static_cast<int>(_timerMarksTxt.size());
    for (int i = 0; i < marks; ++i) {
        const bool reached = part >= static_cast<double>(i + 1) / marks;
        const std::string hours = ToText(static_cast<float>(maxHours * (i + 1)) / static_cast<float>(marks));
        _timerMarksTxt[static_cast<std::size_t>(i)]->SetText(
            foundation::GetColoredRichText(hours + unit, reached ? _unlockedColor : _lockedColor));
    }
    _progressBarRect->place.part.x = static_cast<float>(std::clamp(part, 0., 1.));
}

}  // namespace welcome

template<>
Type Describe<welcome::WelcomeBackTimerPanel>() {
    return Class<welcome::WelcomeBackTimerPanel>("Welcome.WelcomeBackTimerPanel");
}
