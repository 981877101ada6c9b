#include "events/EnterSimpleRatingEventView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "events/EventColors.h"
#include "events/SimpleEventRewardItemView.h"
#include "shell/CloseableView.h"
#include "shell/TitleView.h"
#include "ui/UIGradient.h"

namespace events {

void EnterSimpleRatingEventView::Visit(Fields& f) {
    f("closeableView", _closeableView)("header", _header)("description", _description);
    f("background", _background)("tint", _tint)("gradients", _gradients);
    f("timer", _timer)("timerText", _timerText)("timerValue", _timerValue);
    f("rewardItemViews", _rewardItemViews)("rewardsButton", _rewardsButton);
    f("startButton", _startButton)("startText", _startText);
}

void EnterSimpleRatingEventView::Created() {
    _closeableView->closeClicked.Subscribe(life, [this] { backClicked.Raise(); });
    _rewardsButton->clicked.Subscribe(life, [this] { showRewardsClicked.Raise(); });
    _startButton->clicked.Subscribe(life, [this] { startEventClicked.Raise(); });
}

void EnterSimpleRatingEventView::SetStartButton(std::string_view text, bool isAvailable) {
    _startButton->SetInteractable(isAvailable);
    _startText->SetText(text);
}

void EnterSimpleRatingEventView::SetCurrentEventColor(Color color, Color gradientColor) {
    ShowEventColors(*_tint, color, _gradients, gradientColor);
}

void EnterSimpleRatingEventView::SetEventLabel(std::string_view headerTerm,
                                               std::string_view descriptionTerm) {
    _header->SetTerm(headerTerm);
    _description->SetTerm(descriptionTerm);
}

void EnterSimpleRatingEventView::SetBgImage(std::string_view picture) { _background->SetPicture(picture); }

void EnterSimpleRatingEventView::SetTimer(std::string_view text, std::string_view timer) {
    EnableTimer(true);
    _timerText->SetText(text);
    _timerValue->SetText(timer);
}

void EnterSimpleRatingEventView::EnableTimer(bool isEnabled) { _timer->SetActive(isEnabled); }

}  // namespace events

template<>
Type Describe<events::EnterSimpleRatingEventView>() {
    return Class<events::EnterSimpleRatingEventView>("Events.EnterSimpleRatingEventView");
}
