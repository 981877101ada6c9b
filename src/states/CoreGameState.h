#pragma once

#include "engine/core/Needs.h"
#include "states/IFarmGuest.h"
#include "states/IGameState.h"

class Loop;

namespace economy {
class LevelsService;
}

namespace notices {
class RewardNoticeController;
}

namespace ui {
class IScreens;
class MainScreen;
}  // namespace ui

namespace world {
class GameWorld;
class InputWorld;
struct FrameStep;
}  // namespace world

namespace states {

class FarmButtons;
class IdleHints;

// The farm with its main screen. All other screens lie over it.
class CoreGameState final : public IGameState,
                            public shell::IEnterState,
                            public shell::IUiWindowState,
                            public IUpdatable {
public:
    static constexpr Traits traits = RootState | FullScreenWindow;

    CoreGameState(ui::MainScreen& mainScreen, FarmButtons& buttons, IdleHints& hints,
                  Later<ui::IScreens> screens, Later<notices::RewardNoticeController> notices,
                  Every<IFarmGuest> guests, const economy::LevelsService& levels, world::GameWorld& game,
                  world::InputWorld& input, const world::FrameStep& step, const Loop& loop)
        : _mainScreen(mainScreen),
          _buttons(buttons),
          _hints(hints),
          _screens(screens),
          _notices(notices),
          _guests(guests),
          _levels(levels),
          _game(game),
          _input(input),
          _step(step),
          _loop(loop) {}

    void OnEnter() override;
    void OnExit() override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;
    void Update() override;

private:
    void LookAtFingers();
    bool IsFarmFree() const;  // nothing lies over it, and no scene plays there

    ui::MainScreen& _mainScreen;
    FarmButtons& _buttons;
    IdleHints& _hints;
    Later<ui::IScreens> _screens;
    Later<notices::RewardNoticeController> _notices;
    Every<IFarmGuest> _guests;
    const economy::LevelsService& _levels;
    world::GameWorld& _game;
    world::InputWorld& _input;
    const world::FrameStep& _step;
    const Loop& _loop;
};

}  // namespace states
