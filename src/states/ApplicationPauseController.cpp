#include "states/ApplicationPauseController.h"

#include "chests/ChestRewardsGameState.h"
#include "economy/IFinanceProcessor.h"
#include "engine/core/Log.h"
#include "foundation/TimeCheatPrevention.h"
#include "notices/RewardNoticeController.h"
#include "persistence/SerializationService.h"
#include "states/GameStateMachine.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "tutorial/ITutorial.h"
#include "welcome/IWelcomeBack.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Queries.h"

namespace states {

void ApplicationPauseController::OnApplicationPause(bool paused) { paused ? Leave() : Return(); }

void ApplicationPauseController::Leave() {
    if (!_left) {
        _left = _time.GetDateTimeUTC();
    }
    if (_isPaused || MayPause()) {
        _isPaused = true;
        _overlay.Enter<PauseOnGameState>();
        return;
    }
    if (IsPaying()) {
        LogInfo("FinanceProcessor.IsPurchaseProcessing");
    }
    _saves.Serialize(true);  // the player may never come back
}

// A pause that has begun always ends here, whatever is going on by then: otherwise the world would stay
// still. A pending welcome to a town that was just opened will cover the whole absence.
void ApplicationPauseController::Return() {
    const double away = _left ? (_time.GetDateTimeUTC() - *_left).TotalSeconds() : 0;
    _left.reset();
    if (away > 0 && !_game.Has<world::WelcomeBackPending>()) {
        world::Increase<world::MissedAbsence>(_game, away);
    }
    if (std::exchange(_isPaused, false)) {
        _overlay.Enter<PauseOffGameState>();
    } else if (IsPaying() && _overlay.IsActive<EmptyPauseOverlayGameState>()) {
        LetPass();
    }
}

// Lets the absence pass silently while a payment is going on. The boost that the player is watching a video
// for mustn't be over before it begins.
void ApplicationPauseController::LetPass() {
    const auto* missed = _game.Try<world::MissedAbsence>();
    if (!missed || !_welcome) {
        return;
    }
    const DateTime since = _time.GetDateTimeUTC() - Duration::Seconds(missed->value);
    _game.Replace<world::GlobalSerializationTime>(since);
    _game.Replace<world::MissionSerializationTime>(since);
    _game.Replace<world::MissedAbsence>(0.);
    _welcome->LetPass();
}

// The welcome waits until the player has taken what the video or the purchase has brought.
void ApplicationPauseController::OnTick(float) {
    const bool celebrates = _notices.IsActive() || _screens.IsActive<chests::ChestRewardsGameState>();
    if (!_left && _game.Has<world::MissedAbsence>() && !celebrates && MayPause()) {
        _overlay.Enter<PauseOnGameState>();
        _overlay.Enter<PauseOffGameState>();
    }
}

bool ApplicationPauseController::IsPaying() const { return _finance && _finance->IsPurchaseProcessing(); }

// Whether the game pauses in the background: not during the tutorial, a purchase, a video or the journey to a
// town.
bool ApplicationPauseController::MayPause() const {
    return _screens.CurrentState() && _tutorial.IsPassed() && !_tutorial.HasActiveStep() && !IsPaying() &&
           !_screens.CurrentIs(shell::IState::DisablePause) &&
           !_overlay.CurrentIs(shell::IState::DisablePause) && !_game.Has<world::SwitchingLevel>();
}

}  // namespace states

template<>
Type Describe<states::ApplicationPauseController>() {
    return Class<states::ApplicationPauseController>("States.ApplicationPauseController")
        .Needs<states::GameStateMachine, states::PauseOverlayGameStateMachine, world::GameWorld,
               tutorial::ITutorial, persistence::SerializationService, foundation::TimeCheatPrevention,
               notices::RewardNoticeController, Maybe<welcome::IWelcomeBack>,
               Maybe<economy::IFinanceProcessor>>();
}
