#pragma once

#include "engine/core/BigInt.h"
#include "engine/core/Geometry.h"
#include "engine/entity/Entity.h"

// Goods on their way from the farms by cart to the barn, and on to the train. Each unit becomes one coin.
namespace world {

struct AccumulatedProduct {  // what a building or the cart holds
    BigInt value;
};
struct DeltaAccumulatedProduct {  // moved, but less than a whole unit
    double value;
};
struct TransferAccumulatedResources {  // runs while the same entity has a Timer
    Entity fromEntity;
    Entity toEntity;
    double transferSpeed;  // goods in a second
    BigInt limitResources;
    double collectedResources;
};

struct ProductionConfig {  // of a farm
    BigInt incomePerIteration;
    float duration;  // all durations are in seconds
    float pause;     // before each cycle
};
struct WagonProductionConfig {  // of the barn
    float tripDuration;         // over the whole road
    float durationLoad;
    float durationUnload;
    BigInt resourcesLimit;
};

struct RequireGetProduct {};   // begin the next cycle
struct PrecycleInProgress {};  // a farm's pause, which earns nothing
struct ProductionInProgress {};
struct ProductReady {};
struct RequireCollectAccumulatedToUser {};  // the train pays out

// The cart.
struct Wagon {
    float speed;
    float durationLoad;
    float durationUnload;
    BigInt resourcesLimit;
};
struct WagonAttachedBuilding {  // its barn
    int buildingNumber;
};
struct LevelTrailDistance {  // the length of the road
    float value;
};
struct WayFromBarn {  // the road to a building
    float value;
};

// The cart goes from cell to cell.
struct WagonGridPosition {
    Vec2i value;
};
struct TargetGridPosition {
    Vec2i value;
};
struct WorldTarget {
    Vec2 value;
};
struct TargetBuildingNumber {
    int buildingNumber;
};
struct TargetBuildingGrid {
    Vec2i cell;
};
struct WagonMaxReachedBuilding {  // where it turned back
    int buildingNumber;
};

struct EndMoving {};  // it has reached a cell
struct WagonReachedTarget {};
struct WagonRequireNextBuilding {};
struct LoadWagonInProgress {};
struct UnloadWagonInProgress {};

}  // namespace world
