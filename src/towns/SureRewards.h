#pragma once

#include "chests/ChestSum.h"

#include <optional>
#include <span>
#include <vector>

namespace chests {
class ChestForecast;
}
namespace definitions {
struct LevelModel;
}

namespace towns {

// Something that a town is sure to bring, and the least amount of it.
struct SureReward {
    definitions::Reward one;
    std::optional<definitions::ManagerCardType> cards;  // set for cards of any managers of that kind
    chests::ChestSum count;
};

// All that the town's completion and quests are still sure to bring. Equal things share a line, but each
// chest has its own. A quest's chest without collection cards isn't listed itself, but its contents are.
std::vector<SureReward> SureRewardsOf(const definitions::LevelModel& level, bool isFirstTime,
                                      std::span<const int> questsOver, const chests::ChestForecast& forecast);

}  // namespace towns
