#pragma once

#include "app/GlobalStateMachine.h"
#include "engine/core/Needs.h"

class Localisation;

namespace shell {
class IGameInitializer;
class LoaderCanvas;
class UIWindowContainer;
struct GameGlobalConfig;
}  // namespace shell

namespace app {

// The first state of a run.
class InitializeState final : public IGlobalState, public shell::IEnterState {
public:
    static constexpr Traits traits = DisablePause;

    InitializeState(Later<GlobalStateMachine> machine, const shell::LoaderCanvas& canvas,
                    shell::UIWindowContainer& windows, shell::IGameInitializer& initializer,
                    const shell::GameGlobalConfig& config, Localisation& texts)
        : _machine(machine),
          _canvas(canvas),
          _windows(windows),
          _initializer(initializer),
          _config(config),
          _texts(texts) {}

    void OnEnter() override;

private:
    Later<GlobalStateMachine> _machine;
    const shell::LoaderCanvas& _canvas;
    shell::UIWindowContainer& _windows;
    shell::IGameInitializer& _initializer;
    const shell::GameGlobalConfig& _config;
    Localisation& _texts;
};

}  // namespace app
