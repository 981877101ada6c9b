#include "scene/Classes.h"

#include "engine/core/Type.h"

namespace scene {

class AccumulateProductRenderSystem;
class BeeEatingAnimator;
class BeeHideOnIdle;
class BuildingAnimalIconsController;
class BuildingAutomationRenderSystem;
class BuildingAvailableChangeAnimalSkinInitializeSystem;
class BuildingAwaitingOpenView;
class BuildingDurationConstFxSystem;
class BuildingManagerUpgradeMarkerSystem;
class BuildingManagerView;
class BuildingProductionBarnViewRenderSystem;
class BuildingProductionRenderSystem;
class BuildingProductionTrainViewRenderSystem;
class BuildingProductionViewRenderSystem;
class BuildingPurchasePriceRenderSystem;
class BuildingRenderSystem;
class BuildingResourceController;
class BuildingsViewController;
class BuildingUpgradePriceRenderSystem;
class BuildingUpgradeUpdateSystem;
class BuildingUpgradeView;
class BuildingView;
class BuildingViewInitializeSystem;
class BuildingVisibleSystem;
class BuildingVisualAccumulatedRemovedSystem;
class BuildingVisualAnimalUpgradeSystem;
class BuildingVisualProductionAccumulatedSystem;
class BuildingVisualProductionAnimSystem;
class BuildingVisualProductionReadySystem;
class BuildingVisualUpgradeSystem;
class CargoProgressView;
class CartWheels;
class ConstructionEffectController;
class DisableClickOn3DObjectsSystem;
class DonkeyViewController;
class EcsSceneObject;
class FarmAnimator;
class FarmerViewObject;
class FarmViewObject;
class FarmViewObjectTimeline;
class FigureVfxPlayer;
class GameEventFX;
class ManagerAnimatorViewObject;
class ManagerOnBuildingAvailableShowSystem;
class MaterialAnimationVfxPlayer;
class MaterialVfxPlayer;
class ParticleVfxPlayer;
class ProductionAccumulateView;
class ProductionProgressFXView;
class ProductionProgressView;
class RandomIdleAnimatorUpdateSystem;
class RandomIdleSkeletonAnimator;
class RandomIdleStateGraphAnimator;
class RuinedBuildingView;
class SkeletonEatingAnimator;
class SkeletonMaterialAnimationVfxPlayer;
class SkeletonSkinRandomizer;
class StartAnimationController;
class StateGraphEatingAnimator;
class TapOnHouseSystem;
class TimelineFarmAnimator;
class TrainGameEventFxSystem;
class TrainViewController;
class TrainVisualProductionSystem;
class UnicornFarmCloudFloatingController;
class UpgradeToStepEffectController;
class UpgradeViewObject;
class ValleyCamera;
class ValleyEffects;
class ValleyScene;
class VisualDynamicPropsBuiltRemoveSystem;
class VisualDynamicPropsRemoveSystem;
class VisualUpgradeSystem;
class WagonAnimationControlSystem;
class WagonGameEventFxSystem;
class WagonProductionView;
class WagonProgressBarRenderSystem;
class WagonView;
class WagonVisualProductionAccumulatedSystem;

}  // namespace scene

TypeList scene::Classes() {
    return TypeList()
        .Add<ValleyScene, StartAnimationController, ValleyCamera, ValleyEffects, CartWheels>()
        .Add<BuildingsViewController, BuildingResourceController, BuildingAnimalIconsController>()
        .Add<BuildingViewInitializeSystem, BuildingRenderSystem, BuildingVisibleSystem,
             BuildingUpgradePriceRenderSystem, BuildingPurchasePriceRenderSystem, BuildingUpgradeUpdateSystem,
             BuildingProductionRenderSystem, BuildingProductionViewRenderSystem,
             BuildingProductionTrainViewRenderSystem, BuildingProductionBarnViewRenderSystem,
             BuildingAutomationRenderSystem, AccumulateProductRenderSystem, TapOnHouseSystem>()
        .Add<ManagerOnBuildingAvailableShowSystem, BuildingManagerUpgradeMarkerSystem,
             BuildingDurationConstFxSystem, DisableClickOn3DObjectsSystem>()
        .Add<BuildingVisualUpgradeSystem, BuildingVisualProductionReadySystem,
             BuildingVisualProductionAnimSystem, BuildingVisualAccumulatedRemovedSystem,
             BuildingVisualProductionAccumulatedSystem, BuildingVisualAnimalUpgradeSystem,
             BuildingAvailableChangeAnimalSkinInitializeSystem, RandomIdleAnimatorUpdateSystem,
             VisualUpgradeSystem>()
        .Add<TrainVisualProductionSystem, TrainGameEventFxSystem, WagonGameEventFxSystem>()
        .Add<WagonAnimationControlSystem, WagonProgressBarRenderSystem,
             WagonVisualProductionAccumulatedSystem>()
        .Add<VisualDynamicPropsRemoveSystem, VisualDynamicPropsBuiltRemoveSystem>();
}

TypeList scene::Components() {
    return TypeList()
        .Add<BuildingView, RuinedBuildingView, BuildingAwaitingOpenView, BuildingUpgradeView,
             BuildingManagerView, ProductionProgressView, ProductionProgressFXView,
             ProductionAccumulateView>()
        .Add<ConstructionEffectController, UpgradeToStepEffectController, FigureVfxPlayer, ParticleVfxPlayer,
             MaterialVfxPlayer, MaterialAnimationVfxPlayer, SkeletonMaterialAnimationVfxPlayer>()
        .Add<EcsSceneObject, FarmViewObject, FarmAnimator, FarmerViewObject, CargoProgressView,
             ManagerAnimatorViewObject>()
        .Add<FarmViewObjectTimeline, TimelineFarmAnimator, UnicornFarmCloudFloatingController>()
        .Add<RandomIdleStateGraphAnimator, StateGraphEatingAnimator, BeeEatingAnimator, UpgradeViewObject>()
        .Add<BeeHideOnIdle, RandomIdleSkeletonAnimator, SkeletonEatingAnimator, SkeletonSkinRandomizer>()
        .Add<TrainViewController, GameEventFX>()
        .Add<WagonView, WagonProductionView, DonkeyViewController>();
}
