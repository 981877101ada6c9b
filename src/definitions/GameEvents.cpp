#include "definitions/GameEvents.h"

#include "engine/core/Fields.h"

#include <fmt/format.h>

#include <algorithm>

using namespace definitions;

namespace {

void CheckFactor(Fields& f, float multiplier) {
    f.Check("_multiplier", multiplier > 0, "would stop the buildings");
}

}  // namespace

void GameEventModel::Visit(Fields& f) {
    f("_id", id)("_chance", chance)("_offerViewName", offerViewName)("_anotherPrice", anotherPrice);
    f("_allowOnLevelIds", allowOnLevelIds)("_rewards", rewards)("_offerDurationSec", offerDurationSec);
    f.Check("_id", id >= 0 && id <= 255, "doesn't fit into a save");
    f.Check("_anotherPrice", anotherPrice != nullptr, "is missing");
    f.Check("_rewards", !rewards.empty() && std::ranges::count(rewards, nullptr) == 0, "gives nothing");
    f.Check("_offerDurationSec", HasTimeout(), "never shown");
}
std::string GameEventModel::ToString(std::optional<float> raisedChance) const {
    return fmt::format("[#{:02} {:05.2f}{}: {} {}]", id, raisedChance.value_or(chance),
                       raisedChance ? " (+)" : "", ShortNameOf(typeid(*this)), DumpInfo());
}

void AppliedEventModel::Visit(Fields& f) {
    GameEventModel::Visit(f);
    f("_appliedDurationSec", appliedDurationSec);
    f.Check("_appliedDurationSec", appliedDurationSec > 0, "never helps");
}

void FarmBuildingProductionIncreaseEventModel::Visit(Fields& f) {
    AppliedEventModel::Visit(f);
    f("_multiplier", multiplier);
    CheckFactor(f, multiplier);
}

void BuildingTypeProductionIncreaseEventModel::Visit(Fields& f) {
    AppliedEventModel::Visit(f);
    f("_buildingAffected", buildingAffected)("_multiplier", multiplier);
    CheckFactor(f, multiplier);
}
std::string BuildingTypeProductionIncreaseEventModel::DumpInfo() const {
    return fmt::format("{} x{:.2f}", NameOf(buildingAffected), multiplier);
}

void BuildingDurationDecreaseEventModel::Visit(Fields& f) {
    AppliedEventModel::Visit(f);
    f("_buildingAffected", buildingAffected)("_multiplier", multiplier);
}
std::string BuildingDurationDecreaseEventModel::DumpInfo() const {
    return fmt::format("{} x{:.2f}", NameOf(buildingAffected), multiplier);
}

void BuildingDurationConstEventModel::Visit(Fields& f) {
    AppliedEventModel::Visit(f);
    f("_buildingAffected", buildingAffected)("_productionDuration", productionDuration);
}
std::string BuildingDurationConstEventModel::DumpInfo() const {
    return fmt::format("{} d={:.2f}", NameOf(buildingAffected), productionDuration);
}

void IncreaseBuildingLevelToStepEventModel::Visit(Fields& f) {
    GameEventModel::Visit(f);
    f("_minBuildingUpgrade", minBuildingUpgrade);
}

void ManagerCardEventModel::Visit(Fields& f) {
    GameEventModel::Visit(f);
    f("_weight", weight);
    f.Check("_weight", !weight.empty(), "no card can be drawn");
}
std::string ManagerCardEventModel::DumpInfo() const {
    std::string types;
    for (const auto& [type, share] : weight) {
        types += (types.empty() ? "" : ",") + type;
    }
    return types;
}

std::string RewardEventModel::DumpInfo() const { return LastReward() ? LastReward()->ToString() : ""; }

void CoefficientHighPriorityModel::Visit(Fields& f) {
    f("_minRequiredWagonsForAccumulateResourcesToBarn", minRequiredWagonsForAccumulateResourcesToBarn);
    f("_barnIncreaseChanceMultiplier", barnIncreaseChanceMultiplier);
    f("_minRequiredTrainsForAccumulateResourcesFromBarn", minRequiredTrainsForAccumulateResourcesFromBarn);
    f("_trainIncreaseChanceMultiplier", trainIncreaseChanceMultiplier);
    f("_noAdsPurchasedHardRewardChanceMultiplier", noAdsPurchasedHardRewardChanceMultiplier);
    f("_noAdsPurchasedPieRewardChanceMultiplier", noAdsPurchasedPieRewardChanceMultiplier);
    f("_noAdsPurchasedManagerRewardChanceMultiplier", noAdsPurchasedManagerRewardChanceMultiplier);
    f("_noAdsNotPurchasedPieChanceMultiplier", noAdsNotPurchasedPieChanceMultiplier);
    f("_numLastFarmsForBonus", numLastFarmsForBonus)("_lastFarmChanceMultiplier", lastFarmChanceMultiplier);
}

void GameEventChannelModel::Visit(Fields& f) {
    f("_id", id)("_intervalToNextOfferAfterSkip", intervalToNextOfferAfterSkip);
    f("_intervalToNextOfferAfterGetEvent", intervalToNextOfferAfterGetEvent)("_items", items);
    f("_coefficientHighPriorityModel", coefficientHighPriorityModel);
    f.Check("_items", std::ranges::count(items, nullptr) == 0, "one of them is nothing");
}

template<>
Type Describe<FarmBuildingProductionIncreaseEventModel>() {
    return Class<FarmBuildingProductionIncreaseEventModel>(
        "Models.GameEvents.FarmBuildingProductionIncreaseEventModel");
}
template<>
Type Describe<BuildingTypeProductionIncreaseEventModel>() {
    return Class<BuildingTypeProductionIncreaseEventModel>(
        "Models.GameEvents.BuildingTypeProductionIncreaseEventModel");
}
template<>
Type Describe<BuildingDurationDecreaseEventModel>() {
    return Class<BuildingDurationDecreaseEventModel>("Models.GameEvents.BuildingDurationDecreaseEventModel");
}
template<>
Type Describe<BuildingDurationConstEventModel>() {
    return Class<BuildingDurationConstEventModel>("Models.GameEvents.BuildingDurationConstEventModel");
}
template<>
Type Describe<IncreaseBuildingLevelToStepEventModel>() {
    return Class<IncreaseBuildingLevelToStepEventModel>(
        "Models.GameEvents.IncreaseBuildingLevelToStepEventModel");
}
template<>
Type Describe<ManagerCardEventModel>() {
    return Class<ManagerCardEventModel>("Models.GameEvents.ManagerCardEventModel");
}
template<>
Type Describe<RewardEventModel>() {
    return Class<RewardEventModel>("Models.GameEvents.RewardEventModel");
}
