#include "ui/PaymentButtons.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "ui/StroberAdsView.h"

namespace ui {

void PaymentButtons::Visit(Fields& f) {
    f("video", _video)("withoutVideo", _withoutVideo)("anotherPrice", _anotherPrice)("price", _price);
}

void PaymentButtons::Created() {
    for (Button* button : {&_video->AdButton(), _withoutVideo.Get()}) {
        button->clicked.Subscribe(life, [this] { clicked.Raise(Payment::Video); });
    }
    if (_anotherPrice) {
        _anotherPrice->clicked.Subscribe(life, [this] { clicked.Raise(Payment::AnotherPrice); });
    }
}

void PaymentButtons::Show(bool isNoAds, bool hasVideos) {
    _video->Owner().SetActive(!isNoAds && hasVideos);
    _withoutVideo->Owner().SetActive(isNoAds);
    if (_anotherPrice) {
        _anotherPrice->Owner().SetActive(!isNoAds);
    }
}

void PaymentButtons::SetAvailableAds(bool isAvailable) { _video->SetAdsView(isAvailable); }
void PaymentButtons::SetAnotherPrice(std::string_view price) { _price->SetText(price); }
void PaymentButtons::EnableAnotherPrice(bool isEnabled) { _anotherPrice->SetInteractable(isEnabled); }

}  // namespace ui

template<>
Type Describe<ui::PaymentButtons>() {
    return Class<ui::PaymentButtons>("Ui.PaymentButtons");
}
