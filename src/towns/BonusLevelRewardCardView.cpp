#include "towns/BonusLevelRewardCardView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"

namespace towns {

void BonusLevelRewardCardView::Visit(Fields& f) {
    f("background", _background)("reward", _reward)("amount", _amount);
    f("managerCardIcon", _managerCardIcon)("infoButton", _infoButton);
}

void BonusLevelRewardCardView::Created() {
    _infoButton->clicked.Subscribe(life, [this] { _info(); });
}

void BonusLevelRewardCardView::SetBackground(std::string_view picture) { _background->SetPicture(picture); }

void BonusLevelRewardCardView::SetReward(std::string_view picture, bool isManagerCard) {
    _reward->SetPicture(picture);
    _managerCardIcon->SetActive(isManagerCard);
}

void BonusLevelRewardCardView::SetAmount(std::string_view amount) { _amount->SetText(amount); }

void BonusLevelRewardCardView::SetInfo(Callback<void()> info) {
    _info = std::move(info);
    _infoButton->Owner().SetActive(bool(_info));
}

}  // namespace towns

template<>
Type Describe<towns::BonusLevelRewardCardView>() {
    return Class<towns::BonusLevelRewardCardView>("Towns.BonusLevelRewardCardView");
}
