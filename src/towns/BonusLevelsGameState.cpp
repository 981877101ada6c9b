#include "towns/BonusLevelsGameState.h"

#include "towns/BonusLevelsMediator.h"
#include "towns/BonusLevelsView.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Queries.h"

namespace towns {

using world::BonusLevelsActiveBadgeState;
using world::NotifyShowState;

void BonusLevelsGameState::OnEnter() {
    if (world::GetNotifyState<BonusLevelsActiveBadgeState>(_game) == NotifyShowState::Planned) {
        _game.Replace<BonusLevelsActiveBadgeState>(NotifyShowState::Shown);
    }
    _list.Open();
    _view->closeClicked.Subscribe(Visit(), [this] { GoBack(); });
}

void BonusLevelsGameState::OnExit() { _list.Close(); }

void BonusLevelsGameState::OnShowWindow(bool isGoingBack) {
    if (!isGoingBack) {
        _view->ResetScroll();
    }
    _view->Show(isGoingBack);
}

void BonusLevelsGameState::OnCloseWindow() { _view->Hide(); }
void BonusLevelsGameState::Update() { _list.Update(); }

}  // namespace towns

template<>
Type Describe<towns::BonusLevelsGameState>() {
    using namespace towns;
    return Class<BonusLevelsGameState>("Towns.BonusLevelsGameState")
        .Needs<BonusLevelsMediator, shell::ViewContainer<BonusLevelsView>,
               states::IGameStateHistoryController, world::GameWorld>();
}
