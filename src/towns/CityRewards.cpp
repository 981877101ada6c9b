#include "towns/CityRewards.h"

#include "definitions/Levels.h"
#include "engine/core/Needs.h"
#include "towns/CampaignService.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Queries.h"

#include <algorithm>

namespace towns {

using definitions::Reward;
using world::NextLvlRewardsShownCount;

std::span<const Reward> CityRewards::Owed() const {
    const std::span<const Reward> all = _campaign.CampaignLevel().GetCompleteRewards(false);
    const int given = world::ValueOf<NextLvlRewardsShownCount>(_game);
    return all.subspan(std::min(static_cast<std::size_t>(std::max(given, 0)), all.size()));
}

// Each reward is counted in the same save that brings it. One that fails is skipped at the next try.
Promise<bool> CityRewards::Give() {
    while (!Owed().empty()) {
        const economy::Deal deal =
            co_await _purchases.Grant({.reward = Owed().front(), .mark = [&game = _game] {
                                           world::Increase<NextLvlRewardsShownCount>(game, 1);
                                       }});
        if (deal != economy::Deal::Done) {
            co_return false;
        }
    }
    co_return true;
}

}  // namespace towns

template<>
Type Describe<towns::CityRewards>() {
    return Class<towns::CityRewards>("Towns.CityRewards")
        .Needs<Lifetime, world::GameWorld, towns::CampaignService, economy::IPurchaseTracker>();
}
