#pragma once

#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string>
#include <string_view>

class BigInt;
class Button;
class Label;

namespace ui {

// Shows how much the player has of one currency. The subclass says which.
class CurrencyView : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    // The text jumps a little, even if the amount hasn't changed, unless some of it is hidden.
    void SetValue(double value, double hidden = 0);
    void SetValue(const BigInt& value, double hidden = 0);

    // Counts the gain of this frame, or else the next one, piece by piece as `count` pieces arrive. The same
    // goes for an `earlier` amount, which the player already had while something lay over the counter.
    void AwaitPieces(int count, double earlier = 0);
    void PieceArrived();
    void AwaitNothing();  // the other pieces are gone: shows the whole amount at once

    void SetButtonEnabled(bool enabled);  // shows the plus, if there is one
    Signal<> plusClicked;

    Vec2 IconPosition() const;                       // in the root's coordinates
    virtual std::string_view PieceName() const = 0;  // of what flies into it

protected:
    void Created() override;
    void Play(std::string_view clip) const;
    void SetIcon(std::string_view picture) const;

private:
    void LateUpdate(float deltaTime) override;
    void SetValue(double value, std::string text);
    void ShowValue();

    Ref<Object> _icon;
    Ref<Label> _text;
    OptionalRef<Button> _plusBtn;
    float _durationAnimation = .3f;    // of the jump of a counter when its number changes, in seconds
    float _punchScaleAnimation = .1f;  // how much larger the number gets in it
    Vec2 _scale{1, 1};                 // of the text at rest
    Tween _tween;

    double _value = 0;
    std::string _valueText;
    double _gained = 0;  // in this frame
    double _awaited = 0;
    int _pieces = 0;   // that bring the awaited amount
    float _waits = 0;  // seconds, in case some never arrive
};

class SoftCurrencyView final : public CurrencyView {
    void Created() override;  // it shakes when a price can't be paid
    std::string_view PieceName() const override { return "coin"; }
};
class HardCurrencyView final : public CurrencyView {
    std::string_view PieceName() const override { return "gem"; }
};
class PieCurrencyView final : public CurrencyView {
public:
    void ShowThoseOfEvent(bool isInEvent);  // its town has pies of its own

private:
    std::string_view PieceName() const override { return _isInEvent ? "pie-misty" : "pie"; }

    bool _isInEvent = false;
};

}  // namespace ui
