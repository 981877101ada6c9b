#pragma once

#include "definitions/IReward.h"
#include "engine/entity/Entity.h"

class IRandom;

namespace definitions {
struct ChestReward;
}
namespace economy {
class FinanceProcessor;
class ICampaign;
class ISaver;
}  // namespace economy
namespace shell {
class DefinitionsHolder;
}
namespace world {
class GameWorld;
}

namespace chests {

// Draws what is in a chest and gives it to the player, in one save and before they see it: a player who
// leaves the game while the chest opens has everything.
class ChestPayout {
public:
    ChestPayout(world::GameWorld& game, const shell::DefinitionsHolder& definitions,
                const economy::ICampaign& campaign, IRandom& random, economy::FinanceProcessor& finance,
                economy::ISaver& saver)
        : _game(game),
          _definitions(definitions),
          _campaign(campaign),
          _random(random),
          _finance(finance),
          _saver(saver) {}

    // Throws when there was nothing to give.
    definitions::RewardList Give(const definitions::ChestReward& chest, Entity context);

private:
    definitions::RewardList Draw(const definitions::ChestReward& chest, Entity context) const;
    definitions::Reward GiveOne(const definitions::Reward& reward);  // returns what there is to show

    world::GameWorld& _game;
    const shell::DefinitionsHolder& _definitions;
    const economy::ICampaign& _campaign;
    IRandom& _random;
    economy::FinanceProcessor& _finance;
    economy::ISaver& _saver;
};

}  // namespace chests
