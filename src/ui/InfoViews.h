#pragma once

#include "engine/core/Color.h"
#include "engine/motion/Tween.h"
#include "shell/UIWindow.h"

class Button;
class Fields;
class Graphic;
class Label;

// Views that the main screen can show besides its counters.
namespace ui {

// A sum with a gauge that says how good it is. Nothing shows it yet: it needs its line in MainScreen.view,
// and a system that writes value and colour.
class SummaryStatView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    void SetValue(double value);  // its icon jumps at each new record
    void SetAlertColor(float percent, bool highlightBar);

    Signal<> clicked;

private:
    void Created() override;
    void Enabled() override;
    float MaxDistance() const;

    Ref<Label> _text;
    Ref<Graphic> _radientImage;
    Ref<Graphic> _pointerImage;
    Color _0PercentColor;
    Color _50PercentColor;
    Color _100PercentColor;
    Color _equalizerActiveColor;
    Ref<Object> _goldBar;
    Ref<Object> _goldFx;
    Ref<Button> _btn;
    Ref<Object> _slider;
    Ref<Object> _animateIcon;
    double _prevValue = 0;
    float _prevAlertPercent = -1;
    bool _highliteBar = false;
};

// A line of news that scrolls from right to left. Nothing shows it yet: it needs its line in MainScreen.view,
// and code that has news.
class NewsFeedView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return false; }

    Promise<> ShowText(std::string text);  // done when it has passed; at once while another one runs
    bool IsAnimating() const { return _isAnimating; }

private:
    void Created() override { Stop(); }
    void Disabled() override { Stop(); }
    void Stop();

    Ref<Label> _text;
    float _speed = -100;  // in units a second; its sign doesn't matter
    bool _isAnimating = false;
    Tween _scroll;
};

// How far the player is on the way to more fame, with a bubble that explains it. Nothing shows it yet: an
// offer gets one if offers/OfferIconSystems.cpp spawns it as `PrestigeOffer`, not as `OfferItem`.
class PrestigeProgressorView final : public Component {
public:
    void Visit(Fields& f);

    void ShowBubble();  // or hides it again
    void SetRequiredSoft(std::string softAmount);
    void SetProgress(float progress);  // from 0 to 100
    void PlayPulseAnimation();

private:
    void Created() override;
    void Disabled() override;
    void Write();

    Ref<Object> _fillRect;
    Ref<shell::UIWindow> _bubbleView;
    Ref<Button> _closeButton;
    Ref<Label> _progressText;
    Ref<Label> _bubbleTitleText;
    Ref<Label> _bubbleBodyText;
    Ease _curve = Ease::Linear;  // from progress to fill
    Tween _tween;
    std::string _requiredSoft;
    int _cachedProgress = 0;
};

// A bubble that opens beside the thing that it explains.
class BubbleView final : public shell::UIWindow {
public:
    bool IsModalWindow() const override { return false; }
};

}  // namespace ui
