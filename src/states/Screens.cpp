#include "chests/ChestOpener.h"
#include "engine/core/Needs.h"
#include "shop/IShopEntrance.h"
#include "states/CoreGameState.h"
#include "states/GameStateMachine.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "ui/IScreens.h"

namespace states {

// The two machines of a level as counters and notices see them.
class Screens final : public ui::IScreens {
public:
    Screens(Lifetime& life, GameStateMachine& screens, PauseOverlayGameStateMachine& pauses,
            shop::IShopEntrance& shop, Later<chests::ChestOpener> chests)
        : _screens(screens), _pauses(pauses), _shop(shop), _chests(chests) {
        _screens.beforeStateChanged.Subscribe(life, [this](auto, auto) { changing.Raise(); });
        _screens.afterStateChanged.Subscribe(life, [this](auto, auto) {
            LookForFarm();
            changed.Raise();
        });
        _screens.hidingWindows.Subscribe(life, [this] { hidingWindows.Raise(); });
        _pauses.afterStateChanged.Subscribe(life, [this](auto, auto) {
            LookForFarm();
            pauseChanged.Raise();
        });
    }

    bool ShowsFarm() const override {
        return _screens.IsActive<CoreGameState>() && !_screens.HidesWindows() &&
               _pauses.IsActive<EmptyPauseOverlayGameState>();
    }
    Promise<> FarmShown() const override { return _farmShown.Get(); }
    bool OpensChest() const override { return _chests->IsOpen() || _chests->HasWaiting(); }
    void OpenShop(std::string_view category) override { _shop.Open(category); }
    bool ShopSells(std::string_view category) const override { return _shop.Sells(category); }

private:
    // Runs before the signals are raised: what was paid for comes before any news and offers.
    void LookForFarm() {
        if (ShowsFarm()) {
            _farmShown.Complete();
        }
    }

    GameStateMachine& _screens;
    PauseOverlayGameStateMachine& _pauses;
    shop::IShopEntrance& _shop;
    Later<chests::ChestOpener> _chests;
    Deferred<> _farmShown;
};

}  // namespace states

template<>
Type Describe<states::Screens>() {
    using namespace states;
    return Class<Screens>("States.Screens")
        .Is<ui::IScreens>()
        .Needs<Lifetime, GameStateMachine, PauseOverlayGameStateMachine, shop::IShopEntrance,
               Later<chests::ChestOpener>>();
}
