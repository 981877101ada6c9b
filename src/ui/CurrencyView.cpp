#include "ui/CurrencyView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "foundation/ScientificNotation.h"

namespace ui {

void CurrencyView::Visit(Fields& f) {
    f("icon", _icon)("text", _text)("plusBtn", _plusBtn);
    f("durationAnimation", _durationAnimation)("punchScaleAnimation", _punchScaleAnimation);
}

void CurrencyView::Created() {
    if (_plusBtn) {
        _plusBtn->clicked.Subscribe(life, [this] { plusClicked.Raise(); });
    }
    SetButtonEnabled(false);
}

void CurrencyView::SetValue(double value) { SetText(foundation::ToShortString(value)); }
void CurrencyView::SetValue(const BigInt& value) { SetText(foundation::ToShortString(value)); }

void CurrencyView::SetText(const std::string& text) {
    _text->SetText(text);
    _tween.Kill();
    _text->Owner().scale = _scale;
    if (IsEnabled()) {
        _tween = Tween(PunchScale(_text->Owner(), _scale * _punchScaleAnimation, _durationAnimation));
    }
}

Vec2 CurrencyView::IconPosition() const { return _icon->WorldPosition(); }

void CurrencyView::SetButtonEnabled(bool enabled) {
    if (_plusBtn) {
        _plusBtn->Owner().SetActive(enabled);
    }
}

}  // namespace ui

template<>
Type Describe<ui::SoftCurrencyView>() {
    return Class<ui::SoftCurrencyView>("Ui.SoftCurrencyView");
}
template<>
Type Describe<ui::HardCurrencyView>() {
    return Class<ui::HardCurrencyView>("Ui.HardCurrencyView");
}
template<>
Type Describe<ui::PieCurrencyView>() {
    return Class<ui::PieCurrencyView>("Ui.PieCurrencyView");
}
