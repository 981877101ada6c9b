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

// The least and the most cards of those that count.
template<class F>
ChestSum Between(const std::vector<RewardList>& draws, const F& counts) {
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
    std::map<ManagerCardType, ChestSum> kinds;
    for (const auto& rule : chest.conditionals) {
        if (IsAny<ManagersCardChestConditional>(*rule)) {
            const std::vector<RewardList> draws = DrawEnds(*rule, town);
            for (const auto kind :
                 {ManagerCardType::Manager, ManagerCardType::Animal, ManagerCardType::Device}) {
                kinds[kind].Add(Between(draws, [&](const IReward& cards) { return kindOf(cards) == kind; }));
            }
        }
    }
    return kinds;
}

ChestSum ChestForecast::CardsOf(const CollectionCardRule& rule) const {
    return Between(DrawEnds(rule, {}), [](const IReward&) { return true; });
}

// The least and the most lie where both chances are at one of their ends. A rule that can't be drawn brings
// nothing, neither here nor when the chest is opened.
std::vector<RewardList> ChestForecast::DrawEnds(const ChestConditional& rule, std::optional<int> town) const {
    try {
        std::vector<RewardList> draws;
        for (const auto& [cards, spread] : {std::pair(0, 0), {0, 1}, {1, 0}, {1, 1}}) {
            Chance chance(cards, spread);
            draws.push_back(GetRewards(rule, {_game, _definitions, chance, {}, &_campaign, town}));
        }
        return draws;
    } catch (const std::exception& failure) {
        LogError(std::string("The cards of a chest can't be foretold: ") + failure.what());
        return {{}};
    }
}

}  // namespace chests

template<>
Type Describe<chests::ChestForecast>() {
    return Class<chests::ChestForecast>("Chests.ChestForecast")
        .Needs<world::GameWorld, shell::DefinitionsHolder, economy::ICampaign>();
}
