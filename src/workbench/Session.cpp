#include "workbench/Session.h"

#include "definitions/Tutorial.h"
#include "engine/core/Frame.h"
#include "shell/DefinitionsHolder.h"
#include "states/GameStateMachine.h"
#include "states/Interruptions.h"
#include "states/PauseOverlayGameStateMachine.h"
#include "states/PauseOverlayStates.h"
#include "tutorial/ITutorial.h"
#include "tutorial/TutorialProgressController.h"

namespace workbench {

// As the main loop does it, but without a picture.
void Session::Frame(float seconds) {
    engine.stage.Update(seconds);
    Tick(seconds);
    engine.stage.animators.Step({seconds, seconds});
    engine.stage.tweens.Step({seconds, seconds});
    engine.stage.LateUpdate(seconds);
    engine.loop.lateTicked.Raise(seconds);
    engine.loop.touch.EndFrame(seconds);
    engine.stage.FreeDestroyed();
    FinishSaves();
}

void Session::Tick(float seconds) {
    _seconds += seconds;
    _machine.clock.Pass(seconds);
    if (HasLevel()) {
        Get<states::Interruptions>().areAllowed = hasInterruptions;
    }
    engine.loop.ticked.Raise(seconds);
    engine.clock.Step(seconds);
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

// Farms lose the rest of a frame with each cycle, so with longer frames the first town takes a minute more.
void Session::PlayQuietly(double seconds) {
    constexpr float frame = 1 / 30.f;
    Frame(frame);
    for (double left = seconds - frame; left > frame / 2; left -= frame) {
        Tick(frame);
        engine.loop.touch.EndFrame(frame);
        FinishSaves();
    }
}

bool Session::IsOnFarm() {
    return HasLevel() && !Get<states::GameStateMachine>().CurrentIs(shell::IState::DisablePause) &&
           Get<states::PauseOverlayGameStateMachine>().IsActive<states::EmptyPauseOverlayGameState>();
}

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

}  // namespace workbench
