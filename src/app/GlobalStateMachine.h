#pragma once

#include "engine/core/Type.h"
#include "shell/StateMachine.h"

namespace app {

// What the whole program is doing: starting, loading, changing towns, playing.
class IGlobalState : public shell::IState {
public:
    using KnownAs = Interfaces<shell::IState, IGlobalState>;
};

// Wants to know when the player looks away.
class IPausableState {
public:
    virtual ~IPausableState() = default;
    virtual void OnApplicationPause(bool paused) = 0;
};

class GlobalStateMachine final : public shell::BaseStateMachine<IGlobalState> {
public:
    using BaseStateMachine::BaseStateMachine;
};

}  // namespace app
