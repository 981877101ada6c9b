#include "shelter/OfflineIncomePopup.h"

#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "foundation/ScientificNotation.h"
#include "foundation/TimeFormat.h"
#include "ui/StroberAdsView.h"

namespace shelter {

void OfflineIncomePopup::Visit(Fields& f) {
    f("hours", _hours)("filledPart", _filledPart)("reward", _reward)("receiveButton", receiveButton);
    f("withAdButton", _withAdButton)("withAdText", _withAdText)("noAdsButton", _noAdsButton);
    f("noAdsText", _noAdsText);
}

void OfflineIncomePopup::Created() {
    for (Button* button : {&_withAdButton->AdButton(), _noAdsButton.Get()}) {
        button->clicked.Subscribe(life, [this] { multiplied.Raise(); });
    }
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

void OfflineIncomePopup::SetNoAds(bool isNoAds, bool hasVideos) {
    _noAdsButton->Owner().SetActive(isNoAds);
    _withAdButton->Owner().SetActive(!isNoAds && hasVideos);
}

void OfflineIncomePopup::SetAvailableAds(bool isAvailable) { _withAdButton->SetAdsView(isAvailable); }

}  // namespace shelter

template<>
Type Describe<shelter::OfflineIncomePopup>() {
    return Class<shelter::OfflineIncomePopup>("Shelter.OfflineIncomePopup");
}
