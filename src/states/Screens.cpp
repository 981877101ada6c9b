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
            Maybe<shop::IShopEntrance> shop)
        : _screens(screens), _pauses(pauses), _shop(shop) {
        _screens.beforeStateChanged.Subscribe(life, [this](auto, auto) { changing.Raise(); });
        _screens.afterStateChanged.Subscribe(life, [this](auto, auto) { changed.Raise(); });
        _screens.hidingWindows.Subscribe(life, [this] { hidingWindows.Raise(); });
        _pauses.afterStateChanged.Subscribe(life, [this](auto, auto) { pauseChanged.Raise(); });
    }

    bool ShowsFarm() const override {
        return _screens.IsActive<CoreGameState>() && _pauses.IsActive<EmptyPauseOverlayGameState>();
    }
    bool OpensChest() const override {
        const Type* current = _screens.CurrentStateType();
        return current && current->ShortName() == "ChestRewardsGameState";
    }
    void OpenShop(std::string_view category) override {
        if (_shop) {
            _shop->Open(category);
        }
    }

private:
    GameStateMachine& _screens;
    PauseOverlayGameStateMachine& _pauses;
    Maybe<shop::IShopEntrance> _shop;
};

}  // namespace states

template<>
Type Describe<states::Screens>() {
    using namespace states;
    return Class<Screens>("States.Screens")
        .Is<ui::IScreens>()
        .Needs<Lifetime, GameStateMachine, PauseOverlayGameStateMachine, Maybe<shop::IShopEntrance>>();
}
