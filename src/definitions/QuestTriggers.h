#pragma once

#include "definitions/Quests.h"

#include <string>

namespace definitions {

// Goals: a quantity of the world, and what it has to reach.
struct TargetTrigger : IQuestTrigger {
    void Visit(Fields& f);

    std::string ecsTrigger;  // the quantity, such as "UpgradeBuildingTrigger(2)"
    double target = 0;
    bool fromCurrentPlayerValue = false;  // counts from what the player has when the quest appears
};

struct TargetAllTrigger final : TargetTrigger {};
struct TargetValueQuestTrigger final : TargetTrigger {};
struct TargetValueBigIntegerTrigger final : TargetTrigger {};
struct TargetViewedAdsTrigger final : TargetTrigger {};  // counts anew in each visit

struct TargetBuildingTrigger : TargetTrigger {
    void Visit(Fields& f);

    int buildingNumber = 0;
};
struct TargetBuildingEarnedTrigger final : TargetBuildingTrigger {};

}  // namespace definitions
