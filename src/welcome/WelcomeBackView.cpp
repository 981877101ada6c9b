#include "welcome/WelcomeBackView.h"

#include "engine/device/Localisation.h"
#include "engine/stage/Button.h"
#include "engine/stage/Label.h"
#include "engine/stage/Stage.h"
#include "foundation/ScientificNotation.h"
#include "offers/NoAdsProposalOfferView.h"
#include "shop/IShopBaseItemView.h"
#include "ui/PaymentButtons.h"
#include "welcome/WelcomeBackTimerPanel.h"
#include "world/Player.h"

namespace welcome {

void WelcomeBackView::Visit(Fields& f) {
    f("earningsText", _earningsText)("buttons", _buttons);
    f("btnPriceGetXMultiplierText", _btnPriceGetXMultiplierText);
    f("btnAdGetXMultiplierText", _btnAdGetXMultiplierText);
    f("btnNoAdsGetXMultiplierText", _btnNoAdsGetXMultiplierText);
    f("closeBtn", _closeBtn)("timerPanel", _timerPanel)("offerView", _offerView);
    f("noAdsProposalOffer", _noAdsProposalOffer);
}

void WelcomeBackView::Created() {
    _height = Owner().place.size.y;
    _closeBtn->clicked.Subscribe(life, [this] { clickClose.Raise(); });
}

void WelcomeBackView::OnShow(std::shared_ptr<const world::UnclaimedIncome> earned) {
    _earningsText->SetText("<sprite name=soft> " + foundation::ToShortString(earned->coins));
}

void WelcomeBackView::SetGetXMultiplierTexts(int adsMultiplier, int priceMultiplier) {
    constexpr std::string_view term = "Window/WelcomeBack/GetXMultiplier";
    const Localisation& texts = Owner().OnStage().looks->texts;
    const std::string ads = std::to_string(adsMultiplier);
    _btnAdGetXMultiplierText->SetText(texts.Translate(term, {ads}));
    _btnNoAdsGetXMultiplierText->SetText(texts.Translate("Window/WelcomeBack/NoAdsGetXMultiplier", {ads}));
    _btnPriceGetXMultiplierText->SetText(texts.Translate(term, {std::to_string(priceMultiplier)}));
}

void WelcomeBackView::SetTimerBar(const world::UnclaimedIncome& earned, int maxHours) {
    _timerPanel->Show(earned, maxHours);
}

void WelcomeBackView::SetCloseBtnVisibilityState(bool isVisible) { _closeBtn->Owner().SetActive(isVisible); }

void WelcomeBackView::EnableOffers(bool areEnabled) {
    for (Object* offer : {&_offerView->Root(), &_noAdsProposalOffer->Owner()}) {
        offer->Require<Button>().SetInteractable(areEnabled);
        offer->grey = !areEnabled;
    }
}

void WelcomeBackView::FitToOffers() {
    constexpr float heightOfOffer = 128;
    const bool hasOffer = _offerView->Root().ActiveSelf() || _noAdsProposalOffer->Owner().ActiveSelf();
    Owner().place.size.y = _height - (hasOffer ? 0 : heightOfOffer);
}

}  // namespace welcome

template<>
Type Describe<welcome::WelcomeBackView>() {
    return Class<welcome::WelcomeBackView>("Welcome.WelcomeBackView");
}
template<>
Type Describe<welcome::WelcomeBackOfferView>() {
    return Class<welcome::WelcomeBackOfferView>("Welcome.WelcomeBackOfferView");
}
