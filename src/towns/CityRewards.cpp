#include "towns/CityRewards.h"

#include "definitions/Levels.h"
#include "engine/core/Needs.h"
#include "towns/CampaignService.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Queries.h"

namespace towns {

// Each is counted in the same save that brings it. After a failure the next try begins behind it.
Promise<bool> CityRewards::Give() {
    using Shown = world::NextLvlRewardsShownCount;
    const definitions::RewardList& rewards = _campaign.CampaignLevel().GetCompleteRewards(false);
    const auto given = [this] { return static_cast<std::size_t>(world::ValueOf<Shown>(_game)); };
    while (given() < rewards.size()) {
        const economy::Deal deal = co_await _purchases.Grant(
            {.reward = rewards[given()], .mark = [&game = _game] { world::Increase<Shown>(game, 1); }});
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
