#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string_view>

class Button;
class Graphic;
class Label;
class ScrollView;

namespace shell {
class CloseableView;
class TitleView;
}  // namespace shell

namespace towns {

class BonusLevelSignsView;

// One bonus level: its story, all that it can bring, and the way there.
class DetailedBonusLevelsView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> buttonClicked;  // or the price in its place
    Signal<> closeClicked;

    Object& RewardsContainer() const { return *_rewardsContainer; }
    BonusLevelSignsView& Signs() const { return *_signs; }
    void ResetScroll();

    void SetTitleTerm(std::string_view term);
    void SetDescriptionTerm(std::string_view term);
    void SetBannerImage(std::string_view picture);

    void SetButtonState(bool isStarting);    // or going on
    void SetStartAvailable(bool isEnabled);  // while no other one is active
    void SetResetPrice(std::string_view label);
    void SetResting(bool isResting);  // then the price stands in the place of the button

private:
    void Created() override;
    void Update(float deltaTime) override;
    void ScrollTo(float target);
    void GlideFromEnd(float range);

    Ref<shell::CloseableView> _closeableView;
    Ref<shell::TitleView> _titleView;
    Ref<Label> _description;
    Ref<Label> _buttonText;
    Ref<BonusLevelSignsView> _signs;
    Ref<Graphic> _character;
    Ref<Button> _button;
    Ref<Button> _resetButton;
    Ref<Label> _resetText;
    Ref<Object> _activeLevelWarning;
    Ref<Object> _rewardsContainer;
    Ref<ScrollView> _scrollView;
    Ref<Button> _leftArrow;
    Ref<Button> _rightArrow;
    Vec2 _position;  // without the warning, for which the window grows downwards
    Vec2 _size;
    bool _startsAtEnd = false;  // as soon as layout knows where that is
};

}  // namespace towns
