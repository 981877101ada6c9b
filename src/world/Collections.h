#pragma once

#include "definitions/Collections.h"
#include "world/Unlocking.h"

namespace world {

struct Collection {
    int id;
};
struct CollectionItem {
    int id;
};
struct CollectionDefinition {
    const definitions::CollectionModel* model;
};
struct CollectionItemDefinition {
    const definitions::CollectionItemModel* model;
};
struct CollectedCount {  // of a collection or of one of its cards
    int value;
};
struct CollectedProgress {  // towards the next reward
    int value;
};
struct RemainRewards {
    int value;
};

struct CollectionsUnlocked {};
struct CollectionsUnlockLevelIndex {  // of the city in the campaign, or neverUnlocked
    int value;
};
struct CollectionsNotifyState {
    NotifyShowState value;
};

// What collections change in their buildings: factors, absent when there is no effect.
struct BuildingCollectionPriceDiscount {
    float value;
};
struct ProdPrecycleSpeedUp {
    float value;
};
struct ProductionCycleSpeedUp {
    float value;
};
struct BuildingCollectionIncreaseProduction {
    float value;
};
struct BarnCapacityIncrease {
    float value;
};
struct WagonLoadingSpeedIncrease {
    float value;
};
struct WagonSpeedIncrease {
    float value;
};
struct TrainCapacityIncrease {
    float value;
};
struct TrainLoadingSpeedIncrease {
    float value;
};
struct TrainSpeedIncrease {
    float value;
};

}  // namespace world
