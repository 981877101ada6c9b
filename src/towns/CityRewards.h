#pragma once

#include "economy/IPurchaseTracker.h"

#include <span>

namespace world {
class GameWorld;
}

namespace towns {

class CampaignService;

// The rewards for a finished city of the campaign: on the way to the next, or at once in the last.
class CityRewards {
public:
    CityRewards(Lifetime& scopeLife, world::GameWorld& game, const CampaignService& campaign,
                economy::IPurchaseTracker& purchases)
        : life(scopeLife), _game(game), _campaign(campaign), _purchases(purchases) {}

    std::span<const definitions::Reward> Owed() const;  // without those already given, even before a restart

    // Gives them one after another. False if one of them failed.
    Promise<bool> Give();

    Lifetime& life;

private:
    world::GameWorld& _game;
    const CampaignService& _campaign;
    economy::IPurchaseTracker& _purchases;
};

}  // namespace towns
