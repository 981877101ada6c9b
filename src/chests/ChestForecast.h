#pragma once

#include "chests/ChestSum.h"

#include <optional>

class IRandom;

namespace economy {
class ICampaign;
}
namespace shell {
class DefinitionsHolder;
}
namespace world {
class GameWorld;
}

namespace chests {

// Says how many cards a chest will bring, for those who look before it is opened. That can be fewer than the
// data names: a town may have too few managers to deal them all.
class ChestForecast {
public:
    ChestForecast(world::GameWorld& game, const shell::DefinitionsHolder& definitions,
                  const economy::ICampaign& campaign)
        : _game(game), _definitions(definitions), _campaign(campaign) {}

    // Of one rule of cards. The town is the one where the chest will be opened, if that isn't the player's.
    ChestSum CardsOf(const definitions::ChestConditional& rule, std::optional<int> town = {}) const;

private:
    double Draw(const definitions::ChestConditional& rule, std::optional<int> town, IRandom& chance) const;

    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    const economy::ICampaign& _campaign;
};

}  // namespace chests
