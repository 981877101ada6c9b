#include "tutorial/Classes.h"

#include "engine/core/Type.h"

namespace tutorial {

class LockScreenView;
class NpcView;
class TouchRelay;
class TutorialActionFactory;
class TutorialArrowView;
class TutorialBubbleSmallView;
class TutorialBubbleView;
class TutorialController;
class TutorialNpcController;
class TutorialPointer;
class TutorialProgressController;
class TutorialTriggerFactory;
class TutorialView;
class TutorialViewContainer;
class TutorialWomanView;

}  // namespace tutorial

TypeList tutorial::Classes() {
    return TypeList()
        .Add<TutorialActionFactory, TutorialController, TutorialNpcController, TutorialPointer,
             TutorialProgressController, TutorialTriggerFactory, TutorialViewContainer>();
}

TypeList tutorial::Components() {
    return TypeList()
        .Add<LockScreenView, NpcView, TouchRelay, TutorialArrowView, TutorialBubbleSmallView,
             TutorialBubbleView, TutorialView, TutorialWomanView>();
}
