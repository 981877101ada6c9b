#pragma once

#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string_view>
#include <vector>

class Label;

namespace shell {
class CloseableView;
}
namespace ui {
class StroberAdsView;
}

namespace offers {

class MultiplierText;

// The boost of all income: how far it has come, what it brings, and the video that raises it.
class IncomeBoostView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> closeClicked;
    Signal<> watchBoosterAd;

    void SetAdsTime(std::vector<int> durationInMin);  // of each step
    void SetAdsIconOnBtn(bool isActive);
    void SetAvailableAds(bool isAvailable);
    void SetIncomeValues(std::string_view current, std::string_view next);

    // Videos watched for the boost that runs, and how many seconds it still lasts.
    void SetBoost(int adViewCount, float secondsLeft);

private:
    void Created() override;
    void SetMultiplierViews(int count);
    void SetButtonText(int count);
    void SetBoostTimer(float seconds, int count);

    Ref<shell::CloseableView> _closeableView;
    Ref<ui::StroberAdsView> _adButton;
    std::vector<Ref<Label>> _boosterTimeText;
    Ref<Label> _buttonText;
    Ref<Object> _adsIconOnBtn;
    std::vector<Ref<MultiplierText>> _multipliers;
    std::vector<Ref<Label>> _currentIncome;
    Ref<Label> _nextIncome;
    Ref<Object> _deltaIncomeGO;
    Ref<Object> _maxIncomeGO;
    Ref<Object> _actualProgressRect;
    Ref<Object> _potentialProgressRect;
    std::vector<int> _durationInMin;
    int _shownCount = -1;
};

}  // namespace offers
