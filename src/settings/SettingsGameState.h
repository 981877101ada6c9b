#pragma once

#include "engine/core/Needs.h"
#include "settings/SettingsView.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"

class IDevice;

namespace shell {
struct GameGlobalConfig;
}

namespace shop {
class IPurchaseRestorer;
}

namespace states {
class GameStateMachine;
}

namespace settings {

class IAgreementsController;
class SettingsController;
class SupportFacts;
class SupportLetter;

// The open settings, and what their buttons do.
class SettingsGameState final : public states::IGameState,
                                public shell::IEnterState,
                                public shell::IUiWindowState {
public:
    static constexpr Traits traits = FullScreenWindow;

    SettingsGameState(shell::ViewContainer<SettingsView> view, SettingsController& settings,
                      Later<states::GameStateMachine> machine, shop::IPurchaseRestorer& purchases,
                      IAgreementsController& agreements, SupportFacts& facts, SupportLetter& letter,
                      const shell::GameGlobalConfig& config, IDevice& device)
        : _view(view),
          _settings(settings),
          _machine(machine),
          _purchases(purchases),
          _agreements(agreements),
          _facts(facts),
          _letter(letter),
          _config(config),
          _device(device) {}

    void OnEnter() override;
    void OnShowWindow(bool isGoingBack) override { _view->Show(isGoingBack); }
    void OnCloseWindow() override { _view->Hide(); }

private:
    template<class F>
    void On(Signal<> SettingsView::*click, F action) {
        ((*_view).*click).Subscribe(Visit(), action);
    }
    void BindButtons();
    void GoBack();

    shell::ViewContainer<SettingsView> _view;
    SettingsController& _settings;
    Later<states::GameStateMachine> _machine;
    shop::IPurchaseRestorer& _purchases;
    IAgreementsController& _agreements;
    SupportFacts& _facts;
    SupportLetter& _letter;
    const shell::GameGlobalConfig& _config;
    IDevice& _device;
};

}  // namespace settings
