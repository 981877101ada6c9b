#include "definitions/Chests.h"

#include "definitions/Collections.h"
#include "engine/core/Fields.h"

using namespace definitions;

namespace {

constexpr EnumName modeNames[] = {{"MinMax", 1}, {"MinAndProbability", 2}};

}  // namespace

std::span<const EnumName> definitions::NamesOf(RandomGeneratorMode) { return modeNames; }

void ChestConditional::Visit(Fields& f) { f("_mode", mode)("_value1", value1)("_value2", value2); }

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

void ChestModel::Visit(Fields& f) { f("_id", id)("_reward", reward); }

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
