#pragma once

#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <vector>

class Animator;
class Button;

namespace offers {

class DailyBonusItemView;

// The presents of the coming days. The window closes only when today's is taken.
class DailyBonusView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> clickClaim;

    const std::vector<Ref<DailyBonusItemView>>& DailyBonusItemViews() const { return _dailyBonusItemViews; }

private:
    void Created() override;
    void OnShow() override;

    Ref<Button> _claimButton;
    Ref<Animator> _days;
    std::vector<Ref<DailyBonusItemView>> _dailyBonusItemViews;
};

}  // namespace offers
