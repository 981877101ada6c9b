#include "towns/Classes.h"

#include "engine/core/Type.h"

namespace towns {

class AvailableNextLevelCampaignGameState;
class BonusLevelAvailableNotifySystem;
class BonusLevelCardView;
class BonusLevelChestRewardView;
class BonusLevelCompleteGameState;
class BonusLevelCompleteMediator;
class BonusLevelCompleteView;
class BonusLevelJourney;
class BonusLevelRewardCardView;
class BonusLevelsController;
class BonusLevelsGameState;
class BonusLevelSignsView;
class BonusLevelsInitializeSystem;
class BonusLevelsMediator;
class BonusLevelsUnlockStateSystem;
class BonusLevelsUpdateSystem;
class BonusLevelsView;
class BonusLevelsViewsProvider;
class CampaignService;
class ChangeLevelController;
class CityFarewell;
class CityRewards;
class CollectionCard;
class CompleteCampaignView;
class DetailedBonusLevelsGameState;
class DetailedBonusLevelsMediator;
class DetailedBonusLevelsView;
class GotoNextLevelCampaignGameState;
class LevelProps;
class MapCloudsView;
class MapGameState;
class MapLevelView;
class MapTrainPathView;
class MapTravel;
class MapUIView;
class MapView;
class MapViewMediator;
class NextCityJourney;

}  // namespace towns

TypeList towns::Classes() {
    return TypeList()
        .Add<CampaignService, ChangeLevelController, CityRewards, MapViewMediator, MapTravel, CityFarewell,
             NextCityJourney>()
        .Add<MapGameState, AvailableNextLevelCampaignGameState, GotoNextLevelCampaignGameState>()
        .Add<BonusLevelsController, BonusLevelsViewsProvider, BonusLevelsMediator, BonusLevelJourney,
             DetailedBonusLevelsMediator, BonusLevelCompleteMediator>()
        .Add<BonusLevelsGameState, DetailedBonusLevelsGameState, BonusLevelCompleteGameState>()
        .Add<BonusLevelsInitializeSystem, BonusLevelsUnlockStateSystem, BonusLevelsUpdateSystem,
             BonusLevelAvailableNotifySystem>();
}

TypeList towns::Components() {
    return TypeList()
        .Add<CompleteCampaignView>()
        .Add<BonusLevelsView, BonusLevelCardView, CollectionCard, DetailedBonusLevelsView,
             BonusLevelRewardCardView, BonusLevelCompleteView, BonusLevelChestRewardView,
             BonusLevelSignsView>()
        .Add<LevelProps, MapCloudsView, MapLevelView, MapTrainPathView, MapUIView, MapView>();
}
