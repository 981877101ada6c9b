#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Needs.h"
#include "engine/core/Turns.h"

#include <optional>

namespace economy {
class IFinanceProcessor;
}

namespace foundation {
class TimeCheatPrevention;
}

namespace notices {
class RewardNoticeController;
}

namespace persistence {
class SerializationService;
}

namespace tutorial {
class ITutorial;
}

namespace welcome {
class IWelcomeBack;
}

namespace world {
class GameWorld;
}

namespace states {

class GameStateMachine;
class PauseOverlayGameStateMachine;

// Pauses the game while it is in the background, and welcomes the player back. A lesson, a payment or a
// journey goes on where it was, and the welcome comes when it has ended.
class ApplicationPauseController final : public ITick {
public:
    ApplicationPauseController(GameStateMachine& screens, PauseOverlayGameStateMachine& overlay,
                               world::GameWorld& game, tutorial::ITutorial& tutorial,
                               persistence::SerializationService& saves,
                               const foundation::TimeCheatPrevention& time,
                               const notices::RewardNoticeController& notices,
                               Maybe<welcome::IWelcomeBack> welcome,
                               Maybe<economy::IFinanceProcessor> finance)
        : _screens(screens),
          _overlay(overlay),
          _game(game),
          _tutorial(tutorial),
          _saves(saves),
          _time(time),
          _notices(notices),
          _welcome(welcome),
          _finance(finance) {}

    void OnApplicationPause(bool paused);

    void OnTick(float seconds) override;

private:
    void Leave();
    void Return();
    void LetPass();
    bool IsPaying() const;
    bool MayPause() const;

    GameStateMachine& _screens;
    PauseOverlayGameStateMachine& _overlay;
    world::GameWorld& _game;
    tutorial::ITutorial& _tutorial;
    persistence::SerializationService& _saves;
    const foundation::TimeCheatPrevention& _time;
    const notices::RewardNoticeController& _notices;
    Maybe<welcome::IWelcomeBack> _welcome;
    Maybe<economy::IFinanceProcessor> _finance;
    std::optional<DateTime> _left;  // while the player is away
    bool _isPaused = false;
};

}  // namespace states
