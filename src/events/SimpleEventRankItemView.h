#pragma once

#include "definitions/IReward.h"
#include "engine/core/Callback.h"
#include "engine/stage/ViewFiller.h"

#include <string>
#include <string_view>

class Button;
class Graphic;
class Label;

namespace definitions {
struct ThematicEventsLeaderboardTierModel;
}

namespace events {

// One row of the leaderboard: a group of players, with what it gets at the end.
class SimpleEventRankItemView final : public Component {
public:
    void Visit(Fields& f);

    void Init(const definitions::ThematicEventsLeaderboardTierModel& tier);
    void SetColor(bool isSelected);  // the player's own
    void SetIcon(std::string_view picture);

    Callback<void(const definitions::Reward&)> onClickBtnInfoChest;  // only chests can be looked into

private:
    void Created() override;

    Ref<Graphic> _background;
    Ref<Label> _rankNumber;
    Ref<Label> _rankName;
    Ref<Graphic> _rewardIcon;
    Ref<Button> _infoButton;
    std::string _general;  // pictures of the background
    std::string _selected;
    definitions::Reward _reward;
};

}  // namespace events
