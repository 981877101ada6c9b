#pragma once

#include "engine/stage/ViewFiller.h"
#include "shell/UIWindow.h"

#include <memory>
#include <string_view>

class Button;
class Label;

namespace offers {
class NoAdsProposalOfferView;
}

namespace shop {
class IShopBaseItemView;
}

namespace ui {
class PaymentButtons;
}

namespace world {
struct UnclaimedIncome;
}

namespace welcome {

class WelcomeBackTimerPanel;

// Offers what the farm has earned while the player was away: as it is, more for a video, still more for gems.
// There is no other way to close it.
class WelcomeBackView : public shell::PayloadedUIWindow<std::shared_ptr<const world::UnclaimedIncome>> {
public:
    void Visit(Fields& f);
    bool IsModalWindow() const override { return true; }

    Signal<> clickClose;

    void SetGetXMultiplierTexts(int adsMultiplier, int priceMultiplier);
    void SetTimerBar(const world::UnclaimedIncome& earned, int maxHours);
    void SetCloseBtnVisibilityState(bool isVisible);
    ui::PaymentButtons& Buttons() const { return *_buttons; }  // to take more than was earned
    shop::IShopBaseItemView& OfferView() const { return *_offerView; }
    offers::NoAdsProposalOfferView& NoAdsProposalOffer() const { return *_noAdsProposalOffer; }
    void EnableOffers(bool areEnabled);
    void FitToOffers();  // the window is lower when neither offer is shown

private:
    void Created() override;
    void OnShow(std::shared_ptr<const world::UnclaimedIncome> earned) override;

    Ref<Label> _earningsText;
    Ref<ui::PaymentButtons> _buttons;
    Ref<Label> _btnPriceGetXMultiplierText;
    Ref<Label> _btnAdGetXMultiplierText;
    Ref<Label> _btnNoAdsGetXMultiplierText;
    Ref<Button> _closeBtn;
    Ref<WelcomeBackTimerPanel> _timerPanel;
    Ref<shop::IShopBaseItemView> _offerView;
    Ref<offers::NoAdsProposalOfferView> _noAdsProposalOffer;
    float _height = 0;
};

// The same window with an offer of more hours in it.
class WelcomeBackOfferView final : public WelcomeBackView {};

}  // namespace welcome
