#pragma once

#include "engine/core/Needs.h"
#include "states/IFarmListener.h"
#include "states/IGameState.h"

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
struct FrameStep;
}

namespace states {

class FarmButtons;
class FarmTouch;
class IdleHints;

// The farm with its main screen. All other screens lie over it.
class CoreGameState final : public IGameState,
                            public shell::IEnterState,
                            public shell::IUiWindowState,
                            public IUpdatable {
public:
    static constexpr Traits traits = RootState | FullScreenWindow;

    CoreGameState(ui::MainScreen& mainScreen, FarmButtons& buttons, FarmTouch& touch, IdleHints& hints,
                  Later<ui::IScreens> screens, Later<notices::RewardNoticeController> notices,
                  Every<IFarmListener> listeners, const economy::LevelsService& levels,
                  const world::FrameStep& step)
        : _mainScreen(mainScreen),
          _buttons(buttons),
          _touch(touch),
          _hints(hints),
          _screens(screens),
          _notices(notices),
          _listeners(listeners),
          _levels(levels),
          _step(step) {}

    void OnEnter() override;
    void OnExit() override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;
    void Update() override;

private:
    bool IsFarmFree() const;  // nothing lies over it, and no scene plays there

    ui::MainScreen& _mainScreen;
    FarmButtons& _buttons;
    FarmTouch& _touch;
    IdleHints& _hints;
    Later<ui::IScreens> _screens;
    Later<notices::RewardNoticeController> _notices;
    Every<IFarmListener> _listeners;
    const economy::LevelsService& _levels;
    const world::FrameStep& _step;
};

}  // namespace states
