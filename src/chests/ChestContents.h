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

// What a chest looks at when it is opened.
struct ChestConditionalCtx {
    world::GameWorld& game;
    const shell::DefinitionsHolder& definitions;
    IRandom& random;
    Entity contextData = {};                       // on whose behalf it is given, such as a collection
    const economy::ICampaign* campaign = nullptr;  // whose managers it brings when an event has just ended
    std::optional<int> town = {};                  // where it is opened, if that isn't the player's
    definitions::RewardList contents = {};         // what already lies in the chest
};

// Draws the share of one rule now. Too few things to choose from make it smaller, or empty.
definitions::RewardList GetRewards(const definitions::ChestConditional& rule, const ChestConditionalCtx& ctx);

// The whole contents: the rules in their order, then what was bought together with the chest. A rule that
// can't be drawn is logged and left out.
definitions::RewardList GetRewards(const definitions::ChestReward& chest, const ChestConditionalCtx& ctx);

// The money that a rule draws, for those who look before: there is none of it yet. Null when it draws other
// things.
definitions::Reward MoneyOf(const definitions::ChestConditional& rule);

}  // namespace chests
