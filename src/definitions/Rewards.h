#pragma once

#include "definitions/IReward.h"
#include "engine/core/BigInt.h"

#include <optional>

class Fields;

namespace definitions {

struct BoosterDef;
struct ChestConditional;
enum class CollectionType;

// Money, in one of the kinds below. Without its own picture it shows that of its kind.
template<class Number>
class AmountReward : public IReward, public IAddable {
public:
    const Number& Amount() const { return _amount; }
    void Visit(Fields& f);

protected:
    AmountReward(Number amount, std::string viewId)
        : _amount(std::move(amount)), _viewId(std::move(viewId)) {}

    Number _amount;
    std::string _viewId;
};

class SoftCurrencyReward final : public AmountReward<double> {
public:
    explicit SoftCurrencyReward(double amount = 0, std::string viewId = "")
        : AmountReward(amount, std::move(viewId)) {}
    std::string ViewId() const override;
    std::string ToString() const override;
    Reward GetAddition(const IReward& other) const override;
};

class BigSoftCurrencyReward final : public IReward, public IAddable {
public:
    explicit BigSoftCurrencyReward(BigInt amount = {}) : _amount(std::move(amount)) {}
    const BigInt& Amount() const { return _amount; }
    void Visit(Fields& f);
    std::string ViewId() const override;
    std::string ToString() const override;
    Reward GetAddition(const IReward& other) const override;

private:
    BigInt _amount;
};

class HardCurrencyReward final : public AmountReward<double>, public IAnalyticsItem {
public:
    explicit HardCurrencyReward(double amount = 0, std::string viewId = "")
        : AmountReward(amount, std::move(viewId)) {}
    std::string ViewId() const override;
    std::string ToString() const override;
    std::string ToAnalyticsString() const override;
    Reward GetAddition(const IReward& other) const override;
};

class PieCurrencyReward final : public AmountReward<double>, public IAnalyticsItem {
public:
    explicit PieCurrencyReward(double amount = 0, std::string viewId = "")
        : AmountReward(amount, std::move(viewId)) {}
    std::string ViewId() const override;
    std::string ToString() const override;
    std::string ToAnalyticsString() const override;
    Reward GetAddition(const IReward& other) const override;
};

class EventPieCurrencyReward final : public AmountReward<double>, public IAnalyticsItem {
public:
    explicit EventPieCurrencyReward(double amount = 0, std::string viewId = "")
        : AmountReward(amount, std::move(viewId)) {}
    std::string ViewId() const override;
    std::string ToString() const override;
    std::string ToAnalyticsString() const override;
    Reward GetAddition(const IReward& other) const override;
};

class ThematicEventScoreReward final : public AmountReward<BigInt>, public IAnalyticsItem {
public:
    explicit ThematicEventScoreReward(BigInt amount = {}, std::string viewId = "")
        : AmountReward(std::move(amount), std::move(viewId)) {}
    std::string ViewId() const override;
    std::string ToString() const override;
    std::string ToAnalyticsString() const override;
    Reward GetAddition(const IReward& other) const override;
};

// The income of a number of seconds.
struct IdleTimeReward final : IReward, IAnalyticsItem {
    explicit IdleTimeReward(double idleTime = 0, std::string viewId = "")
        : idleTime(idleTime), viewId(std::move(viewId)) {}
    void Visit(Fields& f);
    std::string ViewId() const override { return viewId; }
    std::string ToString() const override;
    std::string ToAnalyticsString() const override { return "time_" + viewId; }

    double idleTime;
    std::string viewId;
    std::optional<BigInt> brought;  // coins, once it has been given
};

struct ManagersCardReward final : IReward, IAnalyticsItem, IAddable {
    ManagersCardReward() = default;
    ManagersCardReward(int countCards, std::string managerId)
        : countCards(countCards), managerId(std::move(managerId)) {}
    void Visit(Fields& f);
    std::string ToString() const override;
    std::string ToAnalyticsString() const override { return "managers"; }
    Reward GetAddition(const IReward& other) const override;

    int countCards = 0;
    std::string managerId;
};

struct CollectionReward final : IReward, IAnalyticsItem, IAddable {
    CollectionReward() = default;
    CollectionReward(int count, int collectionId) : count(count), collectionId(collectionId) {}
    void Visit(Fields& f);
    std::string ToString() const override;
    std::string ToAnalyticsString() const override;
    Reward GetAddition(const IReward& other) const override;

    int count = 0;
    int collectionId = 0;
};

struct CollectionItemReward final : IReward, IAnalyticsItem, IAddable {
    CollectionItemReward() = default;
    CollectionItemReward(int count, int itemId, std::optional<CollectionType> type = {})
        : count(count), itemId(itemId), type(type) {}
    void Visit(Fields& f);
    std::string ToString() const override;
    std::string ToAnalyticsString() const override;
    Reward GetAddition(const IReward& other) const override;

    int count = 0;
    int itemId = 0;
    std::optional<CollectionType> type;
};

struct BoosterReward final : IReward {
    BoosterReward();
    explicit BoosterReward(BoosterDef boosterModel);
    void Visit(Fields& f);
    std::string ViewId() const override;
    std::string ToString() const override { return "BoosterReward"; }

    std::shared_ptr<const BoosterDef> boosterModel;
};

// Rewards that the buyer keeps for ever, with a picture and a title. Some have a button on the main screen.
struct LastingReward : IReward, ITitledRewardNotice {
    void Visit(Fields& f);
    std::string ViewId() const override { return viewId; }
    const std::string& TitleTerm() const override { return titleTerm; }

    std::string viewId;
    std::string titleTerm;

protected:
    LastingReward(std::string viewId, std::string titleTerm)
        : viewId(std::move(viewId)), titleTerm(std::move(titleTerm)) {}
};

struct NoAdsReward final : LastingReward, IMainScreenOffer {
    explicit NoAdsReward(std::string viewId = "", std::string titleTerm = "", std::string offerIconId = "")
        : LastingReward(std::move(viewId), std::move(titleTerm)), offerIconId(std::move(offerIconId)) {}
    void Visit(Fields& f);
    std::string ToString() const override { return "NoAdsReward"; }
    const std::string& OfferIconId() const override { return offerIconId; }

    std::string offerIconId;
};

struct DoubleIncomeReward final : LastingReward, IMainScreenOffer {
    explicit DoubleIncomeReward(std::string viewId = "", std::string titleTerm = "",
                                std::string offerIconId = "")
        : LastingReward(std::move(viewId), std::move(titleTerm)), offerIconId(std::move(offerIconId)) {}
    void Visit(Fields& f);
    std::string ToString() const override { return "DoubleIncomeReward"; }
    const std::string& OfferIconId() const override { return offerIconId; }

    std::string offerIconId;
};

struct OfflineIncomeTimeReward final : LastingReward {
    explicit OfflineIncomeTimeReward(std::string viewId = "", std::string titleTerm = "")
        : LastingReward(std::move(viewId), std::move(titleTerm)) {}
    std::string ToString() const override { return "OfflineIncomeTimeReward"; }
};

// Its rules draw the contents when it is opened. Rewards that come together with it are added to them.
struct ChestReward final : IReward, IAnalyticsItem {
    ChestReward() = default;
    ChestReward(std::string term, std::string viewId,
                std::vector<std::shared_ptr<const ChestConditional>> conditionals)
        : term(std::move(term)), viewId(std::move(viewId)), conditionals(std::move(conditionals)) {}
    void Visit(Fields& f);
    std::string ViewId() const override { return viewId; }
    std::string ToString() const override { return "[Chest " + viewId + " " + term + "]"; }
    std::string ToAnalyticsString() const override { return "chest_" + viewId; }

    std::string id;  // in the data, the id alone stands for the whole chest
    std::string term;
    std::string viewId;
    std::vector<std::shared_ptr<const ChestConditional>> conditionals;
    RewardList additionalRewards;
};

// Several rewards that are sold together, one by one or in a chest.
struct PackReward final : IReward, IAnalyticsItem, IMainScreenOffer, IRewardWithViewTag {
    void Visit(Fields& f);
    std::string ViewId() const override { return viewId; }
    std::string ToString() const override;
    std::string ToAnalyticsString() const override { return "pack_" + term; }
    const std::string& OfferIconId() const override { return offerIconId; }
    const std::string& ViewTag() const override { return viewTag; }

    bool IsShowViaChest() const { return !chestViewId.empty(); }

    std::string term;
    std::string termDescription;
    std::string viewId;
    std::string viewTag;
    std::string chestViewId;
    std::string offerIconId;
    RewardList rewards;
    float fakePriceMult = 1;  // a higher price, crossed out; none at 1
    std::string percentOff;   // the discount on its badge; without a number there is none
};

struct EmptyReward final : IReward {
    std::string ToString() const override { return "EmptyReward"; }
};

struct ResetBonusLevelReward final : IReward, IAnalyticsItem {
    explicit ResetBonusLevelReward(int levelId = 0) : levelId(levelId) {}
    std::string ToAnalyticsString() const override { return std::to_string(levelId); }

    int levelId;
};

// These stand for something that is given elsewhere. They only choose the view that shows it.
struct FreeReward final : IReward {};
struct InappReward final : IReward {};
struct RewardedVideoReward final : IReward {};

struct ShownReward : IReward {
    void Visit(Fields& f);
    std::string ViewId() const override { return viewId; }

    std::string viewId;
};
struct OfferChestReward final : ShownReward {};     // a chest inside a pack
struct OfferCurrencyReward final : ShownReward {};  // money inside a pack

// Rewards that the offers of the event channels promise.
struct FarmBuildingProductionIncreaseEventReward final : ShownReward {};
struct BuildingTypeProductionIncreaseEventReward final : ShownReward {};
struct BuildingDurationDecreaseEventReward final : ShownReward {};
struct BuildingDurationConstEventReward final : ShownReward {};
struct IncreaseBuildingLevelToStepReward final : IReward {
    explicit IncreaseBuildingLevelToStepReward(int rewardedLevels = 0) : rewardedLevels(rewardedLevels) {}
    void Visit(Fields& f);

    int rewardedLevels;
};
struct ManagerCardCountReward final : ShownReward {
    explicit ManagerCardCountReward(int cardCount = 0) : cardCount(cardCount) {}
    void Visit(Fields& f);

    int cardCount;
};

}  // namespace definitions
