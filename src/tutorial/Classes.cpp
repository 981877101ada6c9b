#include "tutorial/Classes.h"

#include "engine/core/Type.h"

namespace tutorial {

class BlackoutScreenView;
class GameHelperController;
class LockScreenView;
class NpcView;
class RankHint;
class TapGuide;
class TouchRelay;
class TutorialActionFactory;
class TutorialArrowRoot;
class TutorialArrowView;
class TutorialBubbleSmallView;
class TutorialBubbleView;
class TutorialController;
class TutorialNpcController;
class TutorialProgressController;
class TutorialTriggerFactory;
class TutorialView;
class TutorialViewContainer;
class TutorialWomanView;

}  // namespace tutorial

TypeList tutorial::Classes() {
    return TypeList()
        .Add<GameHelperController, RankHint, TutorialActionFactory, TutorialController, TutorialNpcController,
             TapGuide, TutorialProgressController, TutorialTriggerFactory, TutorialViewContainer>();
}

TypeList tutorial::Components() {
    return TypeList()
        .Add<BlackoutScreenView, LockScreenView, NpcView, TouchRelay, TutorialArrowRoot, TutorialArrowView,
             TutorialBubbleSmallView, TutorialBubbleView, TutorialView, TutorialWomanView>();
}
