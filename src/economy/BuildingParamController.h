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

// Computes what a building earns and costs, and how long it takes, from its level and everything else that
// matters. Writes the figures that the buildings work with.
class BuildingParamController {
public:
    BuildingParamController(world::GameWorld& game, const shell::DefinitionsHolder& definitions,
                            IRandom& random);

    // What a building of that level earns in a second, and how long it takes to produce one load.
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

    // What the farm would produce in each cycle at that level.
    BigInt GetIncomePerIteration(Entity farm, int level) const;

    void UpdateParameters(Entity building);
    void UpdateAllParameters();
    void UpdateParamsConditional(Entity building);  // only after an event has ended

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
