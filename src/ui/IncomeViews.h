#pragma once

#include "engine/core/Color.h"
#include "engine/core/Signal.h"
#include "engine/motion/Tween.h"
#include "shell/UIWindow.h"

class Button;
class Fields;
class Label;

// Small texts about what the farm earns.
namespace ui {

// All counters of the main screen, for code that needs their place.
class CurrencyPanelView final : public shell::UIWindow {
public:
    bool IsModalWindow() const override { return false; }
};

// Nothing shows it yet: it needs its line in MainScreen.view, and a system that writes the value.
class FameMultView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    void SetValue(double value);  // "x2.5"

private:
    Ref<Label> _text;
};

// Nothing shows it yet: it needs its line in MainScreen.view, and a system that writes the value.
class IdleIncomeView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    void SetValue(double value);  // per second

private:
    Ref<Label> _text;
};

// Warns of a farm that earns much less than it could. Nothing shows it yet: it needs its line in the view
// that warns, and code that compares.
class DecreasedIncomeView final : public Component {
public:
    void Visit(Fields& f);

    void Show(float percent);  // the missing part, from 0 to 1; a small one isn't shown
    void Hide();

    Signal<> clicked;

private:
    void Created() override;
    void Enabled() override;
    void Disabled() override;

    Ref<Label> _decreasedTxt;
    Ref<Button> _btn;
    Color _30PercentColor;
    Color _60PercentColor;
    Tween _pulse;
};

}  // namespace ui
