#include "tutorial/Classes.h"

#include "engine/core/Type.h"

namespace tutorial {

class LockScreenView;
class TouchRelay;
class TutorialController;

}  // namespace tutorial

TypeList tutorial::Classes() { return TypeList().Add<TutorialController>(); }

TypeList tutorial::Components() { return TypeList().Add<LockScreenView, TouchRelay>(); }
