#pragma once

#include "definitions/IReward.h"
#include "world/Buildings.h"

class Group;
class IRandom;

namespace definitions {
struct GlobalConstants;
}
namespace shell {
class DefinitionsHolder;
}
namespace world {
class GameWorld;
}

namespace economy {

// What a building earns, how long it takes and what it costs, by its level and all that changes it. Writes
// the figures by which the buildings work.
class BuildingParamController {
public:
    BuildingParamController(world::GameWorld& game, const shell::DefinitionsHolder& definitions,
                            IRandom& random);

    // What it earns in a second, and how long it takes for one load, at that level.
    static double CalculateIncome(const definitions::BaseBuildingModel& model, int level,
                                  double firstLevelIncome);
    static float GetProductionTime(const definitions::BaseBuildingModel& model, int level);

    // What the next levels cost together.
    static double GetBuildingUpgradePrice(const definitions::BaseBuildingModel& model, int level,
                                          int extraUpgrades);

    static world::StepInfo GetCurrentBuildingStep(const definitions::BaseBuildingModel& model, int level);
    static const definitions::BuildingStepSpec* GetStepSpec(const definitions::BaseBuildingModel& model,
                                                            int level);  // null beyond the last

    // The pies for reaching the step of that level; a FreeReward when there are none.
    definitions::Reward GetStepReward(const definitions::BaseBuildingModel& model, int level);

    // What a farm would bring with each cycle if it had that level.
    BigInt GetIncomePerIteration(Entity farm, int level) const;

    void UpdateParameters(Entity building);
    void UpdateAllParameters();
    void UpdateParamsConditional(Entity building);  // when an event that has ended asked for it

private:
    struct Changes;
    Changes ChangesOf(Entity building) const;
    static double IncomeOf(const definitions::BaseBuildingModel& model, int level, const Changes& changes);

    world::GameWorld& _game;
    const definitions::GlobalConstants& _constants;
    IRandom& _random;
    Group& _buildings;
    Group& _farmEvents;
};

}  // namespace economy
