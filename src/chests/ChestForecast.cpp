#include "chests/ChestForecast.h"

#include "chests/ChestContents.h"
#include "definitions/RewardLooks.h"
#include "economy/ICampaign.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/Random.h"
#include "shell/DefinitionsHolder.h"
#include "world/EcsWorlds.h"

#include <algorithm>
#include <utility>

using namespace definitions;

namespace chests {

namespace {

// A rule first draws how many cards there are, then on how many managers they are spread. Who gets them
// doesn't matter here.
class Chance final : public IRandom {
public:
    Chance(double cards, double spread) : _next(cards), _spread(spread) {}
    double Next() override { return std::exchange(_next, _spread); }

private:
    double _next;
    double _spread;
};

}  // namespace

// The least and the most lie where both chances are at one of their ends. A rule that can't be drawn brings
// nothing, neither here nor when the chest is opened.
ChestSum ChestForecast::CardsOf(const ChestConditional& rule, std::optional<int> town) const {
    try {
        std::vector<double> sums;
        for (const auto& [cards, spread] : {std::pair(0, 0), {0, 1}, {1, 0}, {1, 1}}) {
            Chance chance(cards, spread);
            sums.push_back(Draw(rule, town, chance));
        }
        const auto [min, max] = std::ranges::minmax(sums);
        return {min, max, min < max};
    } catch (const std::exception& failure) {
        LogError(std::string("The cards of a chest can't be foretold: ") + failure.what());
        return {};
    }
}

double ChestForecast::Draw(const ChestConditional& rule, std::optional<int> town, IRandom& chance) const {
    double cards = 0;
    for (const Reward& reward : GetRewards(rule, {_game, _definitions, chance, {}, &_campaign, town})) {
        cards += AmountOf(*reward);
    }
    return cards;
}

}  // namespace chests

template<>
Type Describe<chests::ChestForecast>() {
    return Class<chests::ChestForecast>("Chests.ChestForecast")
        .Needs<world::GameWorld, shell::DefinitionsHolder, economy::ICampaign>();
}
