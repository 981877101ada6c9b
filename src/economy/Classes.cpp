#include "economy/Classes.h"

#include "engine/core/Type.h"

namespace economy {
class BarnBuildingRequireGetSystem;
class BarnTimerCheckWagonSystem;
class BarnTimerUpdateSystem;
class BoosterActiveCleanUpSystem;
class BoosterActiveSystem;
class BoosterMultiplierUpdateSystem;
class BuildingApplyMultiplierManagerSystem;
class BuildingDefinitionUpdateSystem;
class BuildingEarnedProductionUpdateSystem;
class BuildingGameEventUpdateReqSystem;
class BuildingInitializeLevelSystem;
class BuildingManagerInitializeSystem;
class BuildingMaxLevelSystem;
class BuildingParamController;
class BuildingParametersSystem;
class BuildingPrecycleCompleteSystem;
class BuildingProductionAutomationSystem;
class BuildingProductionDefaultStateSystem;
class BuildingProductionReadySystem;
class BuildingProductionRequireGetSystem;
class BuildingPurchasePriceUpdateSystem;
class BuildingUniqueEarnedProdUpdateSystem;
class BuildingUpgradePriceRequiredOnChangeSoftSystem;
class BuildingUpgradePriceUpdateSystem;
class BuildingsUpgradeController;
class CalculateWagonPathSystem;
class CollectionBuildingEffectsSystem;
class CollectionCompleteSystem;
class CollectionController;
class CollectionProgressRewardSystem;
class CollectionsAvailableNotifySystem;
class CollectionsInitializeSystem;
class CollectionsUnlockStateSystem;
class DeltaAccumulatedProductSystem;
class EarningEventPieUpdateSystem;
class EarningPieUpdateSystem;
class EarningSoftUpdateSystem;
class IncomeBoostController;
class ManagerAutoPriceInitializeSystem;
class ManagerPriceDiscountSystem;
class ManagerSetFirstLevelSystem;
class ManagersInitializeSystem;
class NewBuildingNoticeSystem;
class Places;
class PlayerInitializeSystem;
class RequireCollectAccumulatedProductSystem;
class SpentEventPieUpdateSystem;
class SpentPieUpdateSystem;
class SpentSoftUpdateSystem;
class SummaryIncomeUpdateSystem;
class TrainBuildingRequireGetSystem;
class TrainForceCollectSystem;
class TrainProductionReadySystem;
class TransferAccumulatedResourceCleanupSystem;
class TransferAccumulatedResourcesSystem;
class UniqueBuildingSummaryIncomeUpdateSystem;
class UpdateCycleBusinessProductionSystem;
class UpgradeModeInitializeSystem;
class WagonBuildingTargetUpdateSystem;
class WagonCheckActionSystem;
class WagonChooseGridCellSystem;
class WagonInitializeSystem;
class WagonLoadCompleteSystem;
class WagonMovePositionSystem;
class WagonReachTargetSystem;
class WagonRequireNextBuildingSystem;
class WagonStartSystem;
class WagonTrainReachTargetSystem;
class WagonUnLoadCompleteSystem;
class WagonUpdateParametersSystem;
}  // namespace economy

TypeList economy::Classes() {
    return TypeList()
        .Add<BuildingParamController, BuildingsUpgradeController, Places>()
        .Add<PlayerInitializeSystem, UpgradeModeInitializeSystem, BuildingEarnedProductionUpdateSystem,
             BuildingUniqueEarnedProdUpdateSystem, NewBuildingNoticeSystem>()
        .Add<SummaryIncomeUpdateSystem, UniqueBuildingSummaryIncomeUpdateSystem>()
        .Add<BuildingInitializeLevelSystem, BuildingDefinitionUpdateSystem, BuildingGameEventUpdateReqSystem,
             BuildingPurchasePriceUpdateSystem, BuildingParametersSystem, BuildingMaxLevelSystem,
             BuildingUpgradePriceRequiredOnChangeSoftSystem>()
        .Add<BuildingUpgradePriceUpdateSystem>()
        .Add<EarningSoftUpdateSystem, EarningPieUpdateSystem, EarningEventPieUpdateSystem,
             SpentPieUpdateSystem, SpentSoftUpdateSystem, SpentEventPieUpdateSystem>()
        .Add<BuildingProductionAutomationSystem, UpdateCycleBusinessProductionSystem,
             BuildingProductionDefaultStateSystem, BuildingPrecycleCompleteSystem,
             BuildingProductionReadySystem, BuildingProductionRequireGetSystem>()
        .Add<ManagersInitializeSystem, BuildingManagerInitializeSystem, BuildingApplyMultiplierManagerSystem,
             ManagerSetFirstLevelSystem, ManagerPriceDiscountSystem, ManagerAutoPriceInitializeSystem>()
        .Add<BarnBuildingRequireGetSystem, TrainBuildingRequireGetSystem, TrainProductionReadySystem,
             RequireCollectAccumulatedProductSystem, TrainForceCollectSystem, BarnTimerCheckWagonSystem,
             BarnTimerUpdateSystem>()
        .Add<CalculateWagonPathSystem, WagonInitializeSystem, WagonUpdateParametersSystem, WagonStartSystem,
             WagonMovePositionSystem, WagonChooseGridCellSystem, WagonBuildingTargetUpdateSystem,
             WagonReachTargetSystem, WagonTrainReachTargetSystem, WagonCheckActionSystem,
             WagonRequireNextBuildingSystem, WagonLoadCompleteSystem, WagonUnLoadCompleteSystem>()
        .Add<TransferAccumulatedResourcesSystem, DeltaAccumulatedProductSystem,
             TransferAccumulatedResourceCleanupSystem>()
        .Add<BoosterActiveSystem, BoosterMultiplierUpdateSystem, BoosterActiveCleanUpSystem>()
        .Add<CollectionsInitializeSystem, CollectionCompleteSystem, CollectionBuildingEffectsSystem,
             CollectionProgressRewardSystem, CollectionsUnlockStateSystem, CollectionsAvailableNotifySystem>()
        .Add<CollectionController, IncomeBoostController>();
}
