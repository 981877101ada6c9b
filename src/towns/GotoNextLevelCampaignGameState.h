#pragma once

#include "states/IGameState.h"

namespace towns {

class MapViewMediator;
class NextCityJourney;

// The player watches their journey over the map to the next city. There is no way back.
class GotoNextLevelCampaignGameState final : public states::IGameState,
                                             public shell::IEnterState,
                                             public shell::IUiWindowState {
public:
    static constexpr Traits traits = DisablePause | FullScreenWindow;

    GotoNextLevelCampaignGameState(MapViewMediator& map, NextCityJourney& journey)
        : _map(map), _journey(journey) {}

    void OnEnter() override;
    void OnExit() override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;

private:
    MapViewMediator& _map;
    NextCityJourney& _journey;
};

}  // namespace towns
