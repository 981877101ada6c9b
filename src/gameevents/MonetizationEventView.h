#pragma once

#include "engine/core/NewestAnswer.h"
#include "engine/core/Signal.h"
#include "engine/motion/Tween.h"
#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <string_view>
#include <vector>

class Graphic;
class Label;

namespace chests {
class ChestInfoPreset;
}
namespace foundation {
class ObjectPool;
}
namespace offers {
class NoAdsProposalOfferView;
}
namespace shell {
class CloseableView;
}
namespace ui {
class OnOffToggle;
class PaymentButtons;
}  // namespace ui

namespace gameevents {

// The window of a boost or a gift that can be taken for a video, or for another price. Players who have paid
// to get rid of videos take it for free.
class MonetizationEventView : public shell::UIWindow {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> clickClose;

    void SetText(std::string_view text) const;
    void ShowAnotherPrice(const Promise<std::string>& label);
    ui::PaymentButtons& Buttons() const { return *_buttons; }
    offers::NoAdsProposalOfferView& NoAdsProposalOffer() const { return *_noAdsProposalOffer; }

    // Only some windows have these.
    void SetPicture(std::string_view picture) const;
    void SetFactor(std::string_view text) const;  // what a building gains, such as "x10"
    void SetIncomes(std::string_view now, std::string_view then) const;

protected:
    void Created() override;

private:
    Ref<shell::CloseableView> _closeableView;
    Ref<Label> _textDescription;
    Ref<ui::PaymentButtons> _buttons;
    Ref<offers::NoAdsProposalOfferView> _noAdsProposalOffer;
    OptionalRef<Graphic> _picture;
    OptionalRef<Label> _factor;
    OptionalRef<Object> _factorPlate;
    OptionalRef<Label> _incomeNow;
    OptionalRef<Label> _incomeThen;
    NewestAnswer _price{life};
};

// One step of an event whose rewards grow.
class AdIndicatorView final : public Component {
public:
    void Visit(Fields& f);

    void SetState(bool isTaken) const;
    void SetRewardsText(std::string_view text) const;

private:
    Ref<ui::OnOffToggle> _onOffTgl;
    Ref<Label> _rewardTxt;
    Ref<Object> _checkMarkGo;
};

// Shows how often the event was taken already, and what each time brings.
class AccumulatedBonusView : public MonetizationEventView {
public:
    void Visit(Fields& f);

    // The last step is the best one: it has rays.
    void SetAdIndicators(int taken, const std::vector<std::string>& rewards, foundation::ObjectPool& pool);

private:
    void Created() override;
    void ShowSteps(Object& row, bool areThere) const;

    std::vector<Ref<AdIndicatorView>> _indicatorViews;
    std::string _template;  // the view file of further steps
    Ref<Label> _accumulatedBonusesTxt;
    Ref<Object> _rewardGlowFx;
    float _height = 0;  // with the steps
};

class UpBuildingLevelMonetizationEventView final : public AccumulatedBonusView {};

class RewardMonetizationEventView final : public AccumulatedBonusView {
public:
    void Visit(Fields& f);

    void ShowReward(const Promise<std::string>& label);

private:
    Ref<Label> _rewardText;
    NewestAnswer _reward{life};
};

class ChestRewardMonetizationEventView final : public MonetizationEventView {
public:
    void Visit(Fields& f);
    chests::ChestInfoPreset& ChestInfoPreset() const { return *_chestInfoPreset; }

private:
    Ref<chests::ChestInfoPreset> _chestInfoPreset;
};

// Cards with a plus between them, or a chest.
class ManagerRewardMonetizationEventView final : public AccumulatedBonusView {
public:
    void Visit(Fields& f);

    Object& ItemContent() const { return *_itemContent; }  // the row of cards
    void SetChestState(bool isEnabled);

private:
    Ref<Object> _itemContent;
    Ref<Object> _chestIconTfm;
    Ref<Object> _cardSparkleGo;
    Tween _chestBounce;
};

}  // namespace gameevents
