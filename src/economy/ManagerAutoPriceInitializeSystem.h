#pragma once

#include "economy/BuildingParamController.h"
#include "engine/entity/System.h"

namespace economy {

// What the manager costs who lets a building run by itself. The price is computed once, when all that
// multiplies it is known, and stays.
class ManagerAutoPriceInitializeSystem final : public ReactiveSystem {
public:
    ManagerAutoPriceInitializeSystem(world::GameWorld& game, const BuildingParamController& params);

    void InitializeAfterSystemsUpdated();  // after the first passes of a level

private:
    bool Filter(Entity building) const override;
    void React(std::span<const Entity> buildings) override;
    void SetPrice(Entity building);

    const BuildingParamController& _params;
    Group& _buildings;
    bool _started = false;
};

}  // namespace economy
