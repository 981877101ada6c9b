#pragma once

#include "engine/core/Type.h"
#include "shell/StateMachine.h"

namespace app {

// A phase of the whole program: starting, loading, changing towns, playing.
class IGlobalState : public shell::IState {
public:
    using KnownAs = Interfaces<shell::IState, IGlobalState>;
};

// Is told when the player leaves the game for a while, and when they are back.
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
