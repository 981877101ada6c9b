#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"

#include <string_view>

class Animator;
class Button;
class Graphic;
class Label;

namespace ui {
class UIMaterialReplace;
}

namespace offers {

// One day of the daily bonus.
class DailyBonusItemView final : public Component {
public:
    enum class State { Collected, Today, Locked };

    void Visit(Fields& f);

    Signal<> clicked;  // only the day that can be taken

    void SetDay(int number);  // from 1
    void SetText(std::string_view text);
    void SetTerm(std::string_view term);
    void SetIcon(std::string_view picture);
    void SetState(State state);

    static constexpr float claimTime = .9f;  // seconds until the present has left its card
    void PlayClaim();

private:
    void Created() override;

    Ref<Button> _todayButton;
    Ref<Label> _dayText;
    Ref<Label> _todayText;
    Ref<Object> _currentDayGlow;
    Ref<Object> _completedCheckMark;
    Ref<Graphic> _itemIcon;
    Ref<Label> _itemValueText;
    Ref<ui::UIMaterialReplace> _materialReplace;
    OptionalRef<Object> _lockedCheckMark;
    Ref<Animator> _animator;
};

}  // namespace offers
