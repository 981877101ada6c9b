#pragma once

#include "chests/ChestSum.h"

#include <array>
#include <map>
#include <optional>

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

// Says how many cards an unopened chest will bring. That can be fewer than the data names: a town may have
// too few managers to deal them all.
class ChestForecast {
public:
    ChestForecast(world::GameWorld& game, const shell::DefinitionsHolder& definitions,
                  const economy::ICampaign& campaign)
        : _game(game), _definitions(definitions), _campaign(campaign) {}

    // Cards of managers, by kind. The town is the one where the chest will be opened, if that isn't the
    // player's.
    std::map<definitions::ManagerCardType, ChestSum> ManagersIn(const definitions::ChestReward& chest,
                                                                std::optional<int> town = {}) const;
    // Cards from one collection rule.
    ChestSum CardsOf(const definitions::CollectionCardRule& rule) const;

private:
    using Ends = std::array<definitions::RewardList, 4>;
    void DrawEnds(const definitions::ChestConditional& rule, std::optional<int> town, Ends& contents) const;

    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    const economy::ICampaign& _campaign;
};

}  // namespace chests
