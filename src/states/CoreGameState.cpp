#include "states/CoreGameState.h"

#include "economy/LevelsService.h"
#include "notices/RewardNoticeController.h"
#include "states/FarmButtons.h"
#include "states/FarmTouch.h"
#include "states/IdleHints.h"
#include "ui/IScreens.h"
#include "ui/MainScreen.h"
#include "world/EcsRunner.h"

namespace states {

void CoreGameState::OnEnter() {
    _buttons.Bind(Visit());
    const bool isFirstCity =
        _levels.LevelType() == definitions::LevelType::Campaign && _levels.LevelId() <= 1;
    _hints.Begin(isFirstCity);
    for (IFarmListener* listener : _listeners) {
        listener->FarmEntered();
    }
}

void CoreGameState::OnExit() {
    for (IFarmListener* listener : _listeners) {
        listener->FarmLeft();
    }
}

void CoreGameState::OnShowWindow(bool) { _mainScreen.Show(); }
void CoreGameState::OnCloseWindow() { _mainScreen.Hide(); }

void CoreGameState::Update() {
    _touch.Update();
    if (IsFarmFree()) {
        _hints.Update(_step.seconds);
    }
    for (IFarmListener* listener : _listeners) {
        listener->FarmUpdated();
    }
}

// Whether the helping hand may appear: no window and no news is open.
bool CoreGameState::IsFarmFree() const {
    return _screens->ShowsFarm() && _mainScreen.IsShown() && !_notices->IsActive();
}

}  // namespace states

template<>
Type Describe<states::CoreGameState>() {
    using namespace states;
    return Class<CoreGameState>("States.CoreGameState")
        .Needs<ui::MainScreen, FarmButtons, FarmTouch, IdleHints, Later<ui::IScreens>,
               Later<notices::RewardNoticeController>, Every<IFarmListener>, economy::LevelsService,
               world::FrameStep>();
}
