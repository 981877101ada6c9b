#pragma once

#include "engine/core/Needs.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"

#include <string>

namespace definitions {
enum class ShopType;
}

namespace states {
class GameStateMachine;
}

namespace world {
class GameWorld;
}

namespace shop {

class ShopMediator;
class ShopView;

// The shop is open: on the category that somebody asked for, or else where something new waits.
class ShopGameState final : public states::IGameState,
                            public shell::IEnterState,
                            public shell::IPayloadedState<std::string>,
                            public shell::IUiWindowState,
                            public states::IUpdatable {
public:
    static constexpr Traits traits = PersistentState | FullScreenWindow | DiscardPayload;

    ShopGameState(ShopMediator& shop, shell::ViewContainer<ShopView> view, const world::GameWorld& game,
                  Later<states::GameStateMachine> machine)
        : _shop(shop), _view(view), _game(game), _machine(machine) {}

    void OnEnter() override;
    void OnEnter(std::string category) override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;
    void Update() override;

private:
    void GoBack();
    void Bind();
    void OpenFromTop(definitions::ShopType tab);

    ShopMediator& _shop;
    shell::ViewContainer<ShopView> _view;
    const world::GameWorld& _game;
    Later<states::GameStateMachine> _machine;
};

}  // namespace shop
