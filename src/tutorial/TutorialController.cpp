#include "tutorial/TutorialController.h"

#include "definitions/TutorialActions.h"
#include "definitions/TutorialTriggers.h"
#include "economy/LevelsService.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "persistence/SerializationService.h"
#include "shell/DefinitionsHolder.h"
#include "tutorial/TutorialActionFactory.h"
#include "tutorial/TutorialProgressController.h"

namespace tutorial {

using namespace definitions;
using persistence::SerializationScope;

namespace {

constexpr persistence::SerializationTag allowedByTutorial("AllowedByTutorial",
                                                          {SerializationScope::Global,
                                                           SerializationScope::Location});

template<class T>
std::shared_ptr<const ITutorialActionNode> Make(T action) {
    return std::make_shared<T>(std::move(action));
}

const TutorialActions& ClearScreenActions() {
    static const TutorialActions actions{Make(HideNpc()), Make(HideText()), Make(HideUIArrow()),
                                         Make(LockScreen())};
    return actions;
}

// What a player has after the whole tutorial.
const TutorialActions& CompleteTutorialActions() {
    static const TutorialActions actions = [] {
        ChangeUIVisibility all;
        all.allUi = true;
        AllowSerialization saving;
        saving.allowGame = true;
        return TutorialActions{
            Make(UnlockDailyBonus()), Make(UnlockStarterPack()), Make(UnlockQuest()), Make(all), Make(saving),
            Make(PassTutorial())};
    }();
    return actions;
}

bool IsAt(LevelReadyPreset moment, const TutorialStepNode& step) {
    const auto* ready = dynamic_cast<const LevelReadyNode*>(step.enter.get());
    return ready && ready->readyPreset == moment;
}

}  // namespace

TutorialController::TutorialController(Lifetime& level, const shell::DefinitionsHolder& definitions,
                                       economy::LevelsService& levels, TutorialProgressController& progress,
                                       TutorialActionFactory& actions, TutorialTriggerFactory& triggers,
                                       persistence::SerializationService& saves, Clock& clock)
    : life(level),
      _definitions(definitions),
      _levels(levels),
      _progress(progress),
      _actions(actions),
      _saves(saves),
      _clock(clock),
      _builder(triggers, [&progress](int id) { return progress.IsStepPassed(id); }) {}

TutorialController::~TutorialController() { AllowSaving(true); }

void TutorialController::BeforeSystems() { ClearScreen(); }

template<class F>
void TutorialController::EachStep(const F& call) const {
    for (const TutorialChapter& chapter : _definitions.All<TutorialChapter>()) {
        for (const TutorialStepNode& step : chapter.steps) {
            call(step);
        }
    }
}

void TutorialController::Start() {
    if (std::exchange(_isStarted, true)) {
        return;
    }
    _canExecuteActions = true;
    PassStepsOfOldSave();
    CatchUp();
    ShowQuestsAgain();
    for (const TutorialChapter& chapter : _definitions.All<TutorialChapter>()) {
        _builder.AddChapter(chapter);
    }
    _builder.BuildAndRun(
        life, std::make_shared<TutorialBuilder::Told>([this](Step& step) { StepActivated(step); }));
}

void TutorialController::Stop() {
    _isStarted = _isStopped = true;
    _run.End();
    ClearScreen();
}

// Players who have finished the tutorial need no step that an update adds to it. The first version had no
// steps at all: its players know their way around each town that they have reached.
void TutorialController::PassStepsOfOldSave() {
    if (!IsPassed()) {
        return;
    }
    const int reached = _progress.HasPassedSteps() ? -1 : _levels.LevelId();  // steps of no town have level 0
    EachStep([this, reached](const TutorialStepNode& step) {
        if (step.tutorial || step.level < reached ||
            (step.level == reached && !IsAt(LevelReadyPreset::End, step))) {
            _progress.PassStep(step.id);
        }
    });
}

// A player who reached another city in the middle of the tutorial has seen enough of it.
void TutorialController::CatchUp() {
    const int level = _levels.LevelId();
    if (level < 2 || _levels.LevelType() == LevelType::ThematicEvent) {
        return;
    }
    bool isBehind = false;
    EachStep([&](const TutorialStepNode& step) {
        if (step.tutorial && step.level != 0 && step.level < level && !_progress.IsStepPassed(step.id)) {
            _progress.PassStep(step.id);
            isBehind = true;
        }
    });
    if (isBehind) {
        RunCompletion();
    }
}

// A quest that a step has put on the panel is still there after the game was closed.
void TutorialController::ShowQuestsAgain() {
    EachStep([this](const TutorialStepNode& step) {
        for (const auto& action : step.actions) {
            if (dynamic_cast<const ShowNextQuest*>(action.get()) && !IsPassed() &&
                _progress.IsStepPassed(step.id)) {
                _actions.Execute(life, *action);
            }
        }
    });
}

void TutorialController::StepActivated(Step& step) {
    const int id = step.model.id;
    if (_progress.IsStepPassed(id) || _activeStep == &step || !_tutorialSteps.emplace(id, &step).second) {
        return;
    }
    if (!_activeStep && !_isStarting) {
        StartSoon();
    }
}

// Waits a frame, because the grant or the purchase that triggered the step still has to be saved.
Promise<> TutorialController::StartSoon() {
    _isStarting = true;
    co_await _clock.Frames(1);
    _isStarting = false;
    TryToStartNextStep();
}

void TutorialController::TryToStartNextStep() {
    std::erase_if(_tutorialSteps, [this](const auto& step) { return _progress.IsStepPassed(step.first); });
    if (_tutorialSteps.empty() || _activeStep || _isStopped) {
        return;
    }
    Step& step = *_tutorialSteps.extract(_tutorialSteps.begin()).mapped();
    startStep.Raise(step.model.id);
    AllowSaving(true);
    _saves.Serialize(false);
    AllowSaving(false);
    _activeStep = &step;
    if (_canExecuteActions) {
        Run(_run.Begin(life), step);
    } else {
        CompleteActiveStep();
    }
}

Promise<> TutorialController::Run(Lifetime& run, Step& step) {
    try {
        co_await Execute(run, step, _actions);
    } catch (const std::exception&) {
        LogException(std::current_exception(), "step " + std::to_string(step.model.id) + " of the tutorial");
        ClearScreen();
        LeaveActiveStep();  // the step comes again at the next start of the level
        co_return;
    }
    CompleteActiveStep();
}

void TutorialController::CompleteActiveStep() {
    if (_activeStep) {
        const int id = _activeStep->model.id;
        _progress.PassStep(id);
        completeStep.Raise(id);
    }
    LeaveActiveStep();
}

void TutorialController::LeaveActiveStep() {
    AllowSaving(true);
    _activeStep = nullptr;
    TryToStartNextStep();
}

void TutorialController::ClearScreen() {
    for (const auto& action : ClearScreenActions()) {
        _actions.Execute(life, *action);
    }
}

void TutorialController::RunCompletion() {
    ClearScreen();
    for (const auto& action : CompleteTutorialActions()) {
        _actions.Execute(life, *action);
    }
}

void TutorialController::CompleteAllTutorial() {
    _canExecuteActions = false;
    _run.End();
    CompleteActiveStep();
    EachStep([this](const TutorialStepNode& step) {
        if (step.tutorial) {
            _progress.PassStep(step.id);
        }
    });
    RunCompletion();
    _canExecuteActions = true;
}

void TutorialController::Skip() {
    CompleteAllTutorial();
    _saves.Serialize(true);
}

Promise<> TutorialController::StepsFinished() {
    while (_activeStep && !_activeStep->isCurrentRewardAction) {
        while (_activeStep) {
            co_await _clock.Frames(1);
        }
        co_await _clock.Frames(1);  // the next one may begin at once
    }
}

void TutorialController::AllowSaving(bool isAllowed) {
    _saves.EnableTag(allowedByTutorial, persistence::Operation::Write, isAllowed);
}

bool TutorialController::IsPassed() const { return _progress.IsTutorialPassed(); }

bool TutorialController::HasGreeting() const {
    bool found = false;
    EachStep([this, &found](const TutorialStepNode& step) {
        found = found || (step.level == _levels.LevelId() && IsAt(LevelReadyPreset::Start, step) &&
                          !_progress.IsStepPassed(step.id));
    });
    return found;
}

}  // namespace tutorial

template<>
Type Describe<tutorial::TutorialController>() {
    return Class<tutorial::TutorialController>("Tutorial.TutorialController")
        .Is<tutorial::ITutorial, world::ILevelStart>()
        .Needs<Lifetime, shell::DefinitionsHolder, economy::LevelsService,
               tutorial::TutorialProgressController, tutorial::TutorialActionFactory,
               tutorial::TutorialTriggerFactory, persistence::SerializationService, Clock>();
}
