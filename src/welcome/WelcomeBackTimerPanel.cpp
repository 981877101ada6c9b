#include "welcome/WelcomeBackTimerPanel.h"

#include "engine/core/DateTime.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "engine/stage/ViewFiller.h"
#include "foundation/FormattingUtils.h"
#include "foundation/TimeFormat.h"

#include <algorithm>

namespace welcome {

void WelcomeBackTimerPanel::Visit(Fields& f) {
    f("workedText", _workedText)("timerMarksTxt", _timerMarksTxt)("progressBarRect", _progressBarRect);
    f("unlockedColor", _unlockedColor)("lockedColor", _lockedColor);
}

void WelcomeBackTimerPanel::SetProgress(double seconds, int maxHours) {
    const double part = maxHours > 0 ? seconds / (maxHours * Duration::secondsInHour) : 1;
    const Localisation& texts = Owner().OnStage().looks->texts;
    const auto marks = static_cast<int>(_timerMarksTxt.size());
    for (int i = 0; i < marks; ++i) {
        const bool reached = part >= static_cast<double>(i + 1) / marks;
        const std::string hours =
            foundation::HoursToLabel(static_cast<double>(maxHours * (i + 1)) / marks, texts);
        _timerMarksTxt[static_cast<std::size_t>(i)]->SetText(
            foundation::GetColoredRichText(hours, reached ? _unlockedColor : _lockedColor));
    }
    if (part < 1) {
        _workedText->SetTerm("Window/WelcomeBack/Working");
    } else {
        _workedText->SetText(
            texts.Translate("Window/WelcomeBack/Full",
                            {foundation::SecondsToWords(maxHours * Duration::secondsInHour, texts)}));
    }
    _progressBarRect->place.part.x = static_cast<float>(std::clamp(part, 0., 1.));
}

}  // namespace welcome

template<>
Type Describe<welcome::WelcomeBackTimerPanel>() {
    return Class<welcome::WelcomeBackTimerPanel>("Welcome.WelcomeBackTimerPanel");
}
