#pragma once

#include "economy/IInappGoods.h"
#include "shop/IShopCatalogue.h"

namespace economy {
class LevelsService;
}
namespace shell {
class DefinitionsHolder;
class IGameInitializer;
}  // namespace shell
namespace world {
class EcsWorlds;
}

namespace shop {

// Knows what is for sale in each town, and what the products of the store stand for. One-time purchases, such
// as the starter pack, aren't offered again.
class ShopController final : public IShopCatalogue, public economy::IInappGoods {
public:
    ShopController(const shell::DefinitionsHolder& definitions, const shell::IGameInitializer& build,
                   const economy::LevelsService& levels, const world::EcsWorlds& worlds)
        : _definitions(definitions), _build(build), _levels(levels), _worlds(worlds) {}

    std::vector<const definitions::ShopItemModel*> ShopItems() const override;

    definitions::Reward SoldFor(const std::string& productId) const override;
    void Sold(const std::string& productId) override;

private:
    std::vector<const definitions::ShopItemModel*> ItemsOfTown(bool withInApps) const;
    const definitions::ShopItemModel* Find(const std::string& productId) const;

    const shell::DefinitionsHolder& _definitions;
    const shell::IGameInitializer& _build;
    const economy::LevelsService& _levels;
    const world::EcsWorlds& _worlds;
};

}  // namespace shop
