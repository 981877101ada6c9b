#pragma once

#include "states/IGameState.h"

namespace world {
class GameWorld;
}

namespace towns {

class CampaignService;
class MapViewMediator;

// The map, which the player opens to see how far they have come.
class MapGameState final : public states::IGameState,
                           public shell::IEnterState,
                           public shell::IUiWindowState {
public:
    static constexpr Traits traits = FullScreenWindow | PersistentState;

    MapGameState(states::IGameStateHistoryController& history, const world::GameWorld& game,
                 MapViewMediator& map, const CampaignService& campaign)
        : _history(history), _game(game), _map(map), _campaign(campaign) {}

    void OnEnter() override;
    void OnExit() override;
    void OnShowWindow(bool isGoingBack) override;
    void OnCloseWindow() override;

private:
    void GoBack() { _history.GoBackFrom(*this); }

    states::IGameStateHistoryController& _history;
    const world::GameWorld& _game;
    MapViewMediator& _map;
    const CampaignService& _campaign;
};

}  // namespace towns
