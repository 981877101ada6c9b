#pragma once

#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <vector>

class Button;
class Label;

namespace ui {
class PaymentButtons;
}

namespace shelter {

// Offers what the units have earned during an absence: as it is, or more for a video.
class OfflineIncomePopup final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    void SetViewData(double currentOfflineHours, double maxOfflineHours, double defaultRewardVolume);
    void SetVideoMultiplier(float multiplier);  // how much more a video brings, such as x3

    Ref<Button> receiveButton;
    Ref<ui::PaymentButtons> buttons;  // for the multiplied amount

private:
    std::vector<Ref<Label>> _hours;  // along the bar
    Ref<Object> _filledPart;
    Ref<Label> _reward;
    Ref<Label> _withAdText;
    Ref<Label> _noAdsText;
};

}  // namespace shelter
