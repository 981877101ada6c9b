#include "chests/ChestForecast.h"

#include "chests/ChestContents.h"
#include "definitions/Managers.h"
#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "economy/ICampaign.h"
#include "engine/core/IsAny.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/Random.h"
#include "shell/DefinitionsHolder.h"
#include "world/EcsWorlds.h"

#include <algorithm>
#include <span>
#include <utility>
#include <vector>

using namespace definitions;

namespace chests {

namespace {

// Replaces chance with two given numbers: the first decides how many cards a rule draws, the second how many
// managers share them. Who gets them doesn't matter here.
class Chance final : public IRandom {
public:
    Chance(double cards, double spread) : _next(cards), _spread(spread) {}
    double Next() override { return std::exchange(_next, _spread); }

private:
    double _next;
    double _spread;
};

// The fewest and the most of the cards that count.
template<class F>
ChestSum Between(std::span<const RewardList> draws, const F& counts) {
    std::vector<double> sums;
    for (const RewardList& draw : draws) {
        double& sum = sums.emplace_back(0);
        for (const Reward& reward : draw) {
            sum += counts(*reward) ? AmountOf(*reward) : 0;
        }
    }
    const auto [min, max] = std::ranges::minmax(sums);
    return {min, max, min < max};
}

}  // namespace

std::map<ManagerCardType, ChestSum> ChestForecast::ManagersIn(const ChestReward& chest,
                                                              std::optional<int> town) const {
    const auto kindOf = [this](const IReward& cards) {
        const std::string& id = dynamic_cast<const ManagersCardReward&>(cards).managerId;
        return _definitions.Find(&ManagerModel::id, id)->cardType;
    };
    Ends contents;
    for (const auto& rule : chest.conditionals) {
        if (IsAny<ManagersCardChestConditional>(*rule)) {
            DrawEnds(*rule, town, contents);
        }
    }
    std::map<ManagerCardType, ChestSum> kinds;
    for (const auto kind : {ManagerCardType::Manager, ManagerCardType::Animal, ManagerCardType::Device}) {
        kinds[kind] = Between(contents, [&](const IReward& cards) { return kindOf(cards) == kind; });
    }
    return kinds;
}

ChestSum ChestForecast::CardsOf(const CollectionCardRule& rule) const {
    Ends contents;
    DrawEnds(rule, {}, contents);
    return Between(contents, [](const IReward&) { return true; });
}

// The fewest and the most cards come when both chances are at an extreme. A rule that can't be drawn brings
// nothing, neither here nor when the chest is opened.
void ChestForecast::DrawEnds(const ChestConditional& rule, std::optional<int> town, Ends& contents) const {
    try {
        for (std::size_t end = 0; end < contents.size(); ++end) {
            Chance chance(end / 2, end % 2);
            const RewardList drawn =
                GetRewards(rule, {_game, _definitions, chance, {}, &_campaign, town, contents[end]});
            contents[end].insert(contents[end].end(), drawn.begin(), drawn.end());
        }
    } catch (const std::exception& failure) {
        LogError(std::string("The cards of a chest can't be foretold: ") + failure.what());
    }
}

}  // namespace chests

template<>
Type Describe<chests::ChestForecast>() {
    return Class<chests::ChestForecast>("Chests.ChestForecast")
        .Needs<world::GameWorld, shell::DefinitionsHolder, economy::ICampaign>();
}
