#include "events/SimpleEventRewardItemView.h"

#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "engine/core/IsAny.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "ui/UIMaterialReplace.h"

namespace events {

void SimpleEventRewardItemView::Visit(Fields& f) {
    f("infoButton", _infoButton)("disabledMaterials", _disabledMaterials)("icon", _icon)("rank", _rank);
    f("amount", _amount)("collectedIcon", _collectedIcon)("lockedIcon", _lockedIcon);
}

void SimpleEventRewardItemView::Created() {
    if (_infoButton) {
        _infoButton->clicked.Subscribe(life, [this] { onClickBtnInfoChest(_reward); });
    }
}

void SimpleEventRewardItemView::Init(int rank, definitions::Reward reward) {
    const Localisation& texts = Owner().OnStage().looks->texts;
    Init(texts.Translate("Events/MV/Ranks/RankNumber", {std::to_string(rank)}), *reward);
    _reward = std::move(reward);
    if (_infoButton) {
        _infoButton->Owner().SetActive(IsAny<definitions::ChestReward>(*_reward));
    }
}

void SimpleEventRewardItemView::Init(std::string_view text, const definitions::IReward& reward) {
    const std::string amount = AmountText(reward);
    _rank->SetText(text);
    _amount->SetText("x" + (amount.empty() ? "1" : amount));
}

void SimpleEventRewardItemView::SetRewardIcon(std::string_view picture) { _icon->SetPicture(picture); }

void SimpleEventRewardItemView::SetCompletion(bool isCollected, bool isStateEnabled) {
    if (_disabledMaterials) {
        isCollected ? _disabledMaterials->SetReplaced() : _disabledMaterials->SetNormal();
    }
    if (_collectedIcon && _lockedIcon) {
        _collectedIcon->SetActive(isStateEnabled && isCollected);
        _lockedIcon->SetActive(isStateEnabled && !isCollected);
    }
}

}  // namespace events

template<>
Type Describe<events::SimpleEventRewardItemView>() {
    return Class<events::SimpleEventRewardItemView>("Events.SimpleEventRewardItemView");
}
