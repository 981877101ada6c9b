#pragma once

#include "engine/stage/Ref.h"

namespace scene {

class EcsSceneObject;
class IRandomIdleAnimator;
class IProductionStateAnimator;
class TrainViewController;
class IProductionAnimator;
class IProductionAccumulatedView;
class IBuildingUpgradeView;
class IAnimalUpgradeView;
class IGoldenUpgradeView;
class IEatAnimator;
class IRuinedBuildingView;
class BuildingView;
class BuildingUpgradeView;
class ProductionProgressView;
class ProductionAccumulateView;
class WagonView;
class WagonProductionView;
class UpgradeViewObject;

}  // namespace scene

namespace offers {

class HeliBonusView;
class OfferItemView;

}  // namespace offers

namespace world {

// The visuals world has an entity for each part of a building or the cart that moves or changes, with
// components for what that part can do.
struct SceneObject {
    Ref<scene::EcsSceneObject> object;
};
struct BuildingRef {
    int buildingNumber;
};
struct WagonRef {};

struct RandomIdleAnimator {
    Ref<scene::IRandomIdleAnimator> animator;
};
struct ProductionStateAnimator {
    Ref<scene::IProductionStateAnimator> animator;
};
struct TrainAnimator {
    Ref<scene::TrainViewController> train;
};
struct ProductionAnimator {
    Ref<scene::IProductionAnimator> animator;
};
struct AccumulatedView {
    Ref<scene::IProductionAccumulatedView> view;
};
struct UpgradeView {  // the visual state follows the logical one
    Ref<scene::IBuildingUpgradeView> view;
    int visualLevel;
    int logicLevel;
    bool isBuildingPurchased;
    bool isBuildingPurchasedVisual;
};
struct AnimalUpgradeView {
    Ref<scene::IAnimalUpgradeView> view;
};
struct GoldenUpgradeView {
    Ref<scene::IGoldenUpgradeView> view;
};
struct VisualAnimal {
    Ref<scene::UpgradeViewObject> view;
};
struct EatAnimator {
    Ref<scene::IEatAnimator> animator;
};
struct RuinedBuildingViewRef {
    Ref<scene::IRuinedBuildingView> value;
};
struct CustomAnimActive {};  // plays an animation of its own instead of idle movements

// The number of buildings for which plants and fog were last updated.
struct RemovedPropsBuildingCount {
    int value;
};
struct PurchasedBuildingsCount {
    int value;
};

// In the game world: the views that show an entity on the stage.
struct BuildingViewRef {
    Ref<scene::BuildingView> buildingView;
};
struct BuildingUpgradeViewRef {
    Ref<scene::BuildingUpgradeView> view;
};
struct ProductionView {
    Ref<scene::ProductionProgressView> view;
};
struct AccumulateProductView {
    Ref<scene::ProductionAccumulateView> view;
};
struct WagonViewRef {
    Ref<scene::WagonView> value;
};
struct WagonProductionViewRef {
    Ref<scene::WagonProductionView> wagonProductionView;
};
struct OfferView {
    Ref<offers::OfferItemView> view;
};
struct HeliBonusViewRef {
    Ref<offers::HeliBonusView> view;
};

}  // namespace world
