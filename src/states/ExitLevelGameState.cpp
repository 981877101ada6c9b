#include "states/ExitLevelGameState.h"

#include "economy/IFinanceProcessor.h"
#include "foundation/DependentRandom.h"
#include "notices/RewardNoticeController.h"
#include "tutorial/ITutorial.h"
#include "world/EcsRunner.h"

namespace states {

void ExitLevelGameState::OnEnter() {
    _notices.ClearQueue();
    _tutorial.Stop();
    if (_random) {
        _random->Release();
    }
    _runner.GetSystems("Render")->Run();
    _runner.OnDispose();
    if (_finance) {
        _finance->BeforeLevelUnloaded();
    }
    _exit.LeaveLevel();
}

}  // namespace states

template<>
Type Describe<states::ExitLevelGameState>() {
    return Class<states::ExitLevelGameState>("States.ExitLevelGameState")
        .Needs<notices::RewardNoticeController, tutorial::ITutorial, world::EcsRunner,
               Maybe<foundation::IDependentRandom>, Maybe<economy::IFinanceProcessor>, states::ILevelExit>();
}
