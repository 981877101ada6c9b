#pragma once

#include "engine/core/Color.h"
#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string_view>

class Button;
class Graphic;
class Label;

namespace shell {
class CloseableView;
class TitleView;
}  // namespace shell
namespace ui {
class UIGradientWorld;
}

namespace events {

class SimpleEventRewardItemView;

// Introduces an event: where it is, how long it lasts, what it brings, and the way there.
class EnterSimpleRatingEventView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> backClicked;
    Signal<> showRewardsClicked;
    Signal<> startEventClicked;

    const std::vector<Ref<SimpleEventRewardItemView>>& RewardItemViews() const { return _rewardItemViews; }

    void SetStartButton(std::string_view text, bool isAvailable);
    void SetCurrentEventColor(Color color, Color gradientColor);
    void SetEventLabel(std::string_view headerTerm, std::string_view descriptionTerm);
    void SetBgImage(std::string_view picture);
    void SetTimer(std::string_view text, std::string_view timer);
    void EnableTimer(bool isEnabled);

private:
    void Created() override;

    Ref<shell::CloseableView> _closeableView;
    Ref<shell::TitleView> _header;
    Ref<Label> _description;
    Ref<Graphic> _background;
    Ref<Graphic> _tint;
    std::vector<Ref<ui::UIGradientWorld>> _gradients;
    Ref<Object> _timer;
    Ref<Label> _timerText;
    Ref<Label> _timerValue;
    std::vector<Ref<SimpleEventRewardItemView>> _rewardItemViews;
    Ref<Button> _rewardsButton;
    Ref<Button> _startButton;
    Ref<Label> _startText;
};

}  // namespace events
