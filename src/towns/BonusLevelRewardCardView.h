#pragma once

#include "engine/core/Callback.h"
#include "engine/stage/ViewFiller.h"

#include <string_view>

class Button;
class Graphic;
class Label;

namespace towns {

// A reward that a bonus level can bring.
class BonusLevelRewardCardView final : public Component {
public:
    void Visit(Fields& f);

    void SetBackground(std::string_view picture);
    void SetReward(std::string_view picture, bool isManagerCard);
    void SetAmount(std::string_view amount);
    void SetInfo(Callback<void()> info);  // shows what is inside; without it there is no button

private:
    void Created() override;

    Ref<Graphic> _background;
    Ref<Graphic> _reward;
    Ref<Label> _amount;
    Ref<Object> _managerCardIcon;
    Ref<Button> _infoButton;
    Callback<void()> _info;
};

}  // namespace towns
