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

class IBonusLevels {
public:
    virtual bool HasBonusLevel() const = 0;       // one was begun
    virtual bool IsBonusLevelActive() const = 0;  // and the player is in it

protected:
    ~IBonusLevels() = default;
};

}  // namespace ui
