#pragma once

#include "definitions/Quests.h"

#include <string>

namespace definitions {

// A goal: a quantity of the world, and the amount that it has to reach.
struct TargetTrigger : IQuestTrigger {
    void Visit(Fields& f);

    std::string ecsTrigger;               // the quantity, such as "UpgradeBuildingTrigger(2)"
    double target = 0;                    // how much or how many the player has to reach
    bool fromCurrentPlayerValue = false;  // only what is done after the quest appears counts
};

struct TargetAllTrigger final : TargetTrigger {};
struct TargetValueQuestTrigger final : TargetTrigger {};
struct TargetValueBigIntegerTrigger final : TargetTrigger {};
struct TargetViewedAdsTrigger final : TargetTrigger {};  // counts from the quest's start

struct TargetBuildingTrigger : TargetTrigger {
    void Visit(Fields& f);

    int buildingNumber = 0;  // 0 the station, 1 the barn, 2 and up the farms
};
struct TargetBuildingEarnedTrigger final : TargetBuildingTrigger {};

}  // namespace definitions
