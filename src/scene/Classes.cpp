#include "scene/Classes.h"

#include "engine/core/Type.h"

namespace scene {

class AccumulateProductRenderSystem;
class BeeEatingAnimator;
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
class BuildingsViewController;
class CargoProgressView;
class ConstructionEffectController;
class DisableClickOn3DObjectsSystem;
class DonkeyViewController;
class EcsSceneObject;
class FarmAnimator;
class FarmViewObject;
class FarmViewObjectTimeline;
class FarmerViewObject;
class FigureVfxPlayer;
class FloatingClouds;
class GameEventFX;
class ManagerOnBuildingAvailableShowSystem;
class ParticleVfxPlayer;
class ProductionAccumulateView;
class ProductionProgressFXView;
class ProductionProgressView;
class RandomIdleAnimatorUpdateSystem;
class RandomIdleStateGraphAnimator;
class RuinedBuildingView;
class StateGraphEatingAnimator;
class TimelineFarmAnimator;
class TrainGameEventFxSystem;
class TrainProductionStateAnimator;
class TrainViewController;
class TrainVisualProductionSystem;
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
class WagonProgressRenderSystem;
class WagonView;
class WagonVisualProductionAccumulatedSystem;

}  // namespace scene

TypeList scene::Classes() {
    return TypeList()
        .Add<ManagerOnBuildingAvailableShowSystem, BuildingManagerUpgradeMarkerSystem,
             BuildingDurationConstFxSystem, ValleyEffects, AccumulateProductRenderSystem,
             BuildingAutomationRenderSystem, BuildingAvailableChangeAnimalSkinInitializeSystem,
             BuildingProductionBarnViewRenderSystem, BuildingProductionRenderSystem,
             BuildingProductionTrainViewRenderSystem, BuildingProductionViewRenderSystem,
             BuildingPurchasePriceRenderSystem, BuildingRenderSystem, BuildingResourceController,
             BuildingUpgradePriceRenderSystem, BuildingUpgradeUpdateSystem, BuildingViewInitializeSystem,
             BuildingVisibleSystem, BuildingVisualAccumulatedRemovedSystem, BuildingVisualAnimalUpgradeSystem,
             BuildingVisualProductionAccumulatedSystem, BuildingVisualProductionAnimSystem,
             BuildingVisualProductionReadySystem, BuildingVisualUpgradeSystem, BuildingsViewController,
             DisableClickOn3DObjectsSystem, RandomIdleAnimatorUpdateSystem, TrainGameEventFxSystem,
             TrainVisualProductionSystem, ValleyCamera, ValleyScene, VisualDynamicPropsBuiltRemoveSystem,
             VisualDynamicPropsRemoveSystem, VisualUpgradeSystem, WagonAnimationControlSystem,
             WagonGameEventFxSystem, WagonProgressBarRenderSystem, WagonProgressRenderSystem,
             WagonVisualProductionAccumulatedSystem>();
}

TypeList scene::Components() {
    return TypeList()
        .Add<TimelineFarmAnimator, FarmViewObjectTimeline, FloatingClouds, BeeEatingAnimator,
             BuildingAwaitingOpenView, BuildingManagerView, BuildingUpgradeView, BuildingView,
             CargoProgressView, ConstructionEffectController, DonkeyViewController, EcsSceneObject,
             FarmAnimator, FarmViewObject, FarmerViewObject, FigureVfxPlayer, GameEventFX, ParticleVfxPlayer,
             ProductionAccumulateView, ProductionProgressFXView, ProductionProgressView,
             RandomIdleStateGraphAnimator, RuinedBuildingView, StateGraphEatingAnimator,
             TrainProductionStateAnimator, TrainViewController, UpgradeToStepEffectController,
             UpgradeViewObject, WagonProductionView, WagonView>();
}
