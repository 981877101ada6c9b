#include "definitions/Types.h"

#include "engine/core/Type.h"

namespace definitions {

struct ActivatorItemChestConditional;
struct BarnBuildingModel;
struct BigSoftCurrencyPrice;
struct BoosterPrice;
struct BoosterUpgradePrice;
struct BuildingDurationConstEventModel;
struct BuildingDurationDecreaseEventModel;
struct BuildingPrice;
struct BuildingTypeProductionIncreaseEventModel;
struct BusinessBuildingModel;
struct CollectionItemChestConditional;
struct CollectionItemModel;
struct CollectionItemPrice;
struct CollectionPrice;
struct DamageMultiplicationOfferDef;
struct DoubleIncomePrice;
struct EventPieChestConditional;
class EventPieCurrencyPrice;
struct FarmBuildingProductionIncreaseEventModel;
struct FreePrice;
struct HardChestConditional;
struct HardCurrencyPrice;
struct InappPrice;
struct IncreaseBuildingLevelToStepEventModel;
struct IncreaseIdleIncomePrice;
struct LevelCondition;
struct ManagerCardEventModel;
struct ManagersCardChestConditional;
struct ManagersCardPrice;
struct NewVersionCondition;
struct NoAdsPrice;
struct OfflineIncomeOfferDef;
struct OfflineIncomeTimePrice;
struct PieChestConditional;
class PieCurrencyPrice;
struct PlayCampaignLevelFromStartAction;
struct PrevVersionCondition;
struct ResetBonusLevelPrice;
struct ResetProfileAction;
struct RewardChestConditional;
struct RewardEventModel;
struct RewardPrice;
struct RewardedVideoPrice;
struct SetTutorialCompletedAction;
struct ShowDialogAction;
struct SoftChestConditional;
struct SoftCurrencyPrice;
struct TakeRewardAction;
struct TargetAllTrigger;
struct TargetBuildingEarnedTrigger;
struct TargetBuildingTrigger;
struct TargetValueBigIntegerTrigger;
struct TargetValueQuestTrigger;
struct TargetViewedAdsTrigger;
struct ThematicEventScoreChestConditional;
struct ThematicEventScorePrice;
struct TrainBuildingModel;
struct TriggerViewFilter;

struct AllNode;
struct AllowSerialization;
struct AnalyticsEvent;
struct AnyOfActions;
struct AnyOfNode;
struct ChangeUIVisibility;
struct ClickOnBuilding;
struct ClickOnButton;
struct CurrentLevelNode;
struct DisplayNpcMonologue;
struct FocusOnBuilding;
struct ForceGameState;
struct GameStartNode;
struct GameStateActiveNode;
struct GiveRewards;
struct HideGirl;
struct HideNpc;
struct HideNpcMonologue;
struct HideText;
struct HideUIArrow;
struct LevelReadyNode;
struct LockScreen;
struct ManagerLevelCondition;
struct ParallelActions;
struct PassTutorial;
struct QuestCompletedNode;
struct QuestTutorialTriggerNode;
struct SequenceNode;
struct ShowGirl;
struct ShowNextQuest;
struct ShowNpc;
struct ShowText;
struct ShowUIArrow;
struct StepCompletedNode;
struct SwitchToLevel;
struct UnlockDailyBonus;
struct UnlockQuest;
struct UnlockStarterPack;
struct Wait;
struct WaitStartAnimation;

struct DoubleIncomeViewFilter;
struct FreeChestViewFilter;
struct FreeHardCurrencyViewFilter;
struct FreePieCurrencyViewFilter;
struct FreeSoftCurrencyViewFilter;
struct FreeTimeRewindViewFilter;
struct FreeViewFilter;
struct LevelOfferTimerViewFilter;
struct LevelOfferViewFilter;
struct NoAdsViewFilter;
struct OfflineIncomeTimeViewFilter;
struct StarterPackTimerViewFilter;
struct StarterPackViewFilter;
struct ViewedAdChest;
struct ViewedLevelOffer;
struct ViewedOffer;

}  // namespace definitions

using namespace definitions;

const TypeList& definitions::DataTypes() {
    static const TypeList types =
        TypeList()
            .Add<SoftCurrencyPrice, BigSoftCurrencyPrice, HardCurrencyPrice, PieCurrencyPrice,
                 EventPieCurrencyPrice, ThematicEventScorePrice, ManagersCardPrice, CollectionPrice,
                 CollectionItemPrice, InappPrice, RewardedVideoPrice, FreePrice, RewardPrice, BoosterPrice,
                 BoosterUpgradePrice, BuildingPrice, DoubleIncomePrice, IncreaseIdleIncomePrice, NoAdsPrice,
                 OfflineIncomeTimePrice, ResetBonusLevelPrice>()
            .Add(RewardTypes())
            .Add<ManagersCardChestConditional, CollectionItemChestConditional, ActivatorItemChestConditional,
                 HardChestConditional, SoftChestConditional, PieChestConditional, EventPieChestConditional,
                 ThematicEventScoreChestConditional, RewardChestConditional>()
            .Add<BusinessBuildingModel, TrainBuildingModel, BarnBuildingModel>()
            .Add<CollectionItemModel>()
            .Add<FarmBuildingProductionIncreaseEventModel, BuildingTypeProductionIncreaseEventModel,
                 BuildingDurationDecreaseEventModel, BuildingDurationConstEventModel,
                 IncreaseBuildingLevelToStepEventModel, ManagerCardEventModel, RewardEventModel>()
            .Add<LevelCondition, NewVersionCondition, PrevVersionCondition, ResetProfileAction,
                 PlayCampaignLevelFromStartAction, SetTutorialCompletedAction, ShowDialogAction,
                 TakeRewardAction>()
            .Add<TargetAllTrigger, TargetBuildingTrigger, TargetBuildingEarnedTrigger,
                 TargetValueQuestTrigger, TargetValueBigIntegerTrigger, TargetViewedAdsTrigger>()
            .Add<FreeViewFilter, FreeChestViewFilter, FreeHardCurrencyViewFilter, FreePieCurrencyViewFilter,
                 FreeSoftCurrencyViewFilter, FreeTimeRewindViewFilter, NoAdsViewFilter,
                 DoubleIncomeViewFilter, OfflineIncomeTimeViewFilter, StarterPackViewFilter,
                 StarterPackTimerViewFilter, LevelOfferViewFilter, LevelOfferTimerViewFilter,
                 TriggerViewFilter>()
            .Add<ViewedAdChest, ViewedLevelOffer, ViewedOffer>()
            .Add<DamageMultiplicationOfferDef, OfflineIncomeOfferDef>()
            .Add<GameStartNode, CurrentLevelNode, GameStateActiveNode, LevelReadyNode, QuestCompletedNode,
                 StepCompletedNode, QuestTutorialTriggerNode, AllNode, AnyOfNode, SequenceNode>()
            .Add<AllowSerialization, AnalyticsEvent, AnyOfActions, ParallelActions, ChangeUIVisibility,
                 ForceGameState, GiveRewards, ManagerLevelCondition, PassTutorial, ShowNextQuest,
                 SwitchToLevel, UnlockDailyBonus, UnlockQuest, UnlockStarterPack, Wait, WaitStartAnimation,
                 ShowText, HideText, DisplayNpcMonologue, HideNpcMonologue, ShowNpc, HideNpc, ShowGirl,
                 HideGirl, ShowUIArrow, HideUIArrow, ClickOnButton, ClickOnBuilding, FocusOnBuilding,
                 LockScreen>();
    return types;
}

std::string definitions::FullNameOf(const std::type_info& exact) {
    const Type* type = DataTypes().Find(exact);
    return type ? std::string(type->name) : ShortNameOf(exact);
}

std::string definitions::ClassNameOf(const std::type_info& exact) {
    const Type* type = DataTypes().Find(exact);
    return type ? std::string(type->ShortName()) : ShortNameOf(exact);
}
