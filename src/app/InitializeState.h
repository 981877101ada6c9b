#pragma once

#include "app/GlobalStateMachine.h"
#include "engine/core/Needs.h"

namespace shell {
class IGameInitializer;
class LoaderCanvas;
class UIWindowContainer;
}  // namespace shell

namespace app {

// The first state of a run.
class InitializeState final : public IGlobalState, public shell::IEnterState {
public:
    static constexpr Traits traits = DisablePause;

    InitializeState(Later<GlobalStateMachine> machine, const shell::LoaderCanvas& canvas,
                    shell::UIWindowContainer& windows, shell::IGameInitializer& initializer)
        : _machine(machine), _canvas(canvas), _windows(windows), _initializer(initializer) {}

    void OnEnter() override;

private:
    Later<GlobalStateMachine> _machine;
    const shell::LoaderCanvas& _canvas;
    shell::UIWindowContainer& _windows;
    shell::IGameInitializer& _initializer;
};

}  // namespace app
