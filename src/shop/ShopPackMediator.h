#pragma once

#include "engine/core/Needs.h"
#include "shell/ViewContainer.h"
#include "shop/PackCards.h"

class Localisation;

namespace definitions {
struct PackReward;
}
namespace economy {
class IFinanceProcessor;
}

namespace shell {
class IAssetProvider;
}

namespace states {
class GameStateMachine;
}

namespace world {
class GameWorld;
}

namespace shop {

class ShopPackView;

// Fills the window of a pack.
class ShopPackMediator {
public:
    ShopPackMediator(shell::ViewContainer<ShopPackView> view, IShopItems& items, foundation::ObjectPool& pool,
                     economy::IFinanceProcessor& finance, shell::IAssetProvider& assets,
                     const Localisation& texts, const world::GameWorld& game,
                     Later<states::GameStateMachine> machine)
        : _view(view),
          _cards(items, pool),
          _finance(finance),
          _assets(assets),
          _texts(texts),
          _game(game),
          _machine(machine) {}

    // False, and logged, when the window has no room for so many things.
    bool SetPack(std::shared_ptr<const definitions::ShopItemModel> item);

    void UpdateTimers();      // once a frame while the window is open
    bool LastChance() const;  // its time is over

private:
    void SetPackViews(const definitions::PackReward& pack, const OfferLayoutPreset& places);
    int SecondsLeft() const;

    shell::ViewContainer<ShopPackView> _view;
    PackCards _cards;
    economy::IFinanceProcessor& _finance;
    shell::IAssetProvider& _assets;
    const Localisation& _texts;
    const world::GameWorld& _game;
    Later<states::GameStateMachine> _machine;
    std::shared_ptr<const definitions::ShopItemModel> _item;
    int _secondsShown = 0;
};

}  // namespace shop
