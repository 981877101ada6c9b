#include "events/FinalRewardSimpleRatingEventView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Graphic.h"
#include "engine/stage/SceneObjectExtensions.h"
#include "engine/stage/Views.h"
#include "events/EventColors.h"
#include "events/SimpleEventRewardItemView.h"
#include "ui/UIGradient.h"

namespace events {

void FinalRewardSimpleRatingEventView::Visit(Fields& f) {
    f("rewardItemTemplate", _rewardItemTemplate)("rewardRoot", _rewardRoot)("tint", _tint);
    f("gradients", _gradients)("claimButton", _claimButton);
}

void FinalRewardSimpleRatingEventView::Created() {
    _claimButton->clicked.Subscribe(life, [this] { claimClicked.Raise(); });
}

SimpleEventRewardItemView& FinalRewardSimpleRatingEventView::CreateSimpleEventRewardItemView(Views& views) {
    auto& row = views.Instantiate(_rewardItemTemplate, *_rewardRoot).Require<SimpleEventRewardItemView>();
    _rewardItemViews.emplace_back(row);
    return row;
}

void FinalRewardSimpleRatingEventView::RemoveRewardItemViews() {
    _rewardItemViews.clear();
    DestroyAllChildren(*_rewardRoot);
}

void FinalRewardSimpleRatingEventView::SetEventColorView(Color color, Color gradientScrollColor) {
    ShowEventColors(*_tint, color, _gradients, gradientScrollColor);
}

void FinalRewardSimpleRatingEventView::SetClaimable(bool isClaimable) {
    _claimButton->SetInteractable(isClaimable);
}

}  // namespace events

template<>
Type Describe<events::FinalRewardSimpleRatingEventView>() {
    return Class<events::FinalRewardSimpleRatingEventView>("Events.FinalRewardSimpleRatingEventView");
}
