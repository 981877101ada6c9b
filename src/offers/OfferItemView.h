#pragma once

#include "engine/core/Callback.h"
#include "engine/stage/ViewFiller.h"

#include <string_view>

class Animator;
class Button;
class Graphic;
class Label;

namespace offers {

// The button of an offer at the side of the main screen.
class OfferItemView final : public Component {
public:
    void Visit(Fields& f);

    Callback<void(bool isPushed)> onClick;  // of the present offer; pushed: opened without a tap

    void SetIcon(std::string_view picture);
    void SetTitleTerm(std::string_view term);  // or a plain text, such as "x2"
    void SetTitle(std::string_view text);      // such as the time that is left
    void UpdateLeaveAvailableTime(float current, float max);
    void SetSecondsLeft(float seconds);  // the icon hurries during the last ten; 0 when there is no hurry
    void SetActiveOffer(bool isActive);  // its effect is running
    void SetExtraText(std::string_view text);

    void Arrive();
    void Glow();  // its effect begins
    void Move(bool isUp);
    void Call();  // draws the player's attention
    static constexpr float leavingTime = .42f;
    void Leave();  // the view may be recycled after that time

private:
    void Created() override;

    Ref<Label> _labelTitle;
    Ref<Label> _labelActiveTimer;
    OptionalRef<Label> _txtExtra;
    Ref<Object> _fillRootProgress;
    Ref<Object> _fillProgress;
    Ref<Button> _button;
    OptionalRef<Object> _onActive;
    Ref<Graphic> _icon;
    Ref<Animator> _animator;
};

}  // namespace offers
