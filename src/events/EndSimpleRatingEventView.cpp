#include "events/EndSimpleRatingEventView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "shell/CloseableView.h"

namespace events {

void EndSimpleRatingEventView::Visit(Fields& f) {
    f("closeableView", _closeableView)("showRewardsButton", _showRewardsButton);
    f("showRewardsText", _showRewardsText);
}

void EndSimpleRatingEventView::Created() {
    _closeableView->closeClicked.Subscribe(life, [this] { showRewardsClick.Raise(); });
    _showRewardsButton->clicked.Subscribe(life, [this] { showRewardsClick.Raise(); });
}

void EndSimpleRatingEventView::SetButtonText(bool isRewarded) {
    _showRewardsText->SetTerm(isRewarded ? "Events/MV/Common/Rewards" : "Events/MV/ExitEvent/Button/Close");
}

}  // namespace events

template<>
Type Describe<events::EndSimpleRatingEventView>() {
    return Class<events::EndSimpleRatingEventView>("Events.EndSimpleRatingEventView");
}
