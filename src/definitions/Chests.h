#pragma once

#include "definitions/Buildings.h"
#include "definitions/IReward.h"

class IRandom;

namespace definitions {

struct ChestReward;
enum class CollectionType;

enum class RandomGeneratorMode {
    MinMax = 1,        // anything between the two values
    MinAndProbability  // the first value, and one more with the probability of the second
};
std::span<const EnumName> NamesOf(RandomGeneratorMode);

// A rule of a chest: it draws its share of the contents when the chest is opened. How each kind draws is
// defined in chests/, because it depends on the world.
struct ChestConditional {
    using KnownAs = ChestConditional;

    ChestConditional() = default;
    ChestConditional(RandomGeneratorMode mode, double value1, double value2)
        : mode(mode), value1(value1), value2(value2) {}
    virtual ~ChestConditional() = default;
    void Visit(Fields& f);

    // These throw for an unknown mode.
    double GetRandomAmount(IRandom& random) const;
    void CollectMinSum(double& minSum, bool& hasRandom) const;  // to tell players before it is opened
    void CollectMax(double& maxSum) const;

    static RandomGeneratorMode DetectGeneratorType(double first, double second);  // the mode for these values

    RandomGeneratorMode mode{};
    // How many cards, gems or pies fall out. Fractions of a card are dropped, so 5 to 6.99 means 5 or 6.
    double value1 = 0;  // at least
    double value2 = 0;  // at most, or the probability of one more
};

struct ManagersCardChestConditional final : ChestConditional {
    static constexpr int fromCurrentLevel = 65535;

    using ChestConditional::ChestConditional;
    void Visit(Fields& f);

    foundation::Range countDifferentManagers;    // how many kinds the cards are spread over
    std::vector<std::string> forceDropManagers;  // unless empty, only these
    int useManagersFromLevel = 0;                // below zero: from all levels
    ManagerCardType cardType{};                  // people, animals or tools
};

// Which collections a card may come from.
struct CollectionCardRule : ChestConditional {
    using ChestConditional::ChestConditional;
    void Visit(Fields& f);

    foundation::Range differentTypeCount;             // how many kinds the cards are spread over
    std::vector<BuildingResourceType> resourceTypes;  // empty: all
    bool restrictToOwnedCollectionBuilding = false;   // only the goods of the collection that gives the chest
    bool onlyUnlockedCollections = false;
};

struct CollectionItemChestConditional final : CollectionCardRule {
    using CollectionCardRule::CollectionCardRule;
    void Visit(Fields& f);

    CollectionType collectionType{};
};

struct ActivatorItemChestConditional final : CollectionCardRule {
    using CollectionCardRule::CollectionCardRule;
};

struct HardChestConditional final : ChestConditional {
    using ChestConditional::ChestConditional;
};
struct SoftChestConditional final : ChestConditional {  // in seconds of income
    using ChestConditional::ChestConditional;
};
struct PieChestConditional final : ChestConditional {
    using ChestConditional::ChestConditional;
};
struct EventPieChestConditional final : ChestConditional {
    using ChestConditional::ChestConditional;
};
struct ThematicEventScoreChestConditional final : ChestConditional {
    using ChestConditional::ChestConditional;
};

struct RewardChestConditional final : ChestConditional {  // always the same
    explicit RewardChestConditional(RewardList reward = {}) : reward(std::move(reward)) {}
    void Visit(Fields& f);

    RewardList reward;
};

struct ChestModel {
    void Visit(Fields& f);

    std::string id;
    std::shared_ptr<const ChestReward> reward;
};

}  // namespace definitions
