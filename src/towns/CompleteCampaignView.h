#pragma once

#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <cstddef>
#include <string_view>
#include <vector>

class Button;
class Figure;
class Graphic;
class Label;

namespace shell {
class CloseableView;
}

namespace towns {

// Celebrates a finished city: what the next one is worth, what the player gets, and the button that takes
// them there.
class CompleteCampaignView final : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> closeClicked;
    Signal<> goNextClicked;

    void SetCities(std::string_view currentPicture, std::string_view nextPicture);
    void SetMultiplier(float current, float next);

    // After this, only rewards that are set again are shown.
    void HideRewards();
    void SetReward(std::size_t slot, std::string_view picture, std::string_view term);
    void ScaleRewardImage(std::size_t slot, float factor);  // relative to the original size of the first

private:
    struct NextLevelRewardView {
        void Visit(Fields& f);

        Ref<Graphic> rewardImg;
        Ref<Label> rewardLcl;
        Ref<Object> slot;
    };

    void Created() override;
    void OnShow() override;
    NextLevelRewardView& Slot(std::size_t index);

    Ref<shell::CloseableView> _closeableView;
    Ref<Button> _nextCityBtn;
    Ref<Graphic> _currentCity;
    Ref<Graphic> _nextCity;
    Ref<Label> _currentMultiplierText;
    Ref<Label> _nextMultiplierText;
    std::vector<NextLevelRewardView> _rewards;
    Ref<Figure> _figure;
    Vec2 _defaultSize;
};

}  // namespace towns
