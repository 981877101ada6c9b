#pragma once

#include "engine/core/NewestAnswer.h"
#include "engine/core/Signal.h"
#include "engine/stage/ViewFiller.h"

class Button;
class Label;

namespace offers {

// Offers the removal of advertisements inside another window.
class NoAdsProposalOfferView final : public Component {
public:
    void Visit(Fields& f);

    Signal<> clickPurchase;

    void ShowPrice(const Promise<std::string>& label);

private:
    void Created() override;

    Ref<Button> _btn;
    Ref<Label> _priceText;
    NewestAnswer _price{life};
};

}  // namespace offers
