#include "welcome/WelcomeBackTimerPanel.h"

#include "engine/device/Localisation.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "engine/stage/ViewFiller.h"
#include "foundation/FormattingUtils.h"
#include "foundation/TimeFormat.h"
#include "world/Player.h"

#include <algorithm>
#include <cmath>

namespace welcome {

namespace {

// "8 hours", but "1h 20m": nobody reads seconds here.
std::string InWords(double seconds, const Localisation& texts) {
    constexpr double minute = 60;
    const double rounded = std::floor(seconds / minute) * minute;
    return std::fmod(rounded, Duration::secondsInHour) == 0 ? foundation::SecondsToWords(rounded, texts)
                                                            : foundation::SecondsToLabel(rounded, texts);
}

}  // namespace

void WelcomeBackTimerPanel::Visit(Fields& f) {
    f("workedText", _workedText)("timerMarksTxt", _timerMarksTxt)("progressBarRect", _progressBarRect);
    f("unlockedColor", _unlockedColor)("lockedColor", _lockedColor);
}

void WelcomeBackTimerPanel::Show(const world::UnclaimedIncome& earned, int maxHours) {
    const double paid = earned.earning;
    const double limit = maxHours * Duration::secondsInHour;
    const double limits = limit > 0 ? std::max(1., std::ceil(paid / limit)) : 1;
    const double part = limit > 0 ? paid / (limit * limits) : 1;
    ShowMarks(part, maxHours * limits);
    _progressBarRect->place.part.x = static_cast<float>(part);
    ShowWork(earned, maxHours);
}

void WelcomeBackTimerPanel::ShowWork(const world::UnclaimedIncome& earned, int maxHours) {
    const Localisation& texts = Owner().OnStage().looks->texts;
    const double paid = earned.earning;
    if (earned.away <= earned.earning) {
        _workedText->SetTerm("Window/WelcomeBack/Working");
    } else if (paid < maxHours * Duration::secondsInHour) {  // the player has bought more hours since
        _workedText->SetText(
            texts.Translate("Window/WelcomeBack/MoreNextTime",
                            {InWords(paid, texts), foundation::HoursToLabel(maxHours, texts)}));
    } else {
        _workedText->SetText(texts.Translate("Window/WelcomeBack/Full", {InWords(paid, texts)}));
    }
}

void WelcomeBackTimerPanel::ShowMarks(double part, double maxHours) {
    const Localisation& texts = Owner().OnStage().looks->texts;
    const auto marks = static_cast<int>(_timerMarksTxt.size());
    for (int i = 0; i < marks; ++i) {
        const bool reached = part >= static_cast<double>(i + 1) / marks;
        const std::string hours = foundation::HoursToLabel(maxHours * (i + 1) / marks, texts);
        _timerMarksTxt[static_cast<std::size_t>(i)]->SetText(
            foundation::GetColoredRichText(hours, reached ? _unlockedColor : _lockedColor));
    }
}

}  // namespace welcome

template<>
Type Describe<welcome::WelcomeBackTimerPanel>() {
    return Class<welcome::WelcomeBackTimerPanel>("Welcome.WelcomeBackTimerPanel");
}
