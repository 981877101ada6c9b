#include "offers/IncomeBoostView.h"

#include "engine/device/Localisation.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "foundation/TimeFormat.h"
#include "offers/MultiplierText.h"
#include "shell/CloseableView.h"
#include "shell/FillProgress.h"
#include "ui/StroberAdsView.h"

#include <algorithm>
#include <utility>

namespace offers {

namespace {

constexpr int countAdViewCountToMaxMult = 3;  // videos until the boost can't get stronger

// A little more than the steps, so that the bar's end lies behind the mark.
float PartFor(int steps) {
    constexpr float cornerDelta = .02f;
    return steps == 0 ? 0 : static_cast<float>(steps) / countAdViewCountToMaxMult + cornerDelta;
}

}  // namespace

void IncomeBoostView::Visit(Fields& f) {
    f("closeableView", _closeableView)("adButton", _adButton)("boosterTimeText", _boosterTimeText);
    f("buttonText", _buttonText)("adsIconOnBtn", _adsIconOnBtn)("multipliers", _multipliers);
    f("currentIncome", _currentIncome)("nextIncome", _nextIncome);
    f("deltaIncomeGO", _deltaIncomeGO)("maxIncomeGO", _maxIncomeGO);
    f("actualProgressRect", _actualProgressRect)("potentialProgressRect", _potentialProgressRect);
}

void IncomeBoostView::Created() {
    _closeableView->closeClicked.Subscribe(life, [this] { closeClicked.Raise(); });
    _adButton->AdButton().clicked.Subscribe(life, [this] { watchBoosterAd.Raise(); });
}

void IncomeBoostView::SetAdsTime(std::vector<int> durationInMin) {
    _durationInMin = std::move(durationInMin);
}
void IncomeBoostView::SetAdsIconOnBtn(bool isActive) { _adsIconOnBtn->SetActive(isActive); }
void IncomeBoostView::SetAvailableAds(bool isAvailable) { _adButton->SetAdsView(isAvailable); }

void IncomeBoostView::SetIncomeValues(std::string_view current, std::string_view next) {
    for (const Ref<Label>& text : _currentIncome) {
        text->SetText(current);
    }
    _nextIncome->SetText(next);
}

void IncomeBoostView::SetBoost(int adViewCount, float secondsLeft) {
    SetBoostTimer(secondsLeft, adViewCount);
    SetButtonText(adViewCount);
    if (std::exchange(_shownCount, adViewCount) != adViewCount) {
        SetMultiplierViews(adViewCount);
    }
}

void IncomeBoostView::SetMultiplierViews(int count) {
    const bool moves = IsVisible();
    const auto direction = moves ? shell::AnimDirection::Forward : shell::AnimDirection::None;
    shell::FillProgress(*_actualProgressRect, PartFor(count), direction);
    if (count < countAdViewCountToMaxMult) {
        shell::FillProgress(*_potentialProgressRect, PartFor(count + 1), direction);
    }
    const int reached = std::min(count, countAdViewCountToMaxMult);
    for (const Ref<MultiplierText>& step : _multipliers) {
        step->SetAdCount(reached, moves);
    }
    _deltaIncomeGO->SetActive(reached < countAdViewCountToMaxMult);
    _maxIncomeGO->SetActive(reached == countAdViewCountToMaxMult);
}

void IncomeBoostView::SetButtonText(int count) {
    // The factors that the next video promises. The real strength of the boost comes from the boosters' data.
    constexpr const char* multipliers[] = {"x2", "x4", "x8"};
    const Localisation& texts = Owner().OnStage().looks->texts;
    _buttonText->SetText(count < countAdViewCountToMaxMult
                             ? texts.Translate("Window/IncomeBoost/Boost", {multipliers[count]})
                             : texts.Translate("Window/IncomeBoost/Refresh"));
}

// The current step counts down; the steps before it show no time any more.
void IncomeBoostView::SetBoostTimer(float seconds, int count) {
    const Localisation& texts = Owner().OnStage().looks->texts;
    const std::size_t running = std::min<std::size_t>(count, _boosterTimeText.size());
    for (std::size_t i = 0; i < _boosterTimeText.size(); ++i) {
        Label& label = *_boosterTimeText[i];
        label.Owner().SetActive(i + 1 >= running);
        if (i + 1 == running) {
            label.SetText("<style=sun>" + foundation::SecondsToTime(seconds, texts) + "</style>");
        } else {
            label.SetText(
                i < _durationInMin.size() ? foundation::SecondsToLabel(60. * _durationInMin[i], texts) : "");
        }
    }
}

}  // namespace offers

template<>
Type Describe<offers::IncomeBoostView>() {
    return Class<offers::IncomeBoostView>("Offers.IncomeBoostView");
}
