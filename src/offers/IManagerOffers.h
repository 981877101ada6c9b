#pragma once

#include "definitions/Prices.h"
#include "engine/core/Callback.h"

namespace offers {

// Offers the cards that a player lacks for a manager's next level.
class IManagerOffers {
public:
    // Whether the player sees the offer now. `onClose` is called if they don't take it.
    virtual bool TryGenerateOneTimeOffer(const definitions::ManagersCardPrice& missing,
                                         Callback<void()> onClose = {}) = 0;

protected:
    ~IManagerOffers() = default;
};

}  // namespace offers
