#pragma once

#include "states/IGameState.h"

namespace ui {
class UIRootView;
}

namespace states {

// The farm with its main screen. All other screens lie over it.
class CoreGameState final : public IGameState, public shell::IEnterState, public shell::IUiWindowState {
public:
    static constexpr Traits traits = RootState | FullScreenWindow;

    explicit CoreGameState(ui::UIRootView& root) : _root(root) {}

    void OnEnter() override {}
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;

private:
    ui::UIRootView& _root;
};

}  // namespace states
