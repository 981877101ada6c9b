#include "towns/CompleteCampaignView.h"

#include "engine/core/Text.h"
#include "engine/device/Localisation.h"
#include "engine/motion/Figure.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "shell/CloseableView.h"

#include <fmt/format.h>

#include <stdexcept>

namespace towns {

void CompleteCampaignView::NextLevelRewardView::Visit(Fields& f) {
    f("rewardImg", rewardImg)("rewardLcl", rewardLcl)("slot", slot);
}

void CompleteCampaignView::Visit(Fields& f) {
    f("closeableView", _closeableView)("nextCityBtn", _nextCityBtn);
    f("currentCity", _currentCity)("nextCity", _nextCity);
    f("currentMultiplierText", _currentMultiplierText)("nextMultiplierText", _nextMultiplierText);
    f("rewards", _rewards)("figure", _figure);
}

void CompleteCampaignView::Created() {
    _closeableView->closeClicked.Subscribe(life, [this] { closeClicked.Raise(); });
    _nextCityBtn->clicked.Subscribe(life, [this] { goNextClicked.Raise(); });
    _defaultSize = Slot(0).rewardImg->Owner().place.size;
}

void CompleteCampaignView::OnShow() {
    _figure->Play("show", false, 0);
    _figure->Queue("rest", true);
}

void CompleteCampaignView::SetCities(std::string_view currentPicture, std::string_view nextPicture) {
    _currentCity->SetPicture(currentPicture);
    _nextCity->SetPicture(nextPicture);
}

void CompleteCampaignView::SetMultiplier(float current, float next) {
    const Localisation& texts = Owner().OnStage().looks->texts;
    const auto write = [&texts](Label& label, float factor) {
        label.SetText(texts.Translate("Window/NextCity/MultiplierFormat", {ToText(factor)}));
    };
    write(*_currentMultiplierText, current);
    write(*_nextMultiplierText, next);
}

void CompleteCampaignView::HideRewards() {
    for (const NextLevelRewardView& reward : _rewards) {
        reward.slot->SetActive(false);
        reward.rewardImg->Owner().place.size = _defaultSize;
    }
}

void CompleteCampaignView::SetReward(std::size_t slot, std::string_view picture, std::string_view term) {
    const NextLevelRewardView& reward = Slot(slot);
    reward.rewardImg->SetPicture(picture);
    reward.rewardLcl->SetTerm(term);
    reward.slot->SetActive(true);
}

void CompleteCampaignView::ScaleRewardImage(std::size_t slot, float factor) {
    Slot(slot).rewardImg->Owner().place.size = _defaultSize * factor;
}

CompleteCampaignView::NextLevelRewardView& CompleteCampaignView::Slot(std::size_t index) {
    if (index >= _rewards.size()) {
        throw std::out_of_range(fmt::format("Tried to set NextLevelReward with invalid index '{}'", index));
    }
    return _rewards[index];
}

}  // namespace towns

template<>
Type Describe<towns::CompleteCampaignView>() {
    return Class<towns::CompleteCampaignView>("Towns.CompleteCampaignView");
}
