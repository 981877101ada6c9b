#pragma once

#include "engine/core/BigInt.h"

#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>

class Fields;
struct EnumName;

namespace definitions {

enum class CollectionItemType;

// What a player gives for something. Prices are compared by identity: a listener waits until this very object
// can be paid.
struct IPrice {
    using KnownAs = IPrice;

    virtual ~IPrice() = default;
};
using Price = std::shared_ptr<const IPrice>;

// A price that can be charged several times at once.
struct IMultiplicablePrice {
    virtual Price Times(int amount) const = 0;

protected:
    ~IMultiplicablePrice() = default;
};

// The price of several pieces. One that can't be multiplied stays the same, and that is logged.
Price GetMultiplied(const Price& price, int amount);

struct SoftCurrencyPrice final : IPrice, IMultiplicablePrice {
    explicit SoftCurrencyPrice(double amount = 0) : amount(amount) {}
    void Visit(Fields& f);
    Price Times(int count) const override;

    double amount;
};

struct BigSoftCurrencyPrice final : IPrice {
    explicit BigSoftCurrencyPrice(BigInt amount = {}) : amount(std::move(amount)) {}
    void Visit(Fields& f);

    BigInt amount;
};

struct HardCurrencyPrice final : IPrice, IMultiplicablePrice {
    explicit HardCurrencyPrice(double amount = 0) : amount(amount) {}
    void Visit(Fields& f);
    Price Times(int count) const override;

    double amount;
};

// A price in pies that can be discounted.
class DiscountPrice : public IPrice {
public:
    double Amount() const { return _realAmount.value_or(_amount); }

    // Leaves this many percent of the whole price to be paid.
    void ApplyDiscount(double percent);

    void Visit(Fields& f);

protected:
    explicit DiscountPrice(double amount) : _amount(amount) {}

    double _amount;

private:
    std::optional<double> _realAmount;
};

class PieCurrencyPrice final : public DiscountPrice, public IMultiplicablePrice {
public:
    explicit PieCurrencyPrice(double amount = 0) : DiscountPrice(amount) {}
    Price Times(int count) const override;  // without the discount
};

// In the pies of the event town.
class EventPieCurrencyPrice final : public DiscountPrice, public IMultiplicablePrice {
public:
    explicit EventPieCurrencyPrice(double amount = 0) : DiscountPrice(amount) {}
    Price Times(int count) const override;
};

struct ThematicEventScorePrice final : IPrice {
    explicit ThematicEventScorePrice(BigInt amount = {}) : amount(std::move(amount)) {}
    void Visit(Fields& f);

    BigInt amount;
};

struct ManagersCardPrice final : IPrice, IMultiplicablePrice {
    ManagersCardPrice() = default;
    ManagersCardPrice(int countCards, std::string managerId)
        : countCards(countCards), managerId(std::move(managerId)) {}
    void Visit(Fields& f);
    Price Times(int count) const override;

    int countCards = 0;
    std::string managerId;
};

struct CollectionPrice final : IPrice {
    CollectionPrice() = default;
    CollectionPrice(int count, int collectionId) : count(count), collectionId(collectionId) {}
    void Visit(Fields& f);

    int count = 0;
    int collectionId = 0;
};

struct CollectionItemPrice final : IPrice {
    CollectionItemPrice() = default;
    CollectionItemPrice(CollectionItemType type, int count, int itemId)
        : count(count), itemId(itemId), type(type) {}
    void Visit(Fields& f);

    int count = 0;
    int itemId = 0;
    CollectionItemType type{};
};

// A product of the store.
struct InappPrice final : IPrice {
    static constexpr const char* noProduct = "<None>";

    explicit InappPrice(std::string productId = noProduct) : productId(std::move(productId)) {}
    void Visit(Fields& f);

    std::string productId;
};

// One video, asked for under the name of the place that shows it.
struct RewardedVideoPrice final : IPrice {
    explicit RewardedVideoPrice(std::string idPlace = "") : idPlace(std::move(idPlace)) {}
    void Visit(Fields& f);

    std::string idPlace;
};

struct FreePrice final : IPrice {};    // its button says "buy"
struct RewardPrice final : IPrice {};  // free as well, its button says "reward"

// These only name what was bought, for statistics and for the lists of the shop. None of them can be paid.
struct BoosterPrice final : IPrice {};
struct BoosterUpgradePrice final : IPrice {};
struct BuildingPrice final : IPrice {};
struct DoubleIncomePrice final : IPrice {};
struct IncreaseIdleIncomePrice final : IPrice {};
struct NoAdsPrice final : IPrice {};
struct OfflineIncomeTimePrice final : IPrice {};
struct ResetBonusLevelPrice final : IPrice {};

}  // namespace definitions
