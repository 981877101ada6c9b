#pragma once

#include "definitions/IReward.h"
#include "engine/core/Needs.h"
#include "shop/IShopItems.h"
#include "world/ILevelStart.h"

class Localisation;

namespace chests {
class RewardItemViewFactory;
}
namespace definitions {
struct ShopViewItemModel;
}
namespace economy {
class IFinanceProcessor;
}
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
namespace states {
class GameStateMachine;
}
namespace world {
class GameWorld;
}

namespace shop {

class DynamicShopPackItemView;
class DynamicShopPackListView;

// Makes a card for each entry of the shop, and writes on it what the player gets and what it costs.
class ShopItemController final : public IShopItems, public world::ILevelStart {
public:
    ShopItemController(Lifetime& scopeLife, economy::IFinanceProcessor& finance,
                       shell::IAssetProvider& assets, world::GameWorld& game,
                       const shell::DefinitionsHolder& definitions, foundation::ObjectPool& pool,
                       const Localisation& texts, managers::ManagersItemViewFactory& managers,
                       chests::RewardItemViewFactory& cards, Later<states::GameStateMachine> machine)
        : life(scopeLife),
          _finance(finance),
          _assets(assets),
          _game(game),
          _definitions(definitions),
          _pool(pool),
          _texts(texts),
          _managers(managers),
          _cards(cards),
          _machine(machine) {}

    Promise<> Initialize() override;  // has one of each card ready

    IShopBaseItemView* SpawnShopItem(const definitions::ShopItemModel& item, Object& parent,
                                     std::string_view rewardClass) override;
    void SetItem(IShopBaseItemView& view, const definitions::ShopItemModel& item) override;
    Callback<void()> GetActionOnSuccessBuy(const definitions::ShopItemModel& item) override;

    Lifetime& life;

private:
    // What the card of one class of rewards says besides title, picture, amount and price.
    using Detail = void (ShopItemController::*)(IShopBaseItemView& view,
                                                const definitions::ShopItemModel& item);
    static Detail DetailOf(const definitions::IReward& reward);

    const definitions::ShopViewItemModel* FindView(std::string_view rewardClass, std::string_view tag) const;
    IShopBaseItemView* Spawn(const definitions::IReward& reward, Object& parent,
                             std::string_view rewardClass) const;

    // What only some cards have.
    using Item = definitions::ShopItemModel;
    void SetIdleTime(IShopBaseItemView& view, const Item& item);
    void SetManager(IShopBaseItemView& view, const Item& item);
    void SetOffer(IShopBaseItemView& view, const Item& item);
    void SetCollection(IShopBaseItemView& view, const Item& item);
    void SetPack(IShopBaseItemView& view, const Item& item);
    void SetPackList(DynamicShopPackListView& view, const Item& item);
    DynamicShopPackItemView* SpawnPackItem(const definitions::Reward& one, Object& parent);

    void ShowPrice(IShopBaseItemView& view, const Item& item);
    std::string PictureOf(const definitions::IReward& reward) const;

    economy::IFinanceProcessor& _finance;
    shell::IAssetProvider& _assets;
    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    foundation::ObjectPool& _pool;
    const Localisation& _texts;
    managers::ManagersItemViewFactory& _managers;
    chests::RewardItemViewFactory& _cards;
    Later<states::GameStateMachine> _machine;
};

}  // namespace shop
