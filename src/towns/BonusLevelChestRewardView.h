#pragma once

#include "engine/core/Callback.h"
#include "engine/stage/ViewFiller.h"

#include <string_view>

class Button;
class Graphic;
class Label;

namespace towns {

// A reward for completing a bonus level.
class BonusLevelChestRewardView final : public Component {
public:
    void Visit(Fields& f);

    void SetIcon(std::string_view picture);
    void SetTitle(std::string_view term, std::string_view amount);  // the amount replaces a missing title
    void SetInfo(Callback<void()> info);  // shows what is inside; without it there is no button

private:
    void Created() override;

    Ref<Graphic> _chest;
    Ref<Label> _chestName;
    Ref<Button> _infoButton;
    Callback<void()> _info;
};

}  // namespace towns
