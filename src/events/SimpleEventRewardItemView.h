#pragma once

#include "definitions/IReward.h"
#include "engine/core/Callback.h"
#include "engine/stage/ViewFiller.h"

#include <string_view>

class Button;
class Graphic;
class Label;

namespace events {

// A reward of an event, in a row or on a tile. Not every one has all the parts.
class SimpleEventRewardItemView final : public Component {
public:
    void Visit(Fields& f);

    void Init(int rank, definitions::Reward reward);
    void Init(std::string_view text, const definitions::IReward& reward);
    void SetRewardIcon(std::string_view picture);

    void SetReached(bool isReached);  // for a row in the list of ranks, which is paid when the event ends

    Callback<void(const definitions::Reward&)> onClickBtnInfoChest;  // only chests can be looked into

private:
    void Created() override;

    OptionalRef<Button> _infoButton;
    Ref<Graphic> _icon;
    Ref<Label> _rank;
    Ref<Label> _amount;
    OptionalRef<Object> _reached;
    OptionalRef<Object> _payday;
    OptionalRef<Object> _clock;
    OptionalRef<Object> _lock;
    definitions::Reward _reward;
};

}  // namespace events
