#pragma once

#include "engine/entity/System.h"

namespace definitions {
enum class UpgradeMode;
}
namespace world {
class GameWorld;
struct BuildingUpgradePrice;
}  // namespace world

namespace economy {

class IFinanceProcessor;

// How many levels an upgrade button buys: one, or as many as the player can pay for, up to the next step.
// BuildingParamController computes what they cost.
class BuildingUpgradePriceUpdateSystem final : public System {
public:
    BuildingUpgradePriceUpdateSystem(world::GameWorld& game, IFinanceProcessor& finance);

    void Execute() override;  // also called directly after an upgrade

private:
    void Renew(Entity building, definitions::UpgradeMode mode,
               const world::BuildingUpgradePrice* before) const;
    int Affordable(Entity building, int most) const;  // how many levels at once; at least one
    double GetUpgradePrice(Entity building, int extraUpgrades) const;

    world::GameWorld& _game;
    IFinanceProcessor& _finance;
    Group& _open;
};

}  // namespace economy
