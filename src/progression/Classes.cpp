#include "progression/Classes.h"

#include "engine/core/Type.h"

namespace progression {

class CampaignService;
class ChangeLevelController;
class GameUpdateActionsController;

}  // namespace progression

TypeList progression::Classes() {
    return TypeList().Add<CampaignService, ChangeLevelController, GameUpdateActionsController>();
}
