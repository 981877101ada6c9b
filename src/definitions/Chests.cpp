#include "definitions/Chests.h"

#include "definitions/Amounts.h"
#include "definitions/Collections.h"
#include "definitions/Rewards.h"
#include "engine/core/Random.h"

#include <cmath>
#include <stdexcept>

using namespace definitions;

namespace {

constexpr EnumName generatorModeNames[] = {{"MinMax", 1}, {"MinAndProbability", 2}};

bool HasRange(const ChestConditional& rule) {
    if (rule.mode != RandomGeneratorMode::MinMax && rule.mode != RandomGeneratorMode::MinAndProbability) {
        throw std::out_of_range("A rule of a chest has no known way to draw an amount.");
    }
    return rule.mode == RandomGeneratorMode::MinMax;
}

}  // namespace

std::span<const EnumName> definitions::NamesOf(RandomGeneratorMode) { return generatorModeNames; }

void ChestConditional::Visit(Fields& f) {
    f("_mode", mode);
    VisitGift(f, "_value1", value1);
    if (mode == RandomGeneratorMode::MinMax) {
        VisitGift(f, "_value2", value2);
    } else {
        f("_value2", value2);  // a chance
    }
}

double ChestConditional::GetRandomAmount(IRandom& random) const {
    const double chance = random.Next();
    return HasRange(*this) ? value1 + (value2 - value1) * chance : value1 + (chance < value2);
}

void ChestConditional::CollectMinSum(double& minSum, bool& hasRandom) const {
    minSum += value1;
    hasRandom = hasRandom || (HasRange(*this) ? value1 < value2 : value2 > 0);
}

void ChestConditional::CollectMax(double& maxSum) const { maxSum += HasRange(*this) ? value2 : value1 + 1; }

RandomGeneratorMode ChestConditional::DetectGeneratorType(double first, double second) {
    const bool differ = std::abs(first - second) >= 1e-6;
    return differ && second < 1 ? RandomGeneratorMode::MinAndProbability : RandomGeneratorMode::MinMax;
}

void ManagersCardChestConditional::Visit(Fields& f) {
    ChestConditional::Visit(f);
    f("_countDifferentManagers", countDifferentManagers)("_forceDropManagers", forceDropManagers);
    f("_useManagersFromLevel", useManagersFromLevel)("_cardType", cardType);
}

void CollectionCardRule::Visit(Fields& f) {
    ChestConditional::Visit(f);
    f("_differentTypeCount", differentTypeCount)("_resourceTypes", resourceTypes);
    f("_restrictToOwnedCollectionBuilding", restrictToOwnedCollectionBuilding);
    f("_onlyUnlockedCollections", onlyUnlockedCollections);
}
void CollectionItemChestConditional::Visit(Fields& f) {
    CollectionCardRule::Visit(f);
    f("_collectionType", collectionType);
}

void RewardChestConditional::Visit(Fields& f) { f("_reward", reward); }

void ChestModel::Visit(Fields& f) {
    f("_id", id)("_reward", reward);
    f.Check("_reward", reward != nullptr, "gives nothing");
}

template<>
Type Describe<ManagersCardChestConditional>() {
    return Class<ManagersCardChestConditional>("Models.Chests.ManagersCardChestConditional");
}
template<>
Type Describe<CollectionItemChestConditional>() {
    return Class<CollectionItemChestConditional>("Models.Chests.CollectionItemChestConditional");
}
template<>
Type Describe<ActivatorItemChestConditional>() {
    return Class<ActivatorItemChestConditional>("Models.Chests.ActivatorItemChestConditional");
}
template<>
Type Describe<HardChestConditional>() {
    return Class<HardChestConditional>("Models.Chests.HardChestConditional");
}
template<>
Type Describe<SoftChestConditional>() {
    return Class<SoftChestConditional>("Models.Chests.SoftChestConditional");
}
template<>
Type Describe<PieChestConditional>() {
    return Class<PieChestConditional>("Models.Chests.PieChestConditional");
}
template<>
Type Describe<EventPieChestConditional>() {
    return Class<EventPieChestConditional>("Models.Chests.EventPieChestConditional");
}
template<>
Type Describe<ThematicEventScoreChestConditional>() {
    return Class<ThematicEventScoreChestConditional>("Models.Chests.ThematicEventScoreChestConditional");
}
template<>
Type Describe<RewardChestConditional>() {
    return Class<RewardChestConditional>("Models.Chests.RewardChestConditional");
}
