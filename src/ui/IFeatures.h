#pragma once

namespace definitions {
struct IPrice;
}

// What the main screen asks of other features. Each may be absent.
namespace ui {

class IShopNews {
public:
    virtual bool AnyUnseenShopItemsPresent() const = 0;

protected:
    ~IShopNews() = default;
};

class IFaceOffers {
public:
    virtual void TryShowToFaceOffer(const definitions::IPrice& missing) = 0;

protected:
    ~IFaceOffers() = default;
};

}  // namespace ui
