#include "Session.h"

#include "definitions/Tutorial.h"
#include "engine/core/Frame.h"
#include "shell/DefinitionsHolder.h"
#include "states/Doorman.h"
#include "states/GameStateMachine.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "towns/ChangeLevelController.h"
#include "tutorial/ITutorial.h"
#include "tutorial/TutorialProgressController.h"

namespace play {

// As the main loop does it, but without a picture.
void Session::Frame(float seconds) {
    _seconds += seconds;
    _machine.clock.Pass(seconds);
    if (HasLevel()) {
        Get<states::Doorman>().isOpen = hasCallers;
    }
    engine.stage.Update(seconds);
    engine.loop.ticked.Raise(seconds);
    engine.clock.Step(seconds);
    engine.stage.animators.Step({seconds, seconds});
    engine.stage.tweens.Step({seconds, seconds});
    engine.stage.LateUpdate(seconds);
    engine.loop.lateTicked.Raise(seconds);
    engine.stage.FreeDestroyed();
    FinishSaves();
}

void Session::FinishSaves() {
    engine.background.Finish(600);  // however busy the disk is
    EndFrame();
}

void Session::Play(double seconds, float frame) {
    for (double left = seconds; left > frame / 2; left -= frame) {
        Frame(frame);
    }
}

bool Session::IsOnFarm() {
    return HasLevel() && !Get<states::GameStateMachine>().CurrentIs(shell::IState::DisablePause) &&
           Get<states::PauseOverlayGameStateMachine>().IsActive<states::EmptyPauseOverlayGameState>();
}

// What a player finds who has skipped the tutorial and every later hint of its figures.
void Session::SkipTutorial() {
    for (const auto& chapter : Get<shell::DefinitionsHolder>().All<definitions::TutorialChapter>()) {
        for (const definitions::TutorialStepNode& step : chapter.steps) {
            Get<tutorial::TutorialProgressController>().PassStep(step.id);
        }
    }
    if (!Get<tutorial::ITutorial>().IsPassed()) {
        Get<tutorial::ITutorial>().Skip();
    }
}

bool Session::ToFarm() {
    if (!ToTutorial()) {
        return false;
    }
    SkipTutorial();
    return true;
}

bool Session::ToTutorial() {
    for (int frame = 0; frame < 600; ++frame) {
        if (IsOnFarm()) {
            return true;
        }
        Frame(.1f);
    }
    return false;
}

void Session::LeaveFor(int level) {
    Get<towns::ChangeLevelController>().StartNewLevel(level);
    Frame(.1f);
}

void Session::Minimise(double seconds) {
    engine.loop.paused.Raise(true);
    FinishSaves();
    _machine.clock.Pass(seconds);
    engine.loop.paused.Raise(false);
}

void Session::Close() {
    engine.loop.closing.Raise();
    FinishSaves();
}

}  // namespace play
