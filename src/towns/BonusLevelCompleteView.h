#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string_view>

class Button;
class Graphic;

namespace shell {
class CloseableView;
class TitleView;
}  // namespace shell

namespace towns {

class BonusLevelSignsView;

// Thanks the player for their help, and shows the rewards.
class BonusLevelCompleteView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> claimClicked;
    Signal<> closeClicked;

    Object& RewardsContainer() const { return *_rewardsContainer; }
    BonusLevelSignsView& Signs() const { return *_signs; }

    void SetTitleTerm(std::string_view term);
    void SetBannerImage(std::string_view picture);
    void SetClaimable(bool isClaimable);  // if not, the window can't be closed either

private:
    void Created() override;

    Ref<shell::CloseableView> _closeableView;
    Ref<shell::TitleView> _titleView;
    Ref<BonusLevelSignsView> _signs;
    Ref<Graphic> _character;
    Ref<Button> _claimButton;
    Ref<Object> _rewardsContainer;
};

}  // namespace towns
