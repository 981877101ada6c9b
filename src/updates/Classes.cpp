#include "updates/Classes.h"

#include "engine/core/Type.h"

namespace updates {

class GameUpdateActionsController;
class UpdateBonusGameState;
class UpdateBonusView;
class UpdateBonusScreen;
class VersionRewardDialogView;
class VersionRewardMediator;

}  // namespace updates

TypeList updates::Classes() {
    return TypeList()
        .Add<GameUpdateActionsController, UpdateBonusGameState, UpdateBonusScreen, VersionRewardMediator>();
}

TypeList updates::Components() { return TypeList().Add<UpdateBonusView, VersionRewardDialogView>(); }
