#include "towns/Classes.h"

#include "engine/core/Type.h"

namespace towns {

class CampaignService;
class ChangeLevelController;

}  // namespace towns

TypeList towns::Classes() { return TypeList().Add<CampaignService, ChangeLevelController>(); }

TypeList towns::Components() { return {}; }
