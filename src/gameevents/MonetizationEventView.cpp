#include "gameevents/MonetizationEventView.h"

#include "chests/ChestInfoPreset.h"
#include "engine/stage/Label.h"
#include "foundation/ObjectPool.h"
#include "offers/NoAdsProposalOfferView.h"
#include "shell/CloseableView.h"
#include "ui/OnOffToggle.h"
#include "ui/PaymentButtons.h"
#include "ui/TweenExtensions.h"

namespace gameevents {

void MonetizationEventView::Visit(Fields& f) {
    f("closeableView", _closeableView)("textDescription", _textDescription)("buttons", _buttons);
    f("noAdsProposalOffer", _noAdsProposalOffer)("picture", _picture);
    f("factor", _factor)("factorPlate", _factorPlate)("incomeNow", _incomeNow)("incomeThen", _incomeThen);
}

void MonetizationEventView::Created() {
    _closeableView->closeClicked.Subscribe(life, [this] { clickClose.Raise(); });
}

void MonetizationEventView::SetText(std::string_view text) const { _textDescription->SetText(text); }
void MonetizationEventView::ShowAnotherPrice(const Promise<std::string>& label) {
    _price.Await(label, [this](const std::string& price) { _buttons->SetAnotherPrice(price); });
}

void MonetizationEventView::SetPicture(std::string_view picture) const {
    if (_picture) {
        _picture->SetPicture(picture);
    }
}
void MonetizationEventView::SetFactor(std::string_view text) const {
    if (_factor && _factorPlate) {
        _factor->SetText(text);
        _factorPlate->SetActive(!text.empty());
    }
}
void MonetizationEventView::SetIncomes(std::string_view now, std::string_view then) const {
    if (_incomeNow && _incomeThen) {
        _incomeNow->SetText(now);
        _incomeThen->SetText(then);
    }
}

void AdIndicatorView::Visit(Fields& f) {
    f("onOffTgl", _onOffTgl)("rewardTxt", _rewardTxt)("checkMarkGo", _checkMarkGo);
}

void AdIndicatorView::SetState(bool isTaken) const {
    _onOffTgl->SetInitialToggleState(isTaken);
    _checkMarkGo->SetActive(isTaken);
    _rewardTxt->Owner().SetActive(!isTaken);
}
void AdIndicatorView::SetRewardsText(std::string_view text) const { _rewardTxt->SetText(text); }

void AccumulatedBonusView::Visit(Fields& f) {
    MonetizationEventView::Visit(f);
    f("indicatorViews", _indicatorViews)("template", _template);
    f("accumulatedBonusesTxt", _accumulatedBonusesTxt)("rewardGlowFx", _rewardGlowFx);
}

void AccumulatedBonusView::Created() {
    MonetizationEventView::Created();
    _height = Owner().place.size.y;
}

void AccumulatedBonusView::SetAdIndicators(int taken, const std::vector<std::string>& rewards,
                                           foundation::ObjectPool& pool) {
    const int count = static_cast<int>(rewards.size());
    _accumulatedBonusesTxt->SetText(std::to_string(taken) + "/" + std::to_string(count));
    _rewardGlowFx->SetActive(count > 1 && taken + 1 == count);
    Object& row = *_indicatorViews.front()->Owner().Parent();
    ShowSteps(row, count > 1);
    while (_indicatorViews.size() < rewards.size()) {
        _indicatorViews.emplace_back(pool.Spawn<AdIndicatorView>(_template, row));
    }
    for (std::size_t i = 0; i < _indicatorViews.size(); ++i) {
        const AdIndicatorView& step = *_indicatorViews[i];
        step.Owner().SetActive(i < rewards.size());
        if (i < rewards.size()) {
            step.SetState(static_cast<int>(i) < taken);
            step.SetRewardsText(rewards[i]);
        }
    }
}

// A gift that is always the same has no steps, and its window is lower.
void AccumulatedBonusView::ShowSteps(Object& row, bool areThere) const {
    constexpr float roomForSteps = 74;
    row.SetActive(areThere);
    _accumulatedBonusesTxt->Owner().SetActive(areThere);
    Owner().place.size.y = _height - (areThere ? 0 : roomForSteps);
}

void RewardMonetizationEventView::Visit(Fields& f) {
    AccumulatedBonusView::Visit(f);
    f("rewardText", _rewardText);
}
void RewardMonetizationEventView::ShowReward(const Promise<std::string>& label) {
    _reward.Await(label, [this](const std::string& text) { _rewardText->SetText(text); });
}

void ChestRewardMonetizationEventView::Visit(Fields& f) {
    MonetizationEventView::Visit(f);
    f("chestInfoPreset", _chestInfoPreset);
}

void ManagerRewardMonetizationEventView::Visit(Fields& f) {
    AccumulatedBonusView::Visit(f);
    f("itemContent", _itemContent)("chestIconTfm", _chestIconTfm)("cardSparkleGo", _cardSparkleGo);
}

void ManagerRewardMonetizationEventView::SetChestState(bool isEnabled) {
    _chestBounce.Kill();
    _itemContent->SetActive(!isEnabled);
    _chestIconTfm->SetActive(isEnabled);
    _cardSparkleGo->SetActive(!isEnabled);
    if (isEnabled) {
        _chestBounce = ui::PlayScaleAnimation(*_chestIconTfm, .001f, -1, 2, Ease::InOutQuad, 3);
    }
}

}  // namespace gameevents

using namespace gameevents;

template<>
Type Describe<MonetizationEventView>() {
    return Class<MonetizationEventView>("GameEvents.MonetizationEventView");
}
template<>
Type Describe<AdIndicatorView>() {
    return Class<AdIndicatorView>("GameEvents.AdIndicatorView");
}
template<>
Type Describe<UpBuildingLevelMonetizationEventView>() {
    return Class<UpBuildingLevelMonetizationEventView>("GameEvents.UpBuildingLevelMonetizationEventView");
}
template<>
Type Describe<RewardMonetizationEventView>() {
    return Class<RewardMonetizationEventView>("GameEvents.RewardMonetizationEventView");
}
template<>
Type Describe<ChestRewardMonetizationEventView>() {
    return Class<ChestRewardMonetizationEventView>("GameEvents.ChestRewardMonetizationEventView");
}
template<>
Type Describe<ManagerRewardMonetizationEventView>() {
    return Class<ManagerRewardMonetizationEventView>("GameEvents.ManagerRewardMonetizationEventView");
}
