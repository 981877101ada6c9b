#include "definitions/QuestTriggers.h"

#include "engine/core/Fields.h"
#include "engine/core/Type.h"

using namespace definitions;

void TargetTrigger::Visit(Fields& f) {
    f("_ecsTrigger", ecsTrigger)("_target", target)("_fromCurrentPlayerValue", fromCurrentPlayerValue);
}

void TargetBuildingTrigger::Visit(Fields& f) {
    TargetTrigger::Visit(f);
    f("_buildingNumber", buildingNumber);
}

template<>
Type Describe<TargetAllTrigger>() {
    return Class<TargetAllTrigger>("Models.Quests.Triggers.TargetAllTrigger")
        .From("_ecsTrigger", "_target", "_fromCurrentPlayerValue");
}
template<>
Type Describe<TargetValueQuestTrigger>() {
    return Class<TargetValueQuestTrigger>("Models.Quests.Triggers.TargetValueQuestTrigger")
        .From("_ecsTrigger", "_target", "_fromCurrentPlayerValue");
}
template<>
Type Describe<TargetValueBigIntegerTrigger>() {
    return Class<TargetValueBigIntegerTrigger>("Models.Quests.Triggers.TargetValueBigIntegerTrigger")
        .From("_ecsTrigger", "_target", "_fromCurrentPlayerValue");
}
template<>
Type Describe<TargetViewedAdsTrigger>() {
    return Class<TargetViewedAdsTrigger>("Models.Quests.Triggers.TargetViewedAdsTrigger")
        .From("_ecsTrigger", "_target", "_fromCurrentPlayerValue");
}
template<>
Type Describe<TargetBuildingTrigger>() {
    return Class<TargetBuildingTrigger>("Models.Quests.Triggers.TargetBuildingTrigger")
        .From("_ecsTrigger", "_buildingNumber", "_target", "_fromCurrentPlayerValue");
}
template<>
Type Describe<TargetBuildingEarnedTrigger>() {
    return Class<TargetBuildingEarnedTrigger>("Models.Quests.Triggers.TargetBuildingEarnedTrigger")
        .From("_ecsTrigger", "_buildingNumber", "_target", "_fromCurrentPlayerValue");
}
