#include "ui/InfoViews.h"

#include "engine/device/Localisation.h"
#include "engine/stage/Button.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/Label.h"
#include "engine/stage/Looks.h"
#include "engine/stage/Stage.h"
#include "engine/stage/ViewFiller.h"
#include "foundation/ScientificNotation.h"

#include <algorithm>
#include <cmath>

namespace ui {

namespace {

constexpr float changeSeconds = .3f;  // in which a view follows a new value

}  // namespace

void SummaryStatView::Visit(Fields& f) {
    f("text", _text)("radientImage", _radientImage)("pointerImage", _pointerImage);
    f("0PercentColor", _0PercentColor)("50PercentColor", _50PercentColor);
    f("100PercentColor", _100PercentColor)("equalizerActiveColor", _equalizerActiveColor);
    f("goldBar", _goldBar)("goldFx", _goldFx)("btn", _btn)("slider", _slider)("animateIcon", _animateIcon);
}

void SummaryStatView::Created() {
    _text->SetText("0");
    _btn->clicked.Subscribe(life, [this] { clicked.Raise(); });
}

void SummaryStatView::Enabled() {
    _prevAlertPercent = -1;
    _highliteBar = false;
}

float SummaryStatView::MaxDistance() const {
    return _slider->Parent()->Bounds().width - _slider->Bounds().width;
}

void SummaryStatView::SetValue(double value) {
    if (value > _prevValue) {
        _prevValue = value;
        KillTweens(*_animateIcon);
        _animateIcon->scale = {1, 1};
        Tween(PunchScale(*_animateIcon, {.1f, .1f}, changeSeconds));
    }
    _text->SetText(foundation::ToShortString(value));
}

void SummaryStatView::SetAlertColor(float percent, bool highlightBar) {
    constexpr float threshold = .5f;
    constexpr float highlight = 1.5f;
    if (std::abs(percent - _prevAlertPercent) < .01f && highlightBar == _highliteBar) {
        return;
    }
    _prevAlertPercent = percent;
    _highliteBar = highlightBar;
    _goldBar->SetActive(highlightBar);
    _goldFx->SetActive(highlightBar);
    const Color color = highlightBar          ? _equalizerActiveColor
                        : percent > threshold ? Mix(_50PercentColor, _100PercentColor, percent * 2 - 1)
                                              : Mix(_0PercentColor, _50PercentColor, percent * 2);
    const auto bright = [](float part) { return std::min(part * highlight, 1.f); };
    Tween(ColorTo(*_radientImage, color, changeSeconds));
    Tween(
        ColorTo(*_pointerImage, {bright(color.r), bright(color.g), bright(color.b), color.a}, changeSeconds));
    Tween(MoveTo(*_slider, {-MaxDistance() * percent, _slider->place.position.y}, changeSeconds));
}

void NewsFeedView::Visit(Fields& f) { f("text", _text)("speed", _speed); }

void NewsFeedView::Stop() {
    _scroll.Kill();
    if (_text) {  // else all of it is being destroyed
        _text->Owner().SetActive(false);
    }
}

Promise<> NewsFeedView::ShowText(std::string text) {
    if (_isAnimating || IsVisible() || text.empty() || !Owner().Parent()->ActiveInHierarchy()) {
        co_return;
    }
    _isAnimating = true;
    const Ref<NewsFeedView> alive(*this);
    co_await Show();
    Object& line = _text->Owner();
    _text->SetText(text);
    line.SetActive(true);
    const float area = line.Parent()->Bounds().width;
    const float width = _text->SizeFor({}).x;
    line.place.position.x = area;
    const Vec2 end{-width, line.place.position.y};
    _scroll = Tween(MoveTo(line, end, std::abs((width + area) / _speed), Ease::Linear));
    co_await Any(_scroll.Finished());
    if (alive) {
        _isAnimating = false;
        Hide();
    }
}

void PrestigeProgressorView::Visit(Fields& f) {
    f("fillRect", _fillRect)("bubbleView", _bubbleView)("closeButton", _closeButton);
    f("progressText", _progressText)("bubbleTitleText", _bubbleTitleText)("bubbleBodyText", _bubbleBodyText);
    f("curve", _curve);
}

void PrestigeProgressorView::Created() {
    _closeButton->clicked.Subscribe(life, [this] { _bubbleView->Hide(); });
    Owner().OnStage().looks->texts.changed.Subscribe(life, [this] { Write(); });
    Write();
}

void PrestigeProgressorView::Disabled() {
    if (_bubbleView) {  // else all of it is being destroyed
        _bubbleView->Hide(true);
    }
}

void PrestigeProgressorView::Write() {
    const Localisation& texts = Owner().OnStage().looks->texts;
    _bubbleTitleText->SetText(texts.Translate("Window/Fames/BubbleTitle"));
    _bubbleBodyText->SetText(texts.Translate("Window/Fames/BubbleBody", {_requiredSoft}));
}

void PrestigeProgressorView::ShowBubble() {
    if (_bubbleView->IsVisible()) {
        _bubbleView->Hide();
    } else {
        _bubbleView->Show();
    }
}

void PrestigeProgressorView::SetRequiredSoft(std::string softAmount) {
    _requiredSoft = std::move(softAmount);
    Write();
}

void PrestigeProgressorView::SetProgress(float progress) {
    const float fill = std::clamp(Eased(_curve, std::clamp(progress, 0.f, 100.f) / 100), 0.f, 1.f);
    Tween(ChangeValue(*_fillRect, _fillRect->place.part.x, fill, changeSeconds,
                      [this](float now) { _fillRect->place.part.x = now; }));
    const int percent = static_cast<int>(fill * 100);
    _progressText->SetText(std::to_string(percent) + "%");
    _tween.Kill();
    if (percent > _cachedProgress) {
        _cachedProgress = percent;
        _progressText->Owner().scale = {1, 1};
        _tween = Tween(PunchScale(_progressText->Owner(), {.2f, .2f}, .7f));
    }
}

void PrestigeProgressorView::PlayPulseAnimation() {
    _tween.Kill();
    _progressText->Owner().scale = {1, 1};
    _tween = Tween(ScaleTo(_progressText->Owner(), {1.2f, 1.2f}, .7f, Ease::OutSine))
                 .Loops(-1, Tween::Loop::BackAndForth);
}

}  // namespace ui

template<>
Type Describe<ui::SummaryStatView>() {
    return Class<ui::SummaryStatView>("Ui.SummaryStatView");
}
template<>
Type Describe<ui::NewsFeedView>() {
    return Class<ui::NewsFeedView>("Ui.NewsFeedView");
}
template<>
Type Describe<ui::PrestigeProgressorView>() {
    return Class<ui::PrestigeProgressorView>("Ui.PrestigeProgressorView");
}
template<>
Type Describe<ui::BubbleView>() {
    return Class<ui::BubbleView>("Ui.BubbleView");
}
