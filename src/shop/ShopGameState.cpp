#include "shop/ShopGameState.h"

#include "definitions/Shop.h"
#include "shop/Entries.h"
#include "shop/IShopCatalogue.h"
#include "shop/IShopEntrance.h"
#include "shop/ShopMediator.h"
#include "shop/ShopView.h"
#include "states/GameStateMachine.h"
#include "world/EcsWorlds.h"

#include <algorithm>

using definitions::ShopType;

namespace shop {

void ShopGameState::Bind() {
    _view->closeClicked.Subscribe(Visit(), [this] { GoBack(); });
    _view->filterClicked.Subscribe(Visit(), [this](ShopType tab) {
        if (tab != _shop.Tab()) {
            OpenFromTop(tab);
        }
    });
}

// Which tab the shop opens on: the one with the free chest when that is ready, else offers or packs.
void ShopGameState::OnEnter() {
    Bind();
    if (_machine->IsGoingBack()) {
        _shop.Open(_shop.Tab());
    } else if (FreeChestReady(_game)) {
        OpenFromTop(ShopType::Default);
    } else {
        OpenFromTop(_shop.HasVisibleItems(ShopType::Offers) ? ShopType::Offers : ShopType::Packs);
    }
}

void ShopGameState::OpenFromTop(ShopType tab) {
    _shop.Open(tab);
    _view->ResetScroll();
}

void ShopGameState::OnEnter(std::string category) {
    Bind();
    _shop.Open(category);
}

void ShopGameState::OnShowWindow(bool isGoingBack) { _view->Show(isGoingBack); }
void ShopGameState::OnCloseWindow() { _view->Hide(); }
void ShopGameState::GoBack() { _machine->GoBackFrom(*this); }
void ShopGameState::Update() { _shop.Update(); }

// Takes players who lack something to where it is sold. They may be in the shop already.
class ShopEntrance final : public IShopEntrance {
public:
    ShopEntrance(const IShopCatalogue& catalogue, world::GameWorld& game, Later<ShopMediator> shop,
                 Later<states::GameStateMachine> machine)
        : _catalogue(catalogue), _game(game), _shop(shop), _machine(machine) {}

    void Open(std::string_view category) override {
        if (_machine->IsActive<ShopGameState>()) {
            _shop->Open(category);
        } else {
            _machine->Enter<ShopGameState>(std::string(category));
        }
    }
    bool Sells(std::string_view category) const override {
        return std::ranges::any_of(_catalogue.ShopItems(), [&](const definitions::ShopItemModel* item) {
            return item->categoryId == category && IsVisible(*item, _game);
        });
    }

private:
    const IShopCatalogue& _catalogue;
    world::GameWorld& _game;
    Later<ShopMediator> _shop;
    Later<states::GameStateMachine> _machine;
};

}  // namespace shop

template<>
Type Describe<shop::ShopGameState>() {
    using namespace shop;
    return Class<ShopGameState>("Shop.ShopGameState")
        .Needs<ShopMediator, shell::ViewContainer<ShopView>, world::GameWorld,
               Later<states::GameStateMachine>>();
}
template<>
Type Describe<shop::ShopEntrance>() {
    using namespace shop;
    return Class<ShopEntrance>("Shop.ShopEntrance")
        .Is<IShopEntrance>()
        .Needs<IShopCatalogue, world::GameWorld, Later<ShopMediator>, Later<states::GameStateMachine>>();
}
