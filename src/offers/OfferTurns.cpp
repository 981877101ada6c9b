#include "definitions/GlobalConstants.h"
#include "engine/core/Needs.h"
#include "engine/device/DeviceClock.h"
#include "offers/OfferItemView.h"
#include "offers/OffersView.h"
#include "shell/DefinitionsHolder.h"
#include "shell/ViewContainer.h"
#include "states/IFarmListener.h"

#include <algorithm>
#include <iterator>

namespace offers {

// The order of the offers' icons at the left: each time the player comes back to the farm after a while,
// another offer of the shop stands first.
class OfferTurns final : public states::IFarmListener {
public:
    OfferTurns(const shell::DefinitionsHolder& definitions, shell::ViewContainer<OffersView> columns,
               const IDeviceClock& clock)
        : _seconds(definitions.Get<definitions::GlobalConstants>().leftOffersRandomReorderTimer),
          _columns(columns),
          _clock(clock) {}

    void FarmEntered() override {
        const double now = _clock.SinceBoot().TotalSeconds();
        if (_seconds <= 0 || now - _lastTurn <= _seconds) {
            return;
        }
        _lastTurn = now;
        if (OffersView* column = _columns.GetByName("Left")) {
            column->ReorderOffers();
        }
    }

    // Now and then one of the icons jumps, to be noticed.
    void FarmUpdated() override {
        constexpr double pause = 12;  // seconds after which an offer's icon jumps again
        const double now = _clock.SinceBoot().TotalSeconds();
        if (now - _lastCall < pause) {
            return;
        }
        _lastCall = now;
        std::vector<OfferItemView*> offers;
        for (const char* side : {"Left", "Right"}) {
            if (const OffersView* column = _columns.GetByName(side)) {
                std::ranges::copy(column->Layout().FindAllInChildren<OfferItemView>(),
                                  std::back_inserter(offers));
            }
        }
        if (!offers.empty()) {
            offers[_calls++ % offers.size()]->Call();
        }
    }

private:
    const float _seconds;
    shell::ViewContainer<OffersView> _columns;
    const IDeviceClock& _clock;
    double _lastTurn = 0;
    double _lastCall = 0;
    std::size_t _calls = 0;
};

}  // namespace offers

template<>
Type Describe<offers::OfferTurns>() {
    return Class<offers::OfferTurns>("Offers.OfferTurns")
        .Is<states::IFarmListener>()
        .Needs<shell::DefinitionsHolder, shell::ViewContainer<offers::OffersView>, IDeviceClock>();
}
