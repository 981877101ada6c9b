#pragma once

#include "engine/core/Needs.h"
#include "settings/SettingsView.h"
#include "shell/ViewContainer.h"
#include "states/IGameState.h"

#include <string>

class IDevice;
class Localisation;
struct Application;

namespace economy {
class IInappController;
}

namespace persistence {
class IAuthController;
}

namespace shell {
class DefinitionsHolder;
struct GameGlobalConfig;
}  // namespace shell

namespace states {
class GameStateMachine;
}

namespace settings {

class IAgreementsController;
class IPlatformIds;
class SettingsController;

class SettingsGameState final : public states::IGameState,
                                public shell::IEnterState,
                                public shell::IUiWindowState,
                                public states::IBackButtonState {
public:
    static constexpr Traits traits = FullScreenWindow;

    SettingsGameState(shell::ViewContainer<SettingsView> view, SettingsController& settings,
                      Later<states::GameStateMachine> machine, economy::IInappController& store,
                      IAgreementsController& agreements, const persistence::IAuthController& account,
                      const shell::GameGlobalConfig& config, const shell::DefinitionsHolder& definitions,
                      const Application& application, const Localisation& texts, IDevice& device,
                      Maybe<IPlatformIds> platform);

    void OnEnter() override;
    void OnShowWindow(bool isGoingBack) override { _view->Show(isGoingBack); }
    void OnCloseWindow() override { _view->Hide(); }
    void GoBack() override;

private:
    template<class F>
    void On(Signal<> SettingsView::*click, F action) {
        ((*_view).*click).Subscribe(Visit(), action);
    }
    void BindButtons();
    void UpdateIds();

    shell::ViewContainer<SettingsView> _view;
    SettingsController& _settings;
    Later<states::GameStateMachine> _machine;
    economy::IInappController& _store;
    IAgreementsController& _agreements;
    const persistence::IAuthController& _account;
    const shell::GameGlobalConfig& _config;
    const shell::DefinitionsHolder& _definitions;
    const Application& _application;
    const Localisation& _texts;
    IDevice& _device;
    Maybe<IPlatformIds> _platform;
    std::string _ids;
};

}  // namespace settings
