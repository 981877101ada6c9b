#include "states/CoreGameState.h"

#include "economy/LevelsService.h"
#include "engine/stage/Loop.h"
#include "notices/RewardNoticeController.h"
#include "states/FarmButtons.h"
#include "states/IdleHints.h"
#include "ui/IScreens.h"
#include "ui/MainScreen.h"
#include "world/EcsRunner.h"
#include "world/EcsWorlds.h"
#include "world/ViewState.h"

namespace states {

void CoreGameState::OnEnter() {
    _buttons.Bind(Visit());
    const bool isFirstCity =
        _levels.LevelType() == definitions::LevelType::Campaign && _levels.LevelId() <= 1;
    _hints.Begin(isFirstCity ? 1.f : 10.f);
    for (IFarmGuest* guest : _guests) {
        guest->FarmEntered();
    }
}

void CoreGameState::OnExit() {
    for (IFarmGuest* guest : _guests) {
        guest->FarmLeft();
    }
}

void CoreGameState::OnShowWindow(bool) { _mainScreen.Show(); }
void CoreGameState::OnCloseWindow() {
    _mainScreen.Hide();
    _game.Set<world::HideCoreViews>(true);
}

void CoreGameState::Update() {
    LookAtFingers();
    if (IsFarmFree()) {
        _hints.Update(_step.seconds);
    }
    for (IFarmGuest* guest : _guests) {
        guest->FarmUpdated();
    }
}

bool CoreGameState::IsFarmFree() const {
    return _screens->ShowsFarm() && _mainScreen.IsShown() && !_notices->IsActive();
}

void CoreGameState::LookAtFingers() {
    for (const Finger& finger : _loop.touch.Fingers()) {
        _hints.Touch();
        if (finger.lifted && !finger.drags && !finger.overUi) {
            _input.Replace<world::TapOnGame>(_loop.cameras.world.ScreenToWorld(finger.position));
        }
    }
}

}  // namespace states

template<>
Type Describe<states::CoreGameState>() {
    using namespace states;
    return Class<CoreGameState>("States.CoreGameState")
        .Needs<ui::MainScreen, FarmButtons, IdleHints, Later<ui::IScreens>,
               Later<notices::RewardNoticeController>, Every<IFarmGuest>, economy::LevelsService,
               world::GameWorld, world::InputWorld, world::FrameStep, Loop>();
}
