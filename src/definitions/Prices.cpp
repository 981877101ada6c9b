#include "definitions/Prices.h"

#include "definitions/Amounts.h"
#include "definitions/Collections.h"
#include "definitions/Types.h"
#include "engine/core/Log.h"

using namespace definitions;

Price definitions::GetMultiplied(const Price& price, int amount) {
    if (amount <= 1) {
        return price;
    }
    if (const auto* many = dynamic_cast<const IMultiplicablePrice*>(price.get())) {
        return many->Times(amount);
    }
    LogError("Cannot multiply price of type " + FullNameOf(*price));
    return price;
}

void SoftCurrencyPrice::Visit(Fields& f) { VisitPrice(f, "_amount", amount); }
Price SoftCurrencyPrice::Times(int count) const {
    return std::make_shared<SoftCurrencyPrice>(amount * count);
}

void BigSoftCurrencyPrice::Visit(Fields& f) { VisitPrice(f, "_amount", amount); }

void HardCurrencyPrice::Visit(Fields& f) { VisitPrice(f, "_amount", amount); }
Price HardCurrencyPrice::Times(int count) const {
    return std::make_shared<HardCurrencyPrice>(amount * count);
}

void DiscountPrice::ApplyDiscount(double percent) {
    constexpr float hundredth = 0.01f;  // prices have always been shown with this small rounding error
    _realAmount = _amount * percent * hundredth;
}
void DiscountPrice::Visit(Fields& f) { VisitPrice(f, "_amount", _amount); }

Price PieCurrencyPrice::Times(int count) const { return std::make_shared<PieCurrencyPrice>(_amount * count); }

Price EventPieCurrencyPrice::Times(int count) const {
    return std::make_shared<EventPieCurrencyPrice>(_amount * count);
}

void ThematicEventScorePrice::Visit(Fields& f) { VisitPrice(f, "_amount", amount); }

void ManagersCardPrice::Visit(Fields& f) {
    VisitPrice(f, "_countCards", countCards)("_managerId", managerId);
}
Price ManagersCardPrice::Times(int count) const {
    return std::make_shared<ManagersCardPrice>(countCards * count, managerId);
}

void CollectionPrice::Visit(Fields& f) { VisitPrice(f, "_count", count)("_collectionId", collectionId); }

void CollectionItemPrice::Visit(Fields& f) {
    VisitPrice(f, "_count", count)("_itemId", itemId)("_type", type);
}

void InappPrice::Visit(Fields& f) { f("_productId", productId); }

void RewardedVideoPrice::Visit(Fields& f) { f("_idPlace", idPlace); }

template<>
Type Describe<SoftCurrencyPrice>() {
    return Class<SoftCurrencyPrice>("Models.Prices.SoftCurrencyPrice").From("_amount");
}
template<>
Type Describe<BigSoftCurrencyPrice>() {
    return Class<BigSoftCurrencyPrice>("Models.Prices.BigSoftCurrencyPrice").From("_amount");
}
template<>
Type Describe<HardCurrencyPrice>() {
    return Class<HardCurrencyPrice>("Models.Prices.HardCurrencyPrice").From("_amount");
}
template<>
Type Describe<PieCurrencyPrice>() {
    return Class<PieCurrencyPrice>("Models.Prices.PieCurrencyPrice").From("_amount");
}
template<>
Type Describe<EventPieCurrencyPrice>() {
    return Class<EventPieCurrencyPrice>("Models.Prices.EventPieCurrencyPrice").From("_amount");
}
template<>
Type Describe<ThematicEventScorePrice>() {
    return Class<ThematicEventScorePrice>("Models.Prices.ThematicEventScorePrice").From("_amount");
}
template<>
Type Describe<ManagersCardPrice>() {
    return Class<ManagersCardPrice>("Models.Prices.ManagersCardPrice").From("_countCards", "_managerId");
}
template<>
Type Describe<CollectionPrice>() {
    return Class<CollectionPrice>("Models.Prices.CollectionPrice").From("_count", "_collectionId");
}
template<>
Type Describe<CollectionItemPrice>() {
    return Class<CollectionItemPrice>("Models.Prices.CollectionItemPrice").From("_type", "_count", "_itemId");
}
template<>
Type Describe<InappPrice>() {
    return Class<InappPrice>("Models.Prices.InappPrice").From("_productId");
}
template<>
Type Describe<RewardedVideoPrice>() {
    return Class<RewardedVideoPrice>("Models.Prices.RewardedVideoPrice").From("_idPlace");
}
template<>
Type Describe<FreePrice>() {
    return Class<FreePrice>("Models.Prices.FreePrice");
}
template<>
Type Describe<RewardPrice>() {
    return Class<RewardPrice>("Models.Prices.RewardPrice");
}
template<>
Type Describe<BoosterPrice>() {
    return Class<BoosterPrice>("Models.Prices.BoosterPrice");
}
template<>
Type Describe<BoosterUpgradePrice>() {
    return Class<BoosterUpgradePrice>("Models.Prices.BoosterUpgradePrice");
}
template<>
Type Describe<BuildingPrice>() {
    return Class<BuildingPrice>("Models.Prices.BuildingPrice");
}
template<>
Type Describe<DoubleIncomePrice>() {
    return Class<DoubleIncomePrice>("Models.Prices.DoubleIncomePrice");
}
template<>
Type Describe<IncreaseIdleIncomePrice>() {
    return Class<IncreaseIdleIncomePrice>("Models.Prices.IncreaseIdleIncomePrice");
}
template<>
Type Describe<NoAdsPrice>() {
    return Class<NoAdsPrice>("Models.Prices.NoAdsPrice");
}
template<>
Type Describe<OfflineIncomeTimePrice>() {
    return Class<OfflineIncomeTimePrice>("Models.Prices.OfflineIncomeTimePrice");
}
template<>
Type Describe<ResetBonusLevelPrice>() {
    return Class<ResetBonusLevelPrice>("Models.Prices.ResetBonusLevelPrice");
}
