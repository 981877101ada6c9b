#include "towns/Classes.h"

#include "engine/core/Type.h"

namespace towns {

class AvailableNextLevelCampaignGameState;
class CampaignService;
class ChangeLevelController;
class CompleteCampaignView;
class GotoNextLevelCampaignGameState;
class LevelProps;
class MapCloudsView;
class MapGameState;
class MapLevelView;
class MapTrainPathView;
class MapUIView;
class MapView;
class MapViewMediator;
class NextCityJourney;

}  // namespace towns

TypeList towns::Classes() {
    return TypeList()
        .Add<CampaignService, ChangeLevelController, MapViewMediator, NextCityJourney>()
        .Add<MapGameState, AvailableNextLevelCampaignGameState, GotoNextLevelCampaignGameState>();
}

TypeList towns::Components() {
    return TypeList()
        .Add<CompleteCampaignView>()
        .Add<LevelProps, MapCloudsView, MapLevelView, MapTrainPathView, MapUIView, MapView>();
}
