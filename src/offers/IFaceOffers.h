#pragma once

namespace definitions {
struct IPrice;
}

namespace offers {

// Comes forward with an offer when the player lacks something.
class IFaceOffers {
public:
    virtual void TryShowToFaceOffer(const definitions::IPrice& missing) = 0;

protected:
    ~IFaceOffers() = default;
};

}  // namespace offers
