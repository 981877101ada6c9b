#include "offers/OffersView.h"

#include "offers/OfferItemView.h"

#include <algorithm>

namespace offers {

void OffersView::Visit(Fields& f) { f("layout", _layout); }

std::vector<Object*> OffersView::Order() const {
    std::vector<Object*> order;
    for (const auto& offer : _layout->Children()) {
        order.push_back(offer.get());
    }
    return order;
}

void OffersView::ReorderOffers() {
    if (const auto& offers = _layout->Children(); offers.size() > 1) {
        Object& first = *offers.front();
        first.SetLast();
        std::erase(_order, &first);
        first.Require<OfferItemView>().Arrive();
    }
}

// The offers make room for a new one above them, and move up into a gap.
void OffersView::LateUpdate(float) {
    if (std::ranges::equal(_layout->Children(), _order, {}, [](const auto& offer) { return offer.get(); })) {
        return;
    }
    std::vector<Object*> order = Order();
    for (std::size_t i = 0; i < order.size(); ++i) {
        const auto before = std::ranges::find(_order, order[i]);
        const auto place = static_cast<std::size_t>(before - _order.begin());
        if (before != _order.end() && place != i) {
            order[i]->Require<OfferItemView>().Move(i < place);
        }
    }
    _order = std::move(order);
}

}  // namespace offers

template<>
Type Describe<offers::OffersView>() {
    return Class<offers::OffersView>("Offers.OffersView");
}
