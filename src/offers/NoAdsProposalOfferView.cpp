#include "offers/NoAdsProposalOfferView.h"

#include "engine/stage/Button.h"
#include "engine/stage/Label.h"

namespace offers {

void NoAdsProposalOfferView::Visit(Fields& f) { f("btn", _btn)("priceText", _priceText); }

void NoAdsProposalOfferView::Created() {
    _btn->clicked.Subscribe(life, [this] { clickPurchase.Raise(); });
}

void NoAdsProposalOfferView::ShowPrice(const Promise<std::string>& label) {
    _price.Await(label, [this](const std::string& price) { _priceText->SetText(price); });
}

}  // namespace offers

template<>
Type Describe<offers::NoAdsProposalOfferView>() {
    return Class<offers::NoAdsProposalOfferView>("Offers.NoAdsProposalOfferView");
}
