#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

class Button;
class Label;

namespace shell {
class CloseableView;
}

namespace events {

// Says that the event is over. The window's cross does the same as its button.
class EndSimpleRatingEventView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> showRewardsClick;

    void SetButtonText(bool isRewarded);

private:
    void Created() override;

    Ref<shell::CloseableView> _closeableView;
    Ref<Button> _showRewardsButton;
    Ref<Label> _showRewardsText;
};

}  // namespace events
