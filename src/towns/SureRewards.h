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

// Something that a town brings for sure, and how much of it at least.
struct SureReward {
    definitions::Reward one;
    std::optional<definitions::ManagerCardType> cards;  // when they are of any managers of that kind
    chests::ChestSum count;
};

// All that its completion and its quests still bring. Equal things share a line, but each chest has its own:
// it is one with collection cards, the others are looked into.
std::vector<SureReward> SureRewardsOf(const definitions::LevelModel& level, bool isFirstTime,
                                      std::span<const int> questsOver, const chests::ChestForecast& forecast);

}  // namespace towns
