#include "shelter/OfflineIncomePopup.h"

#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "foundation/ScientificNotation.h"
#include "foundation/TimeFormat.h"
#include "ui/PaymentButtons.h"

namespace shelter {

void OfflineIncomePopup::Visit(Fields& f) {
    f("hours", _hours)("filledPart", _filledPart)("reward", _reward)("receiveButton", receiveButton);
    f("buttons", buttons)("withAdText", _withAdText)("noAdsText", _noAdsText);
}

void OfflineIncomePopup::SetViewData(double currentOfflineHours, double maxOfflineHours,
                                     double defaultRewardVolume) {
    const Localisation& texts = Owner().OnStage().looks->texts;
    const double hoursBetween = maxOfflineHours / static_cast<double>(_hours.size() - 1);
    for (std::size_t k = 0; k < _hours.size(); ++k) {
        _hours[k]->SetText(foundation::HoursToLabel(static_cast<double>(k) * hoursBetween, texts));
    }
    _reward->SetText("<sprite name=money> " + foundation::ToShortString(defaultRewardVolume));
    _filledPart->place.part.x = static_cast<float>(currentOfflineHours / maxOfflineHours);
}

void OfflineIncomePopup::SetVideoMultiplier(float multiplier) {
    const Localisation& texts = Owner().OnStage().looks->texts;
    const std::string factor = ToText(multiplier);
    _withAdText->SetText(texts.Translate("Window/WelcomeBack/GetXMultiplier", {factor}));
    _noAdsText->SetText(texts.Translate("Window/WelcomeBack/NoAdsGetXMultiplier", {factor}));
}

}  // namespace shelter

template<>
Type Describe<shelter::OfflineIncomePopup>() {
    return Class<shelter::OfflineIncomePopup>("Shelter.OfflineIncomePopup");
}
