#include "towns/GotoNextLevelCampaignGameState.h"

#include "towns/MapViewMediator.h"
#include "towns/NextCityJourney.h"

namespace towns {

void GotoNextLevelCampaignGameState::OnEnter() {
    _map.Init(Visit(), ShowOptions::FocusOnLevel | ShowOptions::InstantUpdate);
    _map.HideAllUI();
    _journey.Travel();
}

void GotoNextLevelCampaignGameState::OnExit() { _map.Cleanup(); }

void GotoNextLevelCampaignGameState::OnShowWindow(bool isGoingBack) {
    _map.ShowWindow(isGoingBack);
    _map.HideAllUI();
}

void GotoNextLevelCampaignGameState::OnCloseWindow() { _map.CloseWindow(); }

}  // namespace towns

template<>
Type Describe<towns::GotoNextLevelCampaignGameState>() {
    using namespace towns;
    return Class<GotoNextLevelCampaignGameState>("Towns.GotoNextLevelCampaignGameState")
        .Needs<MapViewMediator, NextCityJourney>();
}
