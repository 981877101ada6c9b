#include "events/SimpleEventRewardItemView.h"

#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "engine/core/IsAny.h"
#include "engine/device/Localisation.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"

namespace events {

void SimpleEventRewardItemView::Visit(Fields& f) {
    f("infoButton", _infoButton)("icon", _icon)("rank", _rank)("amount", _amount);
    f("reached", _reached)("payday", _payday)("clock", _clock)("lock", _lock);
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

void SimpleEventRewardItemView::SetReached(bool isReached) {
    for (const OptionalRef<Object>* part : {&_reached, &_payday, &_clock}) {
        (*part)->SetActive(isReached);
    }
    _lock->SetActive(!isReached);
}

}  // namespace events

template<>
Type Describe<events::SimpleEventRewardItemView>() {
    return Class<events::SimpleEventRewardItemView>("Events.SimpleEventRewardItemView");
}
