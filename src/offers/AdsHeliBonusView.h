#pragma once

#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <vector>

class Button;

namespace ui {
class StroberAdsView;
}

namespace offers {

// Offers what the helicopter carries, for a video. Nothing in the game opens this window: that needs its line
// in app/LevelWindows.cpp, and a controller that lets HeliBonusController fly, decides about the load, and
// opens the window when the helicopter is caught.
class AdsHeliBonusView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> clickClose;
    Signal<> clickAds;

    Object& ContentRewards() const { return *_contentRewards; }
    void ResetRewardPrefabs();  // removes all rewards
    void SetAvailableAds(bool isAvailable);

private:
    void Created() override;

    Ref<Object> _contentRewards;
    std::vector<Ref<Button>> _closeBtns;
    Ref<ui::StroberAdsView> _adsBtn;
};

}  // namespace offers
