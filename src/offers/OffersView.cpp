#include "offers/OffersView.h"

#include "engine/stage/ViewFiller.h"

namespace offers {

void OffersView::Visit(Fields& f) { f("layout", _layout); }

void OffersView::ReorderOffers() {
    if (const auto& offers = _layout->Children(); !offers.empty()) {
        offers.front()->SetLast();
    }
}

}  // namespace offers

template<>
Type Describe<offers::OffersView>() {
    return Class<offers::OffersView>("Offers.OffersView");
}
