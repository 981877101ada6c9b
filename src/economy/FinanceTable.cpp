#include "economy/FinanceTable.h"

#include <algorithm>

namespace definitions {
struct BigSoftCurrencyPrice;
struct BoosterPrice;
struct CollectionItemPrice;
struct CollectionPrice;
class EventPieCurrencyPrice;
struct FreePrice;
struct HardCurrencyPrice;
struct InappPrice;
struct ManagersCardPrice;
class PieCurrencyPrice;
struct ResetBonusLevelPrice;
struct RewardPrice;
struct RewardedVideoPrice;
struct SoftCurrencyPrice;
struct ThematicEventScorePrice;

class BigSoftCurrencyReward;
struct BoosterReward;
struct CollectionItemReward;
struct CollectionReward;
struct DoubleIncomeReward;
struct EmptyReward;
class EventPieCurrencyReward;
class HardCurrencyReward;
struct IdleTimeReward;
struct ManagersCardReward;
struct NoAdsReward;
struct OfflineIncomeTimeReward;
class PieCurrencyReward;
struct ResetBonusLevelReward;
class SoftCurrencyReward;
class ThematicEventScoreReward;
}  // namespace definitions

namespace economy {

class BigSoftCurrencyFinanceProcessor;
class BoosterFinanceProcessor;
class CollectionFinanceProcessor;
class CollectionItemFinanceProcessor;
class DoubleIncomeFinanceProcessor;
class EmptyFinanceProcessor;
class EventPieCurrencyFinanceProcessor;
class FinanceProcessor;
class FinanceProcessorMock;
struct FinanceNews;
class FreeFinanceProcessor;
class FreeRewardFinanceProcessor;
class HardCurrencyFinanceProcessor;
class IdleTimeFinanceProcessor;
class InappFinanceProcessor;
class ManagersCardFinanceProcessor;
class NoAdsFinanceProcessor;
class OfflineTimeFinanceProcessor;
class PendingPurchases;
class PieCurrencyFinanceProcessor;
class ResetBonusLevelFinanceProcessor;
class RewardedVideoFinanceProcessor;
class SoftCurrencyFinanceProcessor;
class ThematicEventScoreFinanceProcessor;

namespace {

using namespace definitions;

template<class Handled, class Processor>
FinanceLine Line() {
    return {TypeOf<Handled>(), TypeOf<Processor>()};
}

}  // namespace

const std::vector<FinanceLine>& FinanceTable() {
    static const std::vector<FinanceLine> table = {
        Line<EmptyReward, EmptyFinanceProcessor>(),
        Line<SoftCurrencyPrice, SoftCurrencyFinanceProcessor>(),
        Line<BigSoftCurrencyPrice, BigSoftCurrencyFinanceProcessor>(),
        Line<HardCurrencyPrice, HardCurrencyFinanceProcessor>(),
        Line<PieCurrencyPrice, PieCurrencyFinanceProcessor>(),
        Line<EventPieCurrencyPrice, EventPieCurrencyFinanceProcessor>(),
        Line<ThematicEventScorePrice, ThematicEventScoreFinanceProcessor>(),
        Line<ManagersCardPrice, ManagersCardFinanceProcessor>(),
        Line<CollectionPrice, CollectionFinanceProcessor>(),
        Line<CollectionItemPrice, CollectionItemFinanceProcessor>(),
        Line<RewardedVideoPrice, RewardedVideoFinanceProcessor>(),
        Line<BoosterPrice, BoosterFinanceProcessor>(),
        Line<InappPrice, InappFinanceProcessor>(),
        Line<SoftCurrencyReward, SoftCurrencyFinanceProcessor>(),
        Line<IdleTimeReward, IdleTimeFinanceProcessor>(),
        Line<BigSoftCurrencyReward, BigSoftCurrencyFinanceProcessor>(),
        Line<HardCurrencyReward, HardCurrencyFinanceProcessor>(),
        Line<PieCurrencyReward, PieCurrencyFinanceProcessor>(),
        Line<EventPieCurrencyReward, EventPieCurrencyFinanceProcessor>(),
        Line<ThematicEventScoreReward, ThematicEventScoreFinanceProcessor>(),
        Line<ManagersCardReward, ManagersCardFinanceProcessor>(),
        Line<CollectionReward, CollectionFinanceProcessor>(),
        Line<CollectionItemReward, CollectionItemFinanceProcessor>(),
        Line<FreePrice, FreeFinanceProcessor>(),
        Line<RewardPrice, FreeRewardFinanceProcessor>(),
        Line<BoosterReward, BoosterFinanceProcessor>(),
        Line<NoAdsReward, NoAdsFinanceProcessor>(),
        Line<OfflineIncomeTimeReward, OfflineTimeFinanceProcessor>(),
        Line<DoubleIncomeReward, DoubleIncomeFinanceProcessor>(),
        Line<ResetBonusLevelPrice, ResetBonusLevelFinanceProcessor>(),
        Line<ResetBonusLevelReward, ResetBonusLevelFinanceProcessor>(),
    };
    return table;
}

TypeList FinanceClasses() {
    TypeList classes;
    classes.Add<FinanceNews, FinanceProcessor, FinanceProcessorMock, PendingPurchases>();
    for (const FinanceLine& line : FinanceTable()) {
        if (std::ranges::count(classes.All(), &line.processor) == 0) {
            classes.Add(line.processor);
        }
    }
    return classes;
}

}  // namespace economy
