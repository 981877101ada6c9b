#pragma once

#include "definitions/Buildings.h"
#include "definitions/IReward.h"

#include <map>
#include <optional>

namespace definitions {

// A short offer on the main screen: the player takes it for a video or another price, or lets it pass.
struct GameEventModel {
    using KnownAs = GameEventModel;

    virtual ~GameEventModel() = default;
    void Visit(Fields& f);
    std::string ToString(std::optional<float> raisedChance = {}) const;

    bool IsAllowForAllLevel() const { return allowOnLevelIds.empty(); }
    bool HasTimeout() const { return offerDurationSec > 0; }

    int id = 0;                        // unique in its channel, from 0 to 255
    float chance = 100;                // a weight: how likely it is to come instead of the others
    std::string offerViewName;         // its icon
    Price anotherPrice;                // instead of a video
    std::vector<int> allowOnLevelIds;  // empty: everywhere
    RewardList rewards;                // one for each time it is taken, in turn
    float offerDurationSec = 0;        // how long its icon stays

protected:
    explicit GameEventModel(float offerDuration) : offerDurationSec(offerDuration) {}
    virtual std::string DumpInfo() const { return ""; }
};

// An effect on one building, or on all buildings of a type, for a number of seconds.
struct AppliedEventModel : GameEventModel {
    void Visit(Fields& f);

    float appliedDurationSec = 20;  // how long the boost lasts

protected:
    AppliedEventModel() : GameEventModel(120) {}
};

// One farm makes more.
struct FarmBuildingProductionIncreaseEventModel final : AppliedEventModel {
    void Visit(Fields& f);

    float multiplier = 2;  // how many times as much it makes
};

// All farms make more, or the barn or the train carries more.
struct BuildingTypeProductionIncreaseEventModel final : AppliedEventModel {
    void Visit(Fields& f);

    BuildingTypeEnum buildingAffected{};
    float multiplier = 2;

private:
    std::string DumpInfo() const override;
};

// All farms, the barn or the train take less time.
struct BuildingDurationDecreaseEventModel final : AppliedEventModel {
    void Visit(Fields& f);

    BuildingTypeEnum buildingAffected{};
    float multiplier = 2;

private:
    std::string DumpInfo() const override;
};

// Each load takes the same short time, whatever the building.
struct BuildingDurationConstEventModel final : AppliedEventModel {
    void Visit(Fields& f);

    BuildingTypeEnum buildingAffected{};
    float productionDuration = 3;  // of each load in that time

private:
    std::string DumpInfo() const override;
};

// A farm gets levels as a gift. Its reward says how many.
struct IncreaseBuildingLevelToStepEventModel final : GameEventModel {
    IncreaseBuildingLevelToStepEventModel() : GameEventModel(0) {}
    void Visit(Fields& f);

    int minBuildingUpgrade = 50;  // only farms from this level on get levels as a gift
};

// Cards of a manager.
struct ManagerCardEventModel final : GameEventModel {
    ManagerCardEventModel() : GameEventModel(0) {}
    void Visit(Fields& f);

    std::map<std::string, float> weight;  // the card types to draw one from; the numbers are ignored

private:
    std::string DumpInfo() const override;
};

// Any other gift, such as pies or a chest.
struct RewardEventModel final : GameEventModel {
    RewardEventModel() : GameEventModel(120) {}
    Reward LastReward() const { return rewards.empty() ? nullptr : rewards.back(); }

private:
    std::string DumpInfo() const override;
};

// Factors that make an event likelier than its weight says. One of 0 or less does nothing.
struct CoefficientHighPriorityModel {
    void Visit(Fields& f);

    // While this many loads wait in front of the barn or the train, a boost for that building is likelier,
    // and no boost comes for the buildings before it.
    int minRequiredWagonsForAccumulateResourcesToBarn = 0;
    float barnIncreaseChanceMultiplier = 0;
    int minRequiredTrainsForAccumulateResourcesFromBarn = 0;
    float trainIncreaseChanceMultiplier = 0;
    // Three for players who have removed advertisements, and one for others while a manager waits for pies.
    float noAdsPurchasedHardRewardChanceMultiplier = 0;
    float noAdsPurchasedPieRewardChanceMultiplier = 0;
    float noAdsPurchasedManagerRewardChanceMultiplier = 0;
    float noAdsNotPurchasedPieChanceMultiplier = 0;
    // A boost for one farm goes to one of the last farms. The factor makes the very last one likelier.
    int numLastFarmsForBonus = 0;
    float lastFarmChanceMultiplier = 0;
};

// At most one event of a channel is on offer at a time.
struct GameEventChannelModel {
    void Visit(Fields& f);

    std::string id;
    int intervalToNextOfferAfterSkip = 0;      // seconds until the next one after one was skipped
    int intervalToNextOfferAfterGetEvent = 0;  // and after one was taken
    std::vector<std::shared_ptr<const GameEventModel>> items;
    CoefficientHighPriorityModel coefficientHighPriorityModel;
};

}  // namespace definitions
