#include "ui/CurrencyView.h"

#include "engine/core/BigInt.h"
#include "engine/stage/Button.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/IClipPlayer.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "foundation/ScientificNotation.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace ui {

namespace {

constexpr float longestFlight = 2;  // seconds that a counter waits for coins on their way to it

// The letters after a large amount are set apart from its digits: zero and O look alike, and if the letters
// in 15 OO were only smaller, they would read as cents.
template<class Number>
std::string TextOf(const Number& amount) {
    const auto [digits, letters] = foundation::Shorten(amount);
    return letters.empty() ? digits : digits + " <style=sun><size=80%>" + letters;
}

}  // namespace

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

void SoftCurrencyView::Created() {
    CurrencyView::Created();
    Owner().OnStage().refused.Subscribe(life, [this](std::string_view why) {
        if (why == "not_enough_money") {
            Play("lack");
        }
    });
}

void CurrencyView::SetValue(double value, double hidden) {
    const double told = std::max(0., value - hidden);
    if (hidden == 0 || told != _value) {
        SetValue(told, TextOf(told));
    }
}
void CurrencyView::SetValue(const BigInt& value, double hidden) {
    if (hidden > 0) {
        SetValue(value.ToDouble(), hidden);
    } else {
        SetValue(value.ToDouble(), TextOf(value));
    }
}

void CurrencyView::SetValue(double value, std::string text) {
    const double gain = std::max(0., value - _value);
    (_pieces > 0 && _awaited <= 0 ? _awaited : _gained) += gain;
    _value = value;
    _valueText = std::move(text);
    if (_awaited > _value) {  // the player has already spent some of it
        _awaited = 0;
        _pieces = 0;
    }
    ShowValue();
}

void CurrencyView::ShowValue() {
    _text->SetText(_awaited > 0 ? TextOf(std::max(0., std::floor(_value - _awaited))) : _valueText);
    _tween.Kill();
    _text->Owner().scale = _scale;
    if (IsEnabled()) {
        _tween = Tween(PunchScale(_text->Owner(), _scale * _punchScaleAnimation, _durationAnimation));
    }
}

void CurrencyView::AwaitPieces(int count, double earlier) {
    _awaited += std::exchange(_gained, 0) + earlier;
    _pieces += count;
    _waits = longestFlight;
    ShowValue();
}

void CurrencyView::PieceArrived() {
    Play("bump");
    if (_pieces > 0) {
        _awaited -= _awaited / _pieces;
        --_pieces;
        ShowValue();
    }
}

void CurrencyView::AwaitNothing() {
    if (std::exchange(_pieces, 0) > 0) {
        _awaited = 0;
        ShowValue();
    }
}

void CurrencyView::LateUpdate(float deltaTime) {
    _gained = 0;
    _waits -= deltaTime;
    if (_waits < 0) {
        AwaitNothing();
    }
}

void CurrencyView::Play(std::string_view clip) const {
    if (IClipPlayer* moves = FindPlayer(Owner(), clip)) {
        moves->PlayClip(clip);
    }
}

void CurrencyView::SetIcon(std::string_view picture) const { _icon->GetGraphic()->SetPicture(picture); }

void PieCurrencyView::ShowThoseOfEvent(bool isInEvent) {
    _isInEvent = isInEvent;
    SetIcon(isInEvent ? "icon-pie-misty" : "icon-pie");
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
