#pragma once

#include "engine/core/Needs.h"
#include "engine/core/Phase.h"
#include "engine/core/Promise.h"
#include "engine/core/Signal.h"
#include "tutorial/ITutorial.h"
#include "tutorial/TutorialBuilder.h"
#include "world/ILevelStart.h"

#include <map>

class Clock;

namespace economy {
class LevelsService;
}

namespace persistence {
class SerializationService;
}

namespace shell {
class DefinitionsHolder;
}

namespace tutorial {

class TutorialActionFactory;
class TutorialProgressController;
class TutorialTriggerFactory;

// Runs the steps of the tutorial, one at a time. Of those that wait, the one with the lowest id is next.
// While one runs, neither player nor town are saved: a game that is closed in the middle of a step goes on
// from the beginning of that step.
class TutorialController final : public ITutorial, public world::ILevelStart {
public:
    TutorialController(Lifetime& life, const shell::DefinitionsHolder& definitions,
                       economy::LevelsService& levels, TutorialProgressController& progress,
                       TutorialActionFactory& actions, TutorialTriggerFactory& triggers,
                       persistence::SerializationService& saves, Clock& clock);
    ~TutorialController() override;
    Lifetime& life;

    void BeforeSystems() override;
    void Start() override;
    void Stop() override;

    bool IsPassed() const override;
    bool HasActiveStep() const override { return _activeStep; }
    bool HasGreeting() const override;
    Promise<> StepsFinished() override;  // also at once while rewards are given
    void Skip() override;

    Signal<int> startStep;
    Signal<int> completeStep;

private:
    using Step = TutorialStepInstance;

    template<class F>
    void EachStep(const F& call) const;  // of all chapters
    void PassStepsOfOldSave();
    void CatchUp();
    void ShowQuestsAgain();

    void StepActivated(Step& step);
    Promise<> StartSoon();
    void TryToStartNextStep();
    Promise<> Run(Lifetime& run, Step& step);
    void CompleteActiveStep();
    void LeaveActiveStep();
    void ClearScreen();
    void CompleteAllTutorial();
    void RunCompletion();
    void AllowSaving(bool isAllowed);

    const shell::DefinitionsHolder& _definitions;
    economy::LevelsService& _levels;
    TutorialProgressController& _progress;
    TutorialActionFactory& _actions;
    persistence::SerializationService& _saves;
    Clock& _clock;

    TutorialBuilder _builder;
    std::map<int, Step*> _tutorialSteps;  // that wait for their turn
    Step* _activeStep = nullptr;
    Phase _run;
    bool _isStarted = false;
    bool _isStopped = false;
    bool _isStarting = false;
    bool _canExecuteActions = false;
};

}  // namespace tutorial
