#pragma once

#include "engine/core/Needs.h"
#include "engine/entity/Entity.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"

namespace definitions {
struct CollectionItemModelBase;
}

namespace states {
class GameStateMachine;
}

namespace collections {

class CollectionItemShopMediator;
class CollectionItemShopView;

struct CollectionItemShopParams {
    Entity collectionEntity;
    const definitions::CollectionItemModelBase* itemModel;
    int purchaseCount;
};

// One card of a collection, over the window with all of them.
class CollectionItemShopGameState final : public states::IGameState,
                                          public shell::IPayloadedState<CollectionItemShopParams>,
                                          public shell::IUiWindowState {
public:
    using Params = CollectionItemShopParams;

    CollectionItemShopGameState(Later<states::GameStateMachine> machine, CollectionItemShopMediator& mediator,
                                shell::ViewContainer<CollectionItemShopView> view)
        : _machine(machine), _mediator(mediator), _view(view) {}

    void OnEnter(Params params) override;
    void OnExit() override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;

private:
    void GoBack();

    Later<states::GameStateMachine> _machine;
    CollectionItemShopMediator& _mediator;
    shell::ViewContainer<CollectionItemShopView> _view;
};

}  // namespace collections
