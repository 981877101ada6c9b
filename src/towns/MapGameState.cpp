#include "towns/MapGameState.h"

#include "towns/CampaignService.h"
#include "towns/MapViewMediator.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"

namespace towns {

// From a side town the player can't go on to the next city, and the last city has no next one.
void MapGameState::OnEnter() {
    using enum ShowOptions;
    ShowOptions options = FocusOnLevel | InstantUpdate;
    if (_campaign.HasNextLevel()) {
        const bool canGoOn = _campaign.IsCampaignActive() && _game.Has<world::AvailableGoToNextCity>();
        options = options | EnableCompleteQuestsText | EnableNextLevelButtons |
                  (canGoOn ? IsAvailableNextLevel : None);
    }
    _map.Init(Visit(), options, [this] { GoBack(); });
}

void MapGameState::OnExit() { _map.Cleanup(); }
void MapGameState::OnShowWindow(bool isGoingBack) { _map.ShowWindow(isGoingBack); }
void MapGameState::OnCloseWindow() { _map.CloseWindow(); }

}  // namespace towns

template<>
Type Describe<towns::MapGameState>() {
    using namespace towns;
    return Class<MapGameState>("Towns.MapGameState")
        .Needs<states::IGameStateHistoryController, world::GameWorld, MapViewMediator, CampaignService>();
}
