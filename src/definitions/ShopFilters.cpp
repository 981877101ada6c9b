#include "definitions/ShopFilters.h"

#include "engine/core/Fields.h"
#include "engine/core/Type.h"

using namespace definitions;

void StarterPackTimerViewFilter::Visit(Fields& f) { f("_secondsDuration", secondsDuration); }
void LevelOfferViewFilter::Visit(Fields& f) { f("_levelId", levelId); }
void LevelOfferTimerViewFilter::Visit(Fields& f) {
    LevelOfferViewFilter::Visit(f);
    f("_secondsDuration", secondsDuration);
}
void TriggerViewFilter::Visit(Fields& f) {
    f("_term", term)("_ecsTriggerVisible", ecsTriggerVisible)("_ecsTriggerAvailable", ecsTriggerAvailable);
}
void ViewedOffer::Visit(Fields& f) { f("_type", type); }

template<>
Type Describe<FreeViewFilter>() {
    return Class<FreeViewFilter>("Models.ViewFilters.FreeViewFilter");
}
template<>
Type Describe<FreeChestViewFilter>() {
    return Class<FreeChestViewFilter>("Models.ViewFilters.FreeChestViewFilter");
}
template<>
Type Describe<FreeHardCurrencyViewFilter>() {
    return Class<FreeHardCurrencyViewFilter>("Models.ViewFilters.FreeHardCurrencyViewFilter");
}
template<>
Type Describe<FreePieCurrencyViewFilter>() {
    return Class<FreePieCurrencyViewFilter>("Models.ViewFilters.FreePieCurrencyViewFilter");
}
template<>
Type Describe<FreeSoftCurrencyViewFilter>() {
    return Class<FreeSoftCurrencyViewFilter>("Models.ViewFilters.FreeSoftCurrencyViewFilter");
}
template<>
Type Describe<FreeTimeRewindViewFilter>() {
    return Class<FreeTimeRewindViewFilter>("Models.ViewFilters.FreeTimeRewindViewFilter");
}
template<>
Type Describe<NoAdsViewFilter>() {
    return Class<NoAdsViewFilter>("Models.ViewFilters.NoAdsViewFilter");
}
template<>
Type Describe<DoubleIncomeViewFilter>() {
    return Class<DoubleIncomeViewFilter>("Models.ViewFilters.DoubleIncomeViewFilter");
}
template<>
Type Describe<OfflineIncomeTimeViewFilter>() {
    return Class<OfflineIncomeTimeViewFilter>("Models.ViewFilters.OfflineIncomeTimeViewFilter");
}
template<>
Type Describe<StarterPackViewFilter>() {
    return Class<StarterPackViewFilter>("Models.ViewFilters.StarterPackViewFilter");
}
template<>
Type Describe<StarterPackTimerViewFilter>() {
    return Class<StarterPackTimerViewFilter>("Models.ViewFilters.StarterPackTimerViewFilter");
}
template<>
Type Describe<LevelOfferViewFilter>() {
    return Class<LevelOfferViewFilter>("Models.ViewFilters.LevelOfferViewFilter");
}
template<>
Type Describe<LevelOfferTimerViewFilter>() {
    return Class<LevelOfferTimerViewFilter>("Models.ViewFilters.LevelOfferTimerViewFilter");
}
template<>
Type Describe<TriggerViewFilter>() {
    return Class<TriggerViewFilter>("Models.ViewFilters.TriggerViewFilter");
}
template<>
Type Describe<ViewedAdChest>() {
    return Class<ViewedAdChest>("Models.ViewFilters.ViewedItems.ViewedAdChest");
}
template<>
Type Describe<ViewedLevelOffer>() {
    return Class<ViewedLevelOffer>("Models.ViewFilters.ViewedItems.ViewedLevelOffer");
}
template<>
Type Describe<ViewedOffer>() {
    return Class<ViewedOffer>("Models.ViewFilters.ViewedItems.ViewedOffer");
}
