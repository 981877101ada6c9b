#pragma once

#include "definitions/Prices.h"

namespace offers {

// Comes forward with an offer when the player lacks something.
class IFaceOffers {
public:
    virtual void TryShowToFaceOffer(definitions::Price missing) = 0;

protected:
    ~IFaceOffers() = default;
};

}  // namespace offers
