#include "towns/GotoNextLevelCampaignGameState.h"

#include "towns/NextCityJourney.h"

namespace towns {

void GotoNextLevelCampaignGameState::OnEnter() { _journey.Travel(); }

}  // namespace towns

template<>
Type Describe<towns::GotoNextLevelCampaignGameState>() {
    using namespace towns;
    return Class<GotoNextLevelCampaignGameState>("Towns.GotoNextLevelCampaignGameState")
        .Needs<NextCityJourney>();
}
