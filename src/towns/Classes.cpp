#include "towns/Classes.h"

#include "engine/core/Type.h"

namespace towns {

class AvailableNextLevelCampaignGameState;
class CampaignService;
class ChangeLevelController;
class CompleteCampaignView;
class GotoNextLevelCampaignGameState;
class NextCityJourney;

}  // namespace towns

TypeList towns::Classes() {
    return TypeList()
        .Add<CampaignService, ChangeLevelController, NextCityJourney>()
        .Add<AvailableNextLevelCampaignGameState, GotoNextLevelCampaignGameState>();
}

TypeList towns::Components() { return TypeList().Add<CompleteCampaignView>(); }
