#pragma once

#include "engine/core/Color.h"
#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

class Button;
class Graphic;
class Views;

namespace ui {
class UIGradientWorld;
}

namespace events {

class SimpleEventRewardItemView;

// All that an event has brought, in a long list, and one button that takes it.
class FinalRewardSimpleRatingEventView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> claimClicked;

    SimpleEventRewardItemView& CreateSimpleEventRewardItemView(Views& views);
    const std::vector<Ref<SimpleEventRewardItemView>>& RewardItemViews() const { return _rewardItemViews; }
    void RemoveRewardItemViews();

    void SetEventColorView(Color color, Color gradientScrollColor);
    void SetClaimable(bool isClaimable);

private:
    void Created() override;

    std::string _rewardItemTemplate;  // the view for each reward
    Ref<Object> _rewardRoot;
    Ref<Graphic> _tint;
    std::vector<Ref<ui::UIGradientWorld>> _gradients;
    Ref<Button> _claimButton;
    std::vector<Ref<SimpleEventRewardItemView>> _rewardItemViews;
};

}  // namespace events
