#include "ui/StroberAdsView.h"

#include "engine/stage/Button.h"

namespace ui {

void StroberAdsView::Visit(Fields& f) {
    f("button", _button)("content", _content)("strober", _strober)("adImageBtn", _adImageBtn);
}

void StroberAdsView::SetAdsView(bool isAvailable) {
    _strober->SetActive(!isAvailable);
    _content->SetActive(isAvailable);
    _button->SetInteractable(isAvailable);
    if (_adImageBtn) {
        _adImageBtn->SetInteractable(isAvailable);
    }
    if (isAvailable) {
        _pulse.Kill();
    } else if (!_pulse.Running()) {
        _strober->scale = {1, 1};
        _pulse = Tween(ScaleTo(*_strober, {1.2f, 1.2f}, .5f, Ease::InOutSine))
                     .Loops(-1, Tween::Loop::BackAndForth)
                     .InRealTime();
    }
}

}  // namespace ui

template<>
Type Describe<ui::StroberAdsView>() {
    return Class<ui::StroberAdsView>("Ui.StroberAdsView");
}
