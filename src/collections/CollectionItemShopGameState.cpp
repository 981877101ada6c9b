#include "collections/CollectionItemShopGameState.h"

#include "collections/CollectionItemShopMediator.h"
#include "collections/CollectionItemShopView.h"
#include "states/GameStateMachine.h"

namespace collections {

void CollectionItemShopGameState::OnEnter(Params params) {
    _view->onClickClose.Subscribe(Visit(), [this] { GoBack(); });
    _mediator.Open(params.collectionEntity, *params.itemModel, params.purchaseCount, [this] { GoBack(); });
}

void CollectionItemShopGameState::OnExit() { _mediator.Dispose(); }
void CollectionItemShopGameState::OnShowWindow(bool isGoingBack) { _view->Show(isGoingBack); }
void CollectionItemShopGameState::OnCloseWindow() { _view->Hide(); }
void CollectionItemShopGameState::GoBack() { _machine->GoBackFrom(*this); }

}  // namespace collections

template<>
Type Describe<collections::CollectionItemShopGameState>() {
    return Class<collections::CollectionItemShopGameState>("Collections.CollectionItemShopGameState")
        .Needs<Later<states::GameStateMachine>, collections::CollectionItemShopMediator,
               shell::ViewContainer<collections::CollectionItemShopView>>();
}
