#pragma once

#include "definitions/IReward.h"
#include "engine/core/Needs.h"

class Object;

namespace definitions {
struct ShopItemModel;
}

namespace economy {
class IFinanceProcessor;
}

namespace foundation {
class ObjectPool;
}

namespace states {
class GameStateMachine;
}

namespace shop {

class DynamicShopPackItemView;
class DynamicShopPackListView;
class ShopItemViewFactory;

// Lays out a pack that shows all its contents in the shop's own list.
class ShopPackList {
public:
    ShopPackList(ShopItemViewFactory& factory, foundation::ObjectPool& pool,
                 economy::IFinanceProcessor& finance, Later<states::GameStateMachine> machine)
        : _factory(factory), _pool(pool), _finance(finance), _machine(machine) {}

    void Fill(DynamicShopPackListView& view, const definitions::ShopItemModel& item);

private:
    void SetItems(DynamicShopPackListView& view, const definitions::RewardList& rewards);
    DynamicShopPackItemView* Spawn(const definitions::Reward& reward, Object& parent);

    ShopItemViewFactory& _factory;
    foundation::ObjectPool& _pool;
    economy::IFinanceProcessor& _finance;
    Later<states::GameStateMachine> _machine;
};

}  // namespace shop
