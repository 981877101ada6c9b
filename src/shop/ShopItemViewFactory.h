#pragma once

#include "world/ILevelStart.h"

#include <string>
#include <string_view>

class Object;

namespace definitions {
struct IReward;
struct ShopViewItemModel;
}  // namespace definitions

namespace foundation {
class ObjectPool;
}

namespace managers {
class ManagersItemViewFactory;
}

namespace shell {
class DefinitionsHolder;
class IAssetProvider;
}  // namespace shell

namespace world {
class GameWorld;
}

namespace shop {

class DynamicShopPackItemView;
class IShopBaseItemView;

// Knows which card the shop has for a reward, and hands it out blank.
class ShopItemViewFactory final : public world::ILevelStart {
public:
    ShopItemViewFactory(const shell::DefinitionsHolder& definitions, foundation::ObjectPool& pool,
                        shell::IAssetProvider& assets, managers::ManagersItemViewFactory& managers,
                        world::GameWorld& game)
        : _definitions(definitions), _pool(pool), _assets(assets), _managers(managers), _game(game) {}

    void BeforeSystems() override;  // prepares one of each card

    // Null, and a line in the log, for a reward without a card. A rewardClass asks for a card other than the
    // reward's own.
    IShopBaseItemView* Spawn(const definitions::IReward& reward, Object& parent,
                             std::string_view rewardClass);
    DynamicShopPackItemView* SpawnPackItem(const definitions::IReward& reward, Object& parent);
    void Recycle(const IShopBaseItemView& view);

    std::string PictureOf(const definitions::IReward& reward) const;  // empty when it has none

private:
    const definitions::ShopViewItemModel* FindView(std::string_view rewardClass, std::string_view tag) const;

    const shell::DefinitionsHolder& _definitions;
    foundation::ObjectPool& _pool;
    shell::IAssetProvider& _assets;
    managers::ManagersItemViewFactory& _managers;
    world::GameWorld& _game;
};

}  // namespace shop
