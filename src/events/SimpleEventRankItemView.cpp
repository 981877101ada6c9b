#include "events/SimpleEventRankItemView.h"

#include "definitions/Rewards.h"
#include "definitions/ThematicEvents.h"
#include "engine/core/IsAny.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "events/EventTexts.h"

namespace events {

void SimpleEventRankItemView::Visit(Fields& f) {
    f("background", _background)("rankNumber", _rankNumber)("rankName", _rankName);
    f("rewardIcon", _rewardIcon)("infoButton", _infoButton)("general", _general)("selected", _selected);
}

void SimpleEventRankItemView::Created() {
    _infoButton->clicked.Subscribe(life, [this] { onClickBtnInfoChest(_reward); });
}

void SimpleEventRankItemView::Init(const definitions::ThematicEventsLeaderboardTierModel& tier) {
    _reward = tier.reward;
    _infoButton->Owner().SetActive(_reward && IsAny<definitions::ChestReward>(*_reward));
    _rankNumber->SetText(std::to_string(tier.tierId));
    _rankName->SetText(TitleOf(tier, Owner().OnStage().looks->texts));
    SetColor(false);
}

void SimpleEventRankItemView::SetColor(bool isSelected) {
    _background->SetPicture(isSelected ? _selected : _general);
}

void SimpleEventRankItemView::SetIcon(std::string_view picture) { _rewardIcon->SetPicture(picture); }

}  // namespace events

template<>
Type Describe<events::SimpleEventRankItemView>() {
    return Class<events::SimpleEventRankItemView>("Events.SimpleEventRankItemView");
}
