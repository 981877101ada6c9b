#pragma once

#include "definitions/Prices.h"

namespace offers {

// Offers the cards that a player lacks for a manager's next level.
class IManagerOffers {
public:
    virtual void TryGenerateOneTimeOffer(const definitions::ManagersCardPrice& missing) = 0;

protected:
    ~IManagerOffers() = default;
};

}  // namespace offers
