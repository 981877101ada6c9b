#include "tutorial/TutorialActionFactory.h"

#include "tutorial/Actions.h"

namespace tutorial {

namespace {

constexpr ByKind<Promise<>, Lifetime, definitions::ITutorialActionNode> actionKinds[] = {
    For<RunAllowSerialization>(),
    For<RunAnalyticsEvent>(),
    For<RunAnyOfActions>(),
    For<RunChangeUIVisibility>(),
    For<RunClickOnBuilding>(),
    For<RunClickOnButton>(),
    For<RunDisplayNpcMonologue>(),
    For<RunFocusOnBuilding>(),
    For<RunForceGameState>(),
    For<RunGiveRewards>(),
    For<RunHideGirl>(),
    For<RunHideNpc>(),
    For<RunHideNpcMonologue>(),
    For<RunHideText>(),
    For<RunHideUIArrow>(),
    For<RunLockScreen>(),
    For<RunManagerLevelCondition>(),
    For<RunParallelActions>(),
    For<RunPassTutorial>(),
    For<RunShowGirl>(),
    For<RunShowNextQuest>(),
    For<RunShowNpc>(),
    For<RunShowText>(),
    For<RunShowUIArrow>(),
    For<RunSwitchToLevel>(),
    For<RunUnlockDailyBonus>(),
    For<RunUnlockQuest>(),
    For<RunUnlockStarterPack>(),
    For<RunWait>(),
    For<RunWaitStartAnimation>(),
};

}  // namespace

Promise<> TutorialActionFactory::Execute(Lifetime& step, const definitions::ITutorialActionNode& action) {
    return CallFor(action, actionKinds, _scope, step);
}

}  // namespace tutorial

template<>
Type Describe<tutorial::TutorialActionFactory>() {
    return Class<tutorial::TutorialActionFactory>("Tutorial.TutorialActionFactory").Needs<Scope>();
}
