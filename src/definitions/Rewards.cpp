#include "definitions/Rewards.h"

#include "definitions/Amounts.h"
#include "definitions/Boosters.h"
#include "definitions/Chests.h"
#include "definitions/Collections.h"
#include "definitions/Types.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "foundation/ScientificNotation.h"

#include <fmt/format.h>

using namespace definitions;
using foundation::ToShortString;

namespace {

[[noreturn]] void FailAddition(const IReward& one, const IReward& other) {
    Fail(fmt::format(
        "Types: '{}' and '{}' cannot be added up! If this addition is intended, provide an explicit "
        "implementation.",
        FullNameOf(one), FullNameOf(other)));
}

template<class T>
const T& Same(const T& one, const IReward& other) {
    const auto* same = dynamic_cast<const T*>(&other);
    if (!same) {
        FailAddition(one, other);
    }
    return *same;
}

constexpr const char* coins = "Currency_card_Soft";

std::string Or(const std::string& viewId, const char* usual) { return viewId.empty() ? usual : viewId; }

}  // namespace

std::string IReward::ToString() const { return FullNameOf(*this); }

std::string definitions::PictureNameOf(const IReward& reward) {
    return reward.ViewId() + (dynamic_cast<const ChestReward*>(&reward) ? "_ui" : "");
}

template<class Number>
void AmountReward<Number>::Visit(Fields& f) {
    VisitGift(f, "_amount", _amount)("_viewId", _viewId);
}
template void AmountReward<double>::Visit(Fields& f);
template void AmountReward<BigInt>::Visit(Fields& f);

std::string SoftCurrencyReward::ViewId() const { return Or(_viewId, coins); }
std::string SoftCurrencyReward::ToString() const { return fmt::format("SoftCurrencyReward {:.2f}", _amount); }
Reward SoftCurrencyReward::GetAddition(const IReward& other) const {
    if (const auto* big = dynamic_cast<const BigSoftCurrencyReward*>(&other)) {
        return std::make_shared<BigSoftCurrencyReward>(BigInt(_amount) + big->Amount());
    }
    return std::make_shared<SoftCurrencyReward>(_amount + Same(*this, other).Amount(), _viewId);
}

void BigSoftCurrencyReward::Visit(Fields& f) { VisitGift(f, "_amount", _amount); }
std::string BigSoftCurrencyReward::ViewId() const { return coins; }
std::string BigSoftCurrencyReward::ToString() const {
    return "BigSoftCurrencyReward " + ToShortString(_amount);
}
Reward BigSoftCurrencyReward::GetAddition(const IReward& other) const {
    if (const auto* small = dynamic_cast<const SoftCurrencyReward*>(&other)) {
        return std::make_shared<BigSoftCurrencyReward>(_amount + BigInt(small->Amount()));
    }
    return std::make_shared<BigSoftCurrencyReward>(_amount + Same(*this, other).Amount());
}

std::string HardCurrencyReward::ViewId() const { return Or(_viewId, "Shop_Hard_1"); }
std::string HardCurrencyReward::ToString() const { return "HardCurrencyReward " + ToShortString(_amount); }
std::string HardCurrencyReward::ToAnalyticsString() const { return "hard_" + ToText(_amount); }
Reward HardCurrencyReward::GetAddition(const IReward& other) const {
    return std::make_shared<HardCurrencyReward>(_amount + Same(*this, other).Amount(), _viewId);
}

std::string PieCurrencyReward::ViewId() const { return Or(_viewId, "Currency_card_Rosettes"); }
std::string PieCurrencyReward::ToString() const { return "PieCurrencyReward " + ToShortString(_amount); }
std::string PieCurrencyReward::ToAnalyticsString() const { return "rosettes_" + ToText(_amount); }
Reward PieCurrencyReward::GetAddition(const IReward& other) const {
    return std::make_shared<PieCurrencyReward>(_amount + Same(*this, other).Amount());
}

std::string EventPieCurrencyReward::ViewId() const { return Or(_viewId, "MV_Rossetes_shop_icon_1"); }
std::string EventPieCurrencyReward::ToString() const {
    return "EventPieCurrencyReward " + ToShortString(_amount);
}
std::string EventPieCurrencyReward::ToAnalyticsString() const { return "event_pie_" + ToText(_amount); }
Reward EventPieCurrencyReward::GetAddition(const IReward& other) const {
    return std::make_shared<EventPieCurrencyReward>(_amount + Same(*this, other).Amount());
}

std::string ThematicEventScoreReward::ViewId() const { return Or(_viewId, "mv_event_currency"); }
std::string ThematicEventScoreReward::ToString() const {
    return "ThematicEventScoreReward " + ToShortString(_amount);
}
std::string ThematicEventScoreReward::ToAnalyticsString() const {
    return "thematic_event_score_" + _amount.ToText();
}
Reward ThematicEventScoreReward::GetAddition(const IReward& other) const {
    return std::make_shared<ThematicEventScoreReward>(_amount + Same(*this, other).Amount());
}

void IdleTimeReward::Visit(Fields& f) {
    VisitGift(f, "_idleTime", idleTime)("_viewId", viewId)("_brought", brought);
    f.Check("_brought", !brought, "is for saves only");
}
std::string IdleTimeReward::ToString() const { return fmt::format("IdleTimeReward {:.2f}", idleTime); }

void ManagersCardReward::Visit(Fields& f) {
    VisitGift(f, "_countCards", countCards)("_managerId", managerId);
}
std::string ManagersCardReward::ToString() const {
    return fmt::format("ManagersCardReward id {} count {}", managerId, countCards);
}
Reward ManagersCardReward::GetAddition(const IReward& other) const {
    return std::make_shared<ManagersCardReward>(countCards + Same(*this, other).countCards, managerId);
}

void CollectionReward::Visit(Fields& f) { VisitGift(f, "_count", count)("_collectionId", collectionId); }
std::string CollectionReward::ToString() const {
    return fmt::format("CollectionReward id {} count {}", collectionId, count);
}
std::string CollectionReward::ToAnalyticsString() const {
    return fmt::format("collection #{} {}", collectionId, count);
}
Reward CollectionReward::GetAddition(const IReward& other) const {
    return std::make_shared<CollectionReward>(count + Same(*this, other).count, collectionId);
}

void CollectionItemReward::Visit(Fields& f) {
    VisitGift(f, "_count", count)("_itemId", itemId)("_type", type);
}
std::string CollectionItemReward::ToString() const {
    return fmt::format("CollectionItemReward id {} count {}", itemId, count);
}
std::string CollectionItemReward::ToAnalyticsString() const {
    return "coll_" + (type ? ToLower(NameOf(*type)) : "activator");
}
Reward CollectionItemReward::GetAddition(const IReward& other) const {
    return std::make_shared<CollectionItemReward>(count + Same(*this, other).count, itemId);
}

BoosterReward::BoosterReward() : boosterModel(std::make_shared<BoosterDef>()) {}
BoosterReward::BoosterReward(BoosterDef model)
    : boosterModel(std::make_shared<BoosterDef>(std::move(model))) {}
void BoosterReward::Visit(Fields& f) { f("_boosterModel", boosterModel); }
std::string BoosterReward::ViewId() const { return boosterModel->viewName; }

void LastingReward::Visit(Fields& f) { f("_viewId", viewId)("_titleTerm", titleTerm); }
void NoAdsReward::Visit(Fields& f) {
    LastingReward::Visit(f);
    f("_offerIconId", offerIconId);
}
void DoubleIncomeReward::Visit(Fields& f) {
    LastingReward::Visit(f);
    f("_offerIconId", offerIconId);
}

void ChestReward::Visit(Fields& f) {
    f("_id", id)("_term", term)("_viewId", viewId)("_conditionals", conditionals);
}

void PackReward::Visit(Fields& f) {
    f("_term", term)("_termDescription", termDescription)("_viewId", viewId)("_viewTag", viewTag);
    f("_chestViewId", chestViewId)("_offerIconId", offerIconId)("_rewards", rewards);
    f("_fakePriceMult", fakePriceMult)("_percentOff", percentOff);
    if (std::erase(rewards, nullptr) > 0) {  // a save may be corrupt
        LogWarning("An empty reward of a pack was left out");
    }
}
std::string PackReward::ToString() const {
    std::string texts;
    for (const Reward& reward : rewards) {
        texts += (texts.empty() ? "" : ",") + reward->ToString();
    }
    return "PackReward(" + texts + ")";
}

void ShownReward::Visit(Fields& f) { f("ViewId", viewId); }

void IncreaseBuildingLevelToStepReward::Visit(Fields& f) { VisitGift(f, "_rewardedLevels", rewardedLevels); }

void ManagerCardCountReward::Visit(Fields& f) {
    VisitGift(f, "_cardCount", cardCount);
    ShownReward::Visit(f);
}

template<>
Type Describe<SoftCurrencyReward>() {
    return Class<SoftCurrencyReward>("Models.Rewards.SoftCurrencyReward").From("_amount", "_viewId");
}
template<>
Type Describe<BigSoftCurrencyReward>() {
    return Class<BigSoftCurrencyReward>("Models.Rewards.BigSoftCurrencyReward").From("_amount");
}
template<>
Type Describe<HardCurrencyReward>() {
    return Class<HardCurrencyReward>("Models.Rewards.HardCurrencyReward").From("_amount", "_viewId");
}
template<>
Type Describe<PieCurrencyReward>() {
    return Class<PieCurrencyReward>("Models.Rewards.PieCurrencyReward").From("_amount", "_viewId");
}
template<>
Type Describe<EventPieCurrencyReward>() {
    return Class<EventPieCurrencyReward>("Models.Rewards.EventPieCurrencyReward").From("_amount", "_viewId");
}
template<>
Type Describe<ThematicEventScoreReward>() {
    return Class<ThematicEventScoreReward>("Models.Rewards.ThematicEventScoreReward")
        .From("_amount", "_viewId");
}
template<>
Type Describe<IdleTimeReward>() {
    return Class<IdleTimeReward>("Models.Rewards.IdleTimeReward").From("_idleTime", "_viewId");
}
template<>
Type Describe<ManagersCardReward>() {
    return Class<ManagersCardReward>("Models.Rewards.ManagersCardReward").From("_countCards", "_managerId");
}
template<>
Type Describe<CollectionReward>() {
    return Class<CollectionReward>("Models.Rewards.CollectionReward").From("_count", "_collectionId");
}
template<>
Type Describe<CollectionItemReward>() {
    return Class<CollectionItemReward>("Models.Rewards.CollectionItemReward")
        .From("_count", "_itemId", "_type");
}
template<>
Type Describe<BoosterReward>() {
    return Class<BoosterReward>("Models.Rewards.BoosterReward");
}
template<>
Type Describe<NoAdsReward>() {
    return Class<NoAdsReward>("Models.Rewards.NoAdsReward").From("_viewId", "_titleTerm", "_offerIconId");
}
template<>
Type Describe<DoubleIncomeReward>() {
    return Class<DoubleIncomeReward>("Models.Rewards.DoubleIncomeReward")
        .From("_viewId", "_titleTerm", "_offerIconId");
}
template<>
Type Describe<OfflineIncomeTimeReward>() {
    return Class<OfflineIncomeTimeReward>("Models.Rewards.OfflineIncomeTimeReward")
        .From("_viewId", "_titleTerm");
}
template<>
Type Describe<ChestReward>() {
    return Class<ChestReward>("Models.Rewards.ChestReward").From("_id");
}
template<>
Type Describe<PackReward>() {
    return Class<PackReward>("Models.Rewards.PackReward");
}
template<>
Type Describe<EmptyReward>() {
    return Class<EmptyReward>("Models.Rewards.EmptyReward");
}
template<>
Type Describe<ResetBonusLevelReward>() {
    return Class<ResetBonusLevelReward>("Models.Rewards.ResetBonusLevelReward");
}
template<>
Type Describe<FreeReward>() {
    return Class<FreeReward>("Models.Rewards.FreeReward");
}
template<>
Type Describe<InappReward>() {
    return Class<InappReward>("Models.Rewards.InappReward");
}
template<>
Type Describe<RewardedVideoReward>() {
    return Class<RewardedVideoReward>("Models.Rewards.RewardedVideoReward");
}
template<>
Type Describe<OfferChestReward>() {
    return Class<OfferChestReward>("Models.Rewards.OfferChestReward");
}
template<>
Type Describe<OfferCurrencyReward>() {
    return Class<OfferCurrencyReward>("Models.Rewards.OfferCurrencyReward");
}
template<>
Type Describe<FarmBuildingProductionIncreaseEventReward>() {
    return Class<FarmBuildingProductionIncreaseEventReward>(
        "Models.Rewards.FarmBuildingProductionIncreaseEventReward");
}
template<>
Type Describe<BuildingTypeProductionIncreaseEventReward>() {
    return Class<BuildingTypeProductionIncreaseEventReward>(
        "Models.Rewards.BuildingTypeProductionIncreaseEventReward");
}
template<>
Type Describe<BuildingDurationDecreaseEventReward>() {
    return Class<BuildingDurationDecreaseEventReward>("Models.Rewards.BuildingDurationDecreaseEventReward");
}
template<>
Type Describe<BuildingDurationConstEventReward>() {
    return Class<BuildingDurationConstEventReward>("Models.Rewards.BuildingDurationConstEventReward");
}
template<>
Type Describe<IncreaseBuildingLevelToStepReward>() {
    return Class<IncreaseBuildingLevelToStepReward>("Models.Rewards.IncreaseBuildingLevelToStepReward");
}
template<>
Type Describe<ManagerCardCountReward>() {
    return Class<ManagerCardCountReward>("Models.Rewards.ManagerCardCountReward");
}

const TypeList& definitions::RewardTypes() {
    static const TypeList types =
        TypeList()
            .Add<SoftCurrencyReward, BigSoftCurrencyReward, HardCurrencyReward, PieCurrencyReward,
                 EventPieCurrencyReward, ThematicEventScoreReward, IdleTimeReward, ManagersCardReward,
                 CollectionReward, CollectionItemReward, BoosterReward, NoAdsReward, DoubleIncomeReward,
                 OfflineIncomeTimeReward, ChestReward, PackReward, EmptyReward, ResetBonusLevelReward,
                 FreeReward, InappReward, RewardedVideoReward, OfferChestReward, OfferCurrencyReward,
                 FarmBuildingProductionIncreaseEventReward, BuildingTypeProductionIncreaseEventReward,
                 BuildingDurationDecreaseEventReward, BuildingDurationConstEventReward,
                 IncreaseBuildingLevelToStepReward, ManagerCardCountReward>();
    return types;
}
