#pragma once

#include "states/IGameState.h"

namespace towns {

class NextCityJourney;

// The player watches how the way over the map leads him to the next city. There is no way back.
class GotoNextLevelCampaignGameState final : public states::IGameState, public shell::IEnterState {
public:
    static constexpr Traits traits = DisablePause | FullScreenWindow;

    explicit GotoNextLevelCampaignGameState(NextCityJourney& journey) : _journey(journey) {}

    void OnEnter() override;

private:
    NextCityJourney& _journey;
};

}  // namespace towns
