#pragma once

#include "definitions/Chests.h"
#include "engine/entity/Entity.h"

#include <memory>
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

// What the contents of a chest depend on.
struct ChestConditionalCtx {
    world::GameWorld& game;
    const shell::DefinitionsHolder& definitions;
    IRandom& random;
    Entity contextData = {};                       // on whose behalf it is given, such as a collection
    const economy::ICampaign* campaign = nullptr;  // whose town counts when an event has just ended
    std::optional<int> town = {};                  // where it is opened, if not in the player's
    definitions::RewardList contents = {};         // what already lies in the chest
};

// Draws what one rule adds to a chest: less, or nothing, if there is too little to choose from.
definitions::RewardList GetRewards(const definitions::ChestConditional& rule, const ChestConditionalCtx& ctx);

// The whole contents: the rules in their order, then what was bought together with the chest. A rule that
// can't be drawn is logged and left out.
definitions::RewardList GetRewards(const definitions::ChestReward& chest, const ChestConditionalCtx& ctx);

// The kind of money that a rule draws, before the chest is opened: the amount is 0. Null when it draws other
// things.
definitions::Reward MoneyOf(const definitions::ChestConditional& rule);

}  // namespace chests
