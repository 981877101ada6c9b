#pragma once

#include "definitions/Buildings.h"
#include "engine/core/BigInt.h"
#include "engine/entity/Entity.h"

#include <vector>

// A building is an entity with a BuildingConfig. Its number is its place in the level: the train station, the
// barn, then the farms along the road. All open farms are `game.Select(All<BusinessBuilding, Opened>())`.
namespace world {

struct BuildingNumber {  // also of the building that an event is for
    int value;
};
struct BuildingConfig {
    int upgradeCount;  // its level; 1 when it is new
};
struct BuildingDefinition {
    const definitions::BaseBuildingModel* model;
};
struct BuildingMaxLevel {
    int value;
};
struct Unique {};  // the cart never loads there

struct BusinessBuilding {
    double income;  // goods in a second
};
struct BarnBuilding {
    double production;  // what the cart carries
};
struct TrainBuilding {
    double production;  // what a trip takes from the barn
    float duration;     // of loading, in seconds
};

struct BuildingPurchasePrice {
    definitions::Price price;
};
struct BuildingPriceToOpen {  // including this many levels
    definitions::Price price;
    int countLevels;
};

// The first level of a building's step and of the next one, or the highest level if there is no next one.
struct StepInfo {
    int stepLevel;
    int nextStepLevel;
};
struct BuildingUpgradePrice {
    definitions::Price price;
    int currentLevel;
    int targetLevel;
    definitions::UpgradeMode upgradeMode;
    StepInfo step;
};
struct BuildingUpgradePriceRequiredUpgrade {};  // all upgrade prices are recomputed in the next pass
struct CurrentUpgradeMode {
    definitions::UpgradeMode value;
};

struct ConstructionAnimPlayed {};
struct BuildingSetView {};  // its picture has been placed, if it has one
struct RemovedDynamicProps {};
struct RestrictChange {};             // keeps its look while a new animal is shown
struct AvailableChangeAnimalSkin {};  // its animals may show their better looks
struct TrainStartAnimation {};

// Of the barn: how long the cart's trip will take.
struct BarnTimerMeta {
    int farthest;  // the number of the building where the cart will be full
    bool isGoBack;
    Entity wagonEntity;
};
struct BarnTimerRequireUpdate {};

struct BuildingDiscovered {  // farms that were ever opened, in any city
    std::vector<definitions::BuildingResourceType> values;
};
struct BuildingEarnedProduction {  // the goods that it has passed on so far
    BigInt value;
};
struct SummaryIncome {  // coins in a second; absent while the chain has a gap
    double value;
};
struct SummaryUniqueIncome {
    double value;
};

struct DisableClickOn3DObjects {};  // while the camera is moving

}  // namespace world
