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

// How many levels an upgrade button buys: one, or as many up to the next step as the player can pay. What
// they cost is computed by BuildingParamController.
class BuildingUpgradePriceUpdateSystem final : public System {
public:
    BuildingUpgradePriceUpdateSystem(world::GameWorld& game, IFinanceProcessor& finance);

    void Execute() override;  // also directly after an upgrade

private:
    void Renew(Entity building, definitions::UpgradeMode mode,
               const world::BuildingUpgradePrice* before) const;
    int Affordable(Entity building, int most) const;  // levels at once, but one in any case
    double GetUpgradePrice(Entity building, int extraUpgrades) const;

    world::GameWorld& _game;
    IFinanceProcessor& _finance;
    Group& _open;
};

}  // namespace economy
