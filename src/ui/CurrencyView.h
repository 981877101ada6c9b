#pragma once

#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string>

class BigInt;
class Button;
class Label;

namespace ui {

// Shows how much the player has of one currency. The class of a counter says of which.
class CurrencyView : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    // The text jumps a little, also when the amount is what it was.
    void SetValue(double value);
    void SetValue(const BigInt& value);

    void SetButtonEnabled(bool enabled);  // shows the plus, if there is one
    Signal<> plusClicked;

private:
    void Created() override;
    void SetText(const std::string& text);

    Ref<Label> _text;
    OptionalRef<Button> _plusBtn;
    float _durationAnimation = .3f;
    float _punchScaleAnimation = .1f;
    Vec2 _scale{1, 1};  // of the text at rest
    Tween _tween;
};

class SoftCurrencyView final : public CurrencyView {};
class HardCurrencyView final : public CurrencyView {};
class PieCurrencyView final : public CurrencyView {};

}  // namespace ui
