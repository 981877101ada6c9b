#include "updates/Classes.h"

#include "engine/core/Type.h"

namespace updates {

class GameUpdateActionsController;
class VersionRewardDialogView;
class VersionRewardMediator;

}  // namespace updates

TypeList updates::Classes() { return TypeList().Add<GameUpdateActionsController, VersionRewardMediator>(); }

TypeList updates::Components() { return TypeList().Add<VersionRewardDialogView>(); }
