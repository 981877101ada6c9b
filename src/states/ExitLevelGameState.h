#pragma once

#include "engine/core/Needs.h"
#include "states/IGameState.h"

namespace economy {
class IFinanceProcessor;
}

namespace foundation {
class IDependentRandom;
}

namespace notices {
class RewardNoticeController;
}

namespace tutorial {
class ITutorial;
}

namespace world {
class EcsRunner;
}

namespace states {

// What the levels need from the program that runs them.
class ILevelExit {
public:
    virtual ~ILevelExit() = default;
    virtual void LeaveLevel() = 0;  // for the one that the profile now names
};

// The last state of a level: the player is on the way to another town.
class ExitLevelGameState final : public IGameState, public shell::IEnterState {
public:
    static constexpr Traits traits = IgnoreInHistory | DisablePause;

    ExitLevelGameState(notices::RewardNoticeController& notices, tutorial::ITutorial& tutorial,
                       world::EcsRunner& runner, Maybe<foundation::IDependentRandom> random,
                       Maybe<economy::IFinanceProcessor> finance, ILevelExit& exit)
        : _notices(notices),
          _tutorial(tutorial),
          _runner(runner),
          _random(random),
          _finance(finance),
          _exit(exit) {}

    void OnEnter() override;

private:
    notices::RewardNoticeController& _notices;
    tutorial::ITutorial& _tutorial;
    world::EcsRunner& _runner;
    Maybe<foundation::IDependentRandom> _random;
    Maybe<economy::IFinanceProcessor> _finance;
    ILevelExit& _exit;
};

}  // namespace states
