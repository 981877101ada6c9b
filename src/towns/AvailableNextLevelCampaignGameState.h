#pragma once

#include "shell/ViewContainer.h"
#include "states/IGameState.h"

namespace definitions {
struct BaseBuildingModel;
struct LevelModel;
}  // namespace definitions

namespace scene {
class BuildingsViewController;
}

namespace shell {
class IAssetProvider;
}

namespace world {
class GameWorld;
}

namespace towns {

class CampaignService;
class CityRewards;
class CompleteCampaignView;
class NextCityJourney;

// The city is finished: the player sees what the next one brings, and sets out or stays a while.
class AvailableNextLevelCampaignGameState final : public states::IGameState, public shell::IEnterState {
public:
    AvailableNextLevelCampaignGameState(shell::ViewContainer<CompleteCampaignView> view,
                                        const CampaignService& campaign, const CityRewards& rewards,
                                        states::IGameStateHistoryController& history,
                                        shell::IAssetProvider& assets,
                                        scene::BuildingsViewController& buildings, NextCityJourney& journey,
                                        const world::GameWorld& game);

    void OnEnter() override;
    void OnExit() override;

private:
    void GoBack();
    void SetOut();
    void Fill(const definitions::LevelModel& next);
    void FillRewards(const definitions::LevelModel& next);
    const definitions::BaseBuildingModel* FindNewFarm(const definitions::LevelModel& next) const;

    shell::ViewContainer<CompleteCampaignView> _view;
    const CampaignService& _campaign;
    const CityRewards& _rewards;
    states::IGameStateHistoryController& _history;
    shell::IAssetProvider& _assets;
    scene::BuildingsViewController& _buildings;
    NextCityJourney& _journey;
    const world::GameWorld& _game;
};

}  // namespace towns
