#include "engine/entity/Parts.h"
#include "world/Boosters.h"
#include "world/Buildings.h"
#include "world/Chests.h"
#include "world/Collections.h"
#include "world/EcsWorlds.h"
#include "world/EventChannels.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Managers.h"
#include "world/Offers.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/ViewState.h"
#include "world/Visuals.h"

using namespace world;

// The only place that names all components. Each line says in which worlds a component may be, and whether a
// world has at most one of it.
// clang-format off

// Infrastructure.h
template<> const Kind kindOf<Tick> = KindFor<Tick>(inGame | inVisuals | oneInWorld);
template<> const Kind kindOf<Pause> = KindFor<Pause>(inGame | inVisuals | oneInWorld);
template<> const Kind kindOf<Timer> = KindFor<Timer>(inGame);
template<> const Kind kindOf<NonSerializableTimer> = KindFor<NonSerializableTimer>(inGame | inVisuals);
template<> const Kind kindOf<GlobalTimer> = KindFor<GlobalTimer>(inGame);
template<> const Kind kindOf<TimerPaused> = KindFor<TimerPaused>(inGame);
template<> const Kind kindOf<Action> = KindFor<Action>(inGame);
template<> const Kind kindOf<Cleanup> = KindFor<Cleanup>(inGame | inVisuals | inInput);
template<> const Kind kindOf<AvailableOpen> = KindFor<AvailableOpen>(inGame);
template<> const Kind kindOf<Opening> = KindFor<Opening>(inGame);
template<> const Kind kindOf<Opened> = KindFor<Opened>(inGame);
template<> const Kind kindOf<Closed> = KindFor<Closed>(inGame);
template<> const Kind kindOf<Complete> = KindFor<Complete>(inGame);
template<> const Kind kindOf<New> = KindFor<New>(inGame);
template<> const Kind kindOf<Active> = KindFor<Active>(inGame);
template<> const Kind kindOf<Processing> = KindFor<Processing>(inGame);
template<> const Kind kindOf<CollectRequested> = KindFor<CollectRequested>(inGame);
template<> const Kind kindOf<RequiredChangeVisible> = KindFor<RequiredChangeVisible>(inGame);
template<> const Kind kindOf<ViewVisible> = KindFor<ViewVisible>(inGame);
template<> const Kind kindOf<ViewHidden> = KindFor<ViewHidden>(inGame);
template<> const Kind kindOf<SerializationAllowed> = KindFor<SerializationAllowed>(inGame | oneInWorld);
template<> const Kind kindOf<GlobalSerializationTime> = KindFor<GlobalSerializationTime>(inGame | oneInWorld);
template<> const Kind kindOf<MissionSerializationTime> = KindFor<MissionSerializationTime>(inGame | oneInWorld);
template<> const Kind kindOf<WelcomeBackPending> = KindFor<WelcomeBackPending>(inGame | oneInWorld);
template<> const Kind kindOf<MissedAbsence> = KindFor<MissedAbsence>(inGame | oneInWorld);
template<> const Kind kindOf<WorldPosition> = KindFor<WorldPosition>(inGame);
template<> const Kind kindOf<Transform> = KindFor<Transform>(inGame);

// Chests.h
template<> const Kind kindOf<InClosedChests<SoftCurrency>> = KindFor<InClosedChests<SoftCurrency>>(inGame | oneInWorld);
template<> const Kind kindOf<InClosedChests<HardCurrency>> = KindFor<InClosedChests<HardCurrency>>(inGame | oneInWorld);
template<> const Kind kindOf<InClosedChests<PieCurrency>> = KindFor<InClosedChests<PieCurrency>>(inGame | oneInWorld);
template<> const Kind kindOf<InClosedChests<ThematicEventPieCurrency>> = KindFor<InClosedChests<ThematicEventPieCurrency>>(inGame | oneInWorld);

// Player.h
template<> const Kind kindOf<SoftCurrency> = KindFor<SoftCurrency>(inGame | oneInWorld);
template<> const Kind kindOf<HardCurrency> = KindFor<HardCurrency>(inGame | oneInWorld);
template<> const Kind kindOf<PieCurrency> = KindFor<PieCurrency>(inGame | oneInWorld);
template<> const Kind kindOf<ThematicEventPieCurrency> = KindFor<ThematicEventPieCurrency>(inGame | oneInWorld);
template<> const Kind kindOf<ThematicEventScore> = KindFor<ThematicEventScore>(inGame | oneInWorld);
template<> const Kind kindOf<EarnedSoft> = KindFor<EarnedSoft>(inGame | oneInWorld);
template<> const Kind kindOf<SpentSoft> = KindFor<SpentSoft>(inGame | oneInWorld);
template<> const Kind kindOf<EarnedPie> = KindFor<EarnedPie>(inGame | oneInWorld);
template<> const Kind kindOf<SpentPie> = KindFor<SpentPie>(inGame | oneInWorld);
template<> const Kind kindOf<EarnedEventPie> = KindFor<EarnedEventPie>(inGame | oneInWorld);
template<> const Kind kindOf<SpentEventPie> = KindFor<SpentEventPie>(inGame | oneInWorld);
template<> const Kind kindOf<UnclaimedIncome> = KindFor<UnclaimedIncome>(inGame | oneInWorld);
template<> const Kind kindOf<CollectedCardsCount> = KindFor<CollectedCardsCount>(inGame | oneInWorld);
template<> const Kind kindOf<QuestAdViewsCount> = KindFor<QuestAdViewsCount>(inGame | oneInWorld);
template<> const Kind kindOf<CountShowedAds> = KindFor<CountShowedAds>(inGame | oneInWorld);
template<> const Kind kindOf<NoAdsPurchased> = KindFor<NoAdsPurchased>(inGame | oneInWorld);
template<> const Kind kindOf<VideosMissing> = KindFor<VideosMissing>(inGame | oneInWorld);
template<> const Kind kindOf<GrantedPurchases> = KindFor<GrantedPurchases>(inGame | oneInWorld);
template<> const Kind kindOf<UnseenRewards> = KindFor<UnseenRewards>(inGame | oneInWorld);
template<> const Kind kindOf<IdleTimeOfferPurchased> = KindFor<IdleTimeOfferPurchased>(inGame | oneInWorld);
template<> const Kind kindOf<RateUsShowed> = KindFor<RateUsShowed>(inGame | oneInWorld);
template<> const Kind kindOf<PassedTutorialSteps> = KindFor<PassedTutorialSteps>(inGame | oneInWorld);
template<> const Kind kindOf<GameStartTime> = KindFor<GameStartTime>(inGame | oneInWorld);
template<> const Kind kindOf<CurrentThematicEvent> = KindFor<CurrentThematicEvent>(inGame | oneInWorld);
template<> const Kind kindOf<RequiredLevelThematicEvent> = KindFor<RequiredLevelThematicEvent>(inGame | oneInWorld);
template<> const Kind kindOf<ThematicEventsRank> = KindFor<ThematicEventsRank>(inGame | oneInWorld);
template<> const Kind kindOf<ThematicEventCompletedQuests> = KindFor<ThematicEventCompletedQuests>(inGame | oneInWorld);
template<> const Kind kindOf<ThematicEventFinishedQuests> = KindFor<ThematicEventFinishedQuests>(inGame | oneInWorld);
template<> const Kind kindOf<UseEventPieCurrency> = KindFor<UseEventPieCurrency>(inGame | oneInWorld);

// Buildings.h
template<> const Kind kindOf<BuildingNumber> = KindFor<BuildingNumber>(inGame);
template<> const Kind kindOf<BuildingConfig> = KindFor<BuildingConfig>(inGame);
template<> const Kind kindOf<BuildingDefinition> = KindFor<BuildingDefinition>(inGame);
template<> const Kind kindOf<BuildingMaxLevel> = KindFor<BuildingMaxLevel>(inGame);
template<> const Kind kindOf<Unique> = KindFor<Unique>(inGame);
template<> const Kind kindOf<BusinessBuilding> = KindFor<BusinessBuilding>(inGame);
template<> const Kind kindOf<BarnBuilding> = KindFor<BarnBuilding>(inGame);
template<> const Kind kindOf<TrainBuilding> = KindFor<TrainBuilding>(inGame);
template<> const Kind kindOf<BuildingPurchasePrice> = KindFor<BuildingPurchasePrice>(inGame);
template<> const Kind kindOf<BuildingPriceToOpen> = KindFor<BuildingPriceToOpen>(inGame);
template<> const Kind kindOf<BuildingUpgradePrice> = KindFor<BuildingUpgradePrice>(inGame);
template<> const Kind kindOf<BuildingUpgradePriceRequiredUpgrade> = KindFor<BuildingUpgradePriceRequiredUpgrade>(inGame | oneInWorld);
template<> const Kind kindOf<CurrentUpgradeMode> = KindFor<CurrentUpgradeMode>(inGame | oneInWorld);
template<> const Kind kindOf<ConstructionAnimPlayed> = KindFor<ConstructionAnimPlayed>(inGame);
template<> const Kind kindOf<BuildingSetView> = KindFor<BuildingSetView>(inGame);
template<> const Kind kindOf<RemovedDynamicProps> = KindFor<RemovedDynamicProps>(inGame);
template<> const Kind kindOf<RestrictChange> = KindFor<RestrictChange>(inGame);
template<> const Kind kindOf<AvailableChangeAnimalSkin> = KindFor<AvailableChangeAnimalSkin>(inGame);
template<> const Kind kindOf<TrainStartAnimation> = KindFor<TrainStartAnimation>(inGame);
template<> const Kind kindOf<BarnTimerMeta> = KindFor<BarnTimerMeta>(inGame);
template<> const Kind kindOf<BarnTimerRequireUpdate> = KindFor<BarnTimerRequireUpdate>(inGame);
template<> const Kind kindOf<BuildingDiscovered> = KindFor<BuildingDiscovered>(inGame | oneInWorld);
template<> const Kind kindOf<BuildingEarnedProduction> = KindFor<BuildingEarnedProduction>(inGame);
template<> const Kind kindOf<SummaryIncome> = KindFor<SummaryIncome>(inGame | oneInWorld);
template<> const Kind kindOf<SummaryUniqueIncome> = KindFor<SummaryUniqueIncome>(inGame | oneInWorld);
template<> const Kind kindOf<DisableClickOn3DObjects> = KindFor<DisableClickOn3DObjects>(inGame | oneInWorld);

// Production.h
template<> const Kind kindOf<AccumulatedProduct> = KindFor<AccumulatedProduct>(inGame);
template<> const Kind kindOf<DeltaAccumulatedProduct> = KindFor<DeltaAccumulatedProduct>(inGame);
template<> const Kind kindOf<TransferAccumulatedResources> = KindFor<TransferAccumulatedResources>(inGame);
template<> const Kind kindOf<ProductionConfig> = KindFor<ProductionConfig>(inGame);
template<> const Kind kindOf<WagonProductionConfig> = KindFor<WagonProductionConfig>(inGame);
template<> const Kind kindOf<RequireGetProduct> = KindFor<RequireGetProduct>(inGame);
template<> const Kind kindOf<PrecycleInProgress> = KindFor<PrecycleInProgress>(inGame);
template<> const Kind kindOf<ProductionInProgress> = KindFor<ProductionInProgress>(inGame);
template<> const Kind kindOf<ProductReady> = KindFor<ProductReady>(inGame);
template<> const Kind kindOf<RequireCollectAccumulatedToUser> = KindFor<RequireCollectAccumulatedToUser>(inGame);
template<> const Kind kindOf<Wagon> = KindFor<Wagon>(inGame);
template<> const Kind kindOf<WagonAttachedBuilding> = KindFor<WagonAttachedBuilding>(inGame);
template<> const Kind kindOf<LevelTrailDistance> = KindFor<LevelTrailDistance>(inGame | oneInWorld);
template<> const Kind kindOf<WayFromBarn> = KindFor<WayFromBarn>(inGame);
template<> const Kind kindOf<WagonGridPosition> = KindFor<WagonGridPosition>(inGame);
template<> const Kind kindOf<TargetGridPosition> = KindFor<TargetGridPosition>(inGame);
template<> const Kind kindOf<WorldTarget> = KindFor<WorldTarget>(inGame);
template<> const Kind kindOf<TargetBuildingNumber> = KindFor<TargetBuildingNumber>(inGame);
template<> const Kind kindOf<TargetBuildingGrid> = KindFor<TargetBuildingGrid>(inGame);
template<> const Kind kindOf<WagonMaxReachedBuilding> = KindFor<WagonMaxReachedBuilding>(inGame);
template<> const Kind kindOf<EndMoving> = KindFor<EndMoving>(inGame);
template<> const Kind kindOf<WagonReachedTarget> = KindFor<WagonReachedTarget>(inGame);
template<> const Kind kindOf<WagonRequireNextBuilding> = KindFor<WagonRequireNextBuilding>(inGame);
template<> const Kind kindOf<LoadWagonInProgress> = KindFor<LoadWagonInProgress>(inGame);
template<> const Kind kindOf<UnloadWagonInProgress> = KindFor<UnloadWagonInProgress>(inGame);

// Managers.h
template<> const Kind kindOf<Manager> = KindFor<Manager>(inGame);
template<> const Kind kindOf<ManagerDefinition> = KindFor<ManagerDefinition>(inGame);
template<> const Kind kindOf<CountCards> = KindFor<CountCards>(inGame);
template<> const Kind kindOf<ManagerUpgradePrice> = KindFor<ManagerUpgradePrice>(inGame);
template<> const Kind kindOf<CollectedManagersUpgrades> = KindFor<CollectedManagersUpgrades>(inGame | oneInWorld);
template<> const Kind kindOf<ManagerUpgradePriceDiscountPurchased> = KindFor<ManagerUpgradePriceDiscountPurchased>(inGame | oneInWorld);
template<> const Kind kindOf<AutomationManager> = KindFor<AutomationManager>(inGame);
template<> const Kind kindOf<OtherManagers> = KindFor<OtherManagers>(inGame);
template<> const Kind kindOf<ManagerMultiplierIncome> = KindFor<ManagerMultiplierIncome>(inGame);
template<> const Kind kindOf<ManagerAutomationLevelPrice> = KindFor<ManagerAutomationLevelPrice>(inGame);
template<> const Kind kindOf<Automation> = KindFor<Automation>(inGame);

// Collections.h
template<> const Kind kindOf<Collection> = KindFor<Collection>(inGame);
template<> const Kind kindOf<CollectionItem> = KindFor<CollectionItem>(inGame);
template<> const Kind kindOf<CollectionDefinition> = KindFor<CollectionDefinition>(inGame);
template<> const Kind kindOf<CollectionItemDefinition> = KindFor<CollectionItemDefinition>(inGame);
template<> const Kind kindOf<CollectedCount> = KindFor<CollectedCount>(inGame);
template<> const Kind kindOf<CollectedProgress> = KindFor<CollectedProgress>(inGame);
template<> const Kind kindOf<RemainRewards> = KindFor<RemainRewards>(inGame);
template<> const Kind kindOf<CollectionsUnlocked> = KindFor<CollectionsUnlocked>(inGame | oneInWorld);
template<> const Kind kindOf<CollectionsUnlockLevelIndex> = KindFor<CollectionsUnlockLevelIndex>(inGame | oneInWorld);
template<> const Kind kindOf<CollectionsNotifyState> = KindFor<CollectionsNotifyState>(inGame | oneInWorld);
template<> const Kind kindOf<BuildingCollectionPriceDiscount> = KindFor<BuildingCollectionPriceDiscount>(inGame);
template<> const Kind kindOf<ProdPrecycleSpeedUp> = KindFor<ProdPrecycleSpeedUp>(inGame);
template<> const Kind kindOf<ProductionCycleSpeedUp> = KindFor<ProductionCycleSpeedUp>(inGame);
template<> const Kind kindOf<BuildingCollectionIncreaseProduction> = KindFor<BuildingCollectionIncreaseProduction>(inGame);
template<> const Kind kindOf<BarnCapacityIncrease> = KindFor<BarnCapacityIncrease>(inGame);
template<> const Kind kindOf<WagonLoadingSpeedIncrease> = KindFor<WagonLoadingSpeedIncrease>(inGame);
template<> const Kind kindOf<WagonSpeedIncrease> = KindFor<WagonSpeedIncrease>(inGame);
template<> const Kind kindOf<TrainCapacityIncrease> = KindFor<TrainCapacityIncrease>(inGame);
template<> const Kind kindOf<TrainLoadingSpeedIncrease> = KindFor<TrainLoadingSpeedIncrease>(inGame);
template<> const Kind kindOf<TrainSpeedIncrease> = KindFor<TrainSpeedIncrease>(inGame);

// Boosters.h
template<> const Kind kindOf<Booster> = KindFor<Booster>(inGame);
template<> const Kind kindOf<BoosterView> = KindFor<BoosterView>(inGame);
template<> const Kind kindOf<InfinitiveBooster> = KindFor<InfinitiveBooster>(inGame);
template<> const Kind kindOf<BoosterActive> = KindFor<BoosterActive>(inGame);
template<> const Kind kindOf<BoosterMultiplier> = KindFor<BoosterMultiplier>(inGame | oneInWorld);
template<> const Kind kindOf<AdBoosterViewCount> = KindFor<AdBoosterViewCount>(inGame);
template<> const Kind kindOf<DoubleIncomeOfferPurchased> = KindFor<DoubleIncomeOfferPurchased>(inGame | oneInWorld);
template<> const Kind kindOf<PersistentOfferMultiplier> = KindFor<PersistentOfferMultiplier>(inGame);

// EventChannels.h
template<> const Kind kindOf<EventChannelId> = KindFor<EventChannelId>(inGame);
template<> const Kind kindOf<EventChannelDefinition> = KindFor<EventChannelDefinition>(inGame);
template<> const Kind kindOf<ActiveEvent> = KindFor<ActiveEvent>(inGame);
template<> const Kind kindOf<ActiveEventTimeout> = KindFor<ActiveEventTimeout>(inGame);
template<> const Kind kindOf<EventChannelOfferId> = KindFor<EventChannelOfferId>(inGame);
template<> const Kind kindOf<GameEventDefinition> = KindFor<GameEventDefinition>(inGame);
template<> const Kind kindOf<GeneratedReward> = KindFor<GeneratedReward>(inGame);
template<> const Kind kindOf<GameEventActivated> = KindFor<GameEventActivated>(inGame);
template<> const Kind kindOf<AppliedEvent> = KindFor<AppliedEvent>(inGame);
template<> const Kind kindOf<GameEventHasBeenApplied> = KindFor<GameEventHasBeenApplied>(inGame);
template<> const Kind kindOf<GameEventCompleted> = KindFor<GameEventCompleted>(inGame);
template<> const Kind kindOf<CompletedGameEventsDict> = KindFor<CompletedGameEventsDict>(inGame | oneInWorld);
template<> const Kind kindOf<BuildingParamsUpdateReq> = KindFor<BuildingParamsUpdateReq>(inGame);
template<> const Kind kindOf<BuildingDurationConstEvent> = KindFor<BuildingDurationConstEvent>(inGame | oneInWorld);
template<> const Kind kindOf<BuildingDurationMultiplierEvent> = KindFor<BuildingDurationMultiplierEvent>(inGame | oneInWorld);
template<> const Kind kindOf<BuildingProductionIncreaseEvent> = KindFor<BuildingProductionIncreaseEvent>(inGame | oneInWorld);
template<> const Kind kindOf<ConcreteBuildingProductionIncreaseEvent> = KindFor<ConcreteBuildingProductionIncreaseEvent>(inGame);

// Levels.h
template<> const Kind kindOf<CompletedQuests> = KindFor<CompletedQuests>(inGame | oneInWorld);
template<> const Kind kindOf<CompletedTimerQuests> = KindFor<CompletedTimerQuests>(inGame | oneInWorld);
template<> const Kind kindOf<ExpiredQuests> = KindFor<ExpiredQuests>(inGame | oneInWorld);
template<> const Kind kindOf<QuestTimer> = KindFor<QuestTimer>(inGame);
template<> const Kind kindOf<QuestIntParams> = KindFor<QuestIntParams>(inGame | oneInWorld);
template<> const Kind kindOf<QuestDoubleParams> = KindFor<QuestDoubleParams>(inGame | oneInWorld);
template<> const Kind kindOf<QuestBigIntParams> = KindFor<QuestBigIntParams>(inGame | oneInWorld);
template<> const Kind kindOf<AvailableGoToNextCity> = KindFor<AvailableGoToNextCity>(inGame | oneInWorld);
template<> const Kind kindOf<NextLevel> = KindFor<NextLevel>(inGame | oneInWorld);
template<> const Kind kindOf<FreeNextLevelReady> = KindFor<FreeNextLevelReady>(inGame | oneInWorld);
template<> const Kind kindOf<LevelId> = KindFor<LevelId>(inGame | oneInWorld);
template<> const Kind kindOf<NextLvlRewardsShownCount> = KindFor<NextLvlRewardsShownCount>(inGame | oneInWorld);
template<> const Kind kindOf<SwitchingLevel> = KindFor<SwitchingLevel>(inGame | oneInWorld);
template<> const Kind kindOf<BonusLvlAttempt> = KindFor<BonusLvlAttempt>(inGame);
template<> const Kind kindOf<BonusLevelTimeout> = KindFor<BonusLevelTimeout>(inGame | oneInWorld);
template<> const Kind kindOf<GlobalBonusLevelResetTimer> = KindFor<GlobalBonusLevelResetTimer>(inGame | oneInWorld);
template<> const Kind kindOf<BonusLevelsUnlocked> = KindFor<BonusLevelsUnlocked>(inGame | oneInWorld);
template<> const Kind kindOf<BonusLevelsUnlockLevelIndex> = KindFor<BonusLevelsUnlockLevelIndex>(inGame | oneInWorld);
template<> const Kind kindOf<BonusLevelsNotifyState> = KindFor<BonusLevelsNotifyState>(inGame | oneInWorld);
template<> const Kind kindOf<BonusLevelsActiveBadgeState> = KindFor<BonusLevelsActiveBadgeState>(inGame | oneInWorld);

// Offers.h
template<> const Kind kindOf<Offer> = KindFor<Offer>(inGame);
template<> const Kind kindOf<OfferViewChanging> = KindFor<OfferViewChanging>(inGame);
template<> const Kind kindOf<OfferViewPriority> = KindFor<OfferViewPriority>(inGame);
template<> const Kind kindOf<PackOffer> = KindFor<PackOffer>(inGame);
template<> const Kind kindOf<PackOfferId> = KindFor<PackOfferId>(inGame);
template<> const Kind kindOf<PersistentViewedOffers> = KindFor<PersistentViewedOffers>(inGame | oneInWorld);
template<> const Kind kindOf<LevelOfferViewed> = KindFor<LevelOfferViewed>(inGame | oneInWorld);
template<> const Kind kindOf<StarterPackQueued> = KindFor<StarterPackQueued>(inGame | oneInWorld);
template<> const Kind kindOf<StarterPackAvailable> = KindFor<StarterPackAvailable>(inGame | oneInWorld);
template<> const Kind kindOf<LevelOfferAvailable> = KindFor<LevelOfferAvailable>(inGame | oneInWorld);
template<> const Kind kindOf<SoldTownOffers> = KindFor<SoldTownOffers>(inGame | oneInWorld);
template<> const Kind kindOf<LastCall> = KindFor<LastCall>(inGame);
template<> const Kind kindOf<ForceShowToFaceOffer> = KindFor<ForceShowToFaceOffer>(inGame);
template<> const Kind kindOf<SeenPacks> = KindFor<SeenPacks>(inGame | oneInWorld);
template<> const Kind kindOf<CurrencyRewardFX> = KindFor<CurrencyRewardFX>(inGame);
template<> const Kind kindOf<PieRewardFX> = KindFor<PieRewardFX>(inGame);
template<> const Kind kindOf<DailyBonusProgress> = KindFor<DailyBonusProgress>(inGame | oneInWorld);
template<> const Kind kindOf<HeliBonus> = KindFor<HeliBonus>(inGame | oneInWorld);
template<> const Kind kindOf<FreeChestByAds> = KindFor<FreeChestByAds>(inGame | oneInWorld);
template<> const Kind kindOf<FreeHardCurrencyByAds> = KindFor<FreeHardCurrencyByAds>(inGame | oneInWorld);
template<> const Kind kindOf<FreePieCurrencyByAds> = KindFor<FreePieCurrencyByAds>(inGame | oneInWorld);
template<> const Kind kindOf<FreeSoftCurrencyByAds> = KindFor<FreeSoftCurrencyByAds>(inGame | oneInWorld);
template<> const Kind kindOf<FreeTimeRewindByAds> = KindFor<FreeTimeRewindByAds>(inGame | oneInWorld);

// ViewState.h
template<> const Kind kindOf<AvailableOffers> = KindFor<AvailableOffers>(inGame | oneInWorld);
template<> const Kind kindOf<BottomAvailableShow> = KindFor<BottomAvailableShow>(inGame | oneInWorld);
template<> const Kind kindOf<QuestAvailableShow> = KindFor<QuestAvailableShow>(inGame | oneInWorld);
template<> const Kind kindOf<SettingsAvailableShow> = KindFor<SettingsAvailableShow>(inGame | oneInWorld);
template<> const Kind kindOf<ManagerOnBuildingAvailableShow> = KindFor<ManagerOnBuildingAvailableShow>(inGame | oneInWorld);
template<> const Kind kindOf<BottomX2AnimationAvailableShow> = KindFor<BottomX2AnimationAvailableShow>(inGame | oneInWorld);
template<> const Kind kindOf<NewAnimalAnimationAvailableShow> = KindFor<NewAnimalAnimationAvailableShow>(inGame | oneInWorld);
template<> const Kind kindOf<NewAnimalSkinAnimationAvailableShow> = KindFor<NewAnimalSkinAnimationAvailableShow>(inGame | oneInWorld);
template<> const Kind kindOf<IncreaseFarmMultiplierAnimationAvailableShow> = KindFor<IncreaseFarmMultiplierAnimationAvailableShow>(inGame | oneInWorld);
template<> const Kind kindOf<SoundEnabled> = KindFor<SoundEnabled>(inGame | oneInWorld);
template<> const Kind kindOf<MusicEnabled> = KindFor<MusicEnabled>(inGame | oneInWorld);
template<> const Kind kindOf<SettingsChanged> = KindFor<SettingsChanged>(inGame | oneInWorld);
template<> const Kind kindOf<AutoChangedNewAnimalAnimation> = KindFor<AutoChangedNewAnimalAnimation>(inGame | oneInWorld);
template<> const Kind kindOf<DailyBonusUnlocked> = KindFor<DailyBonusUnlocked>(inGame | oneInWorld);
template<> const Kind kindOf<QuestUnlocked> = KindFor<QuestUnlocked>(inGame | oneInWorld);
template<> const Kind kindOf<TutorialPassed> = KindFor<TutorialPassed>(inGame | oneInWorld);
template<> const Kind kindOf<EditorTouch> = KindFor<EditorTouch>(inInput | oneInWorld);
template<> const Kind kindOf<TapOnGame> = KindFor<TapOnGame>(inInput | oneInWorld);
template<> const Kind kindOf<TapOnHelicopter> = KindFor<TapOnHelicopter>(inInput | oneInWorld);

// Visuals.h
template<> const Kind kindOf<SceneObject> = KindFor<SceneObject>(inVisuals);
template<> const Kind kindOf<BuildingRef> = KindFor<BuildingRef>(inVisuals);
template<> const Kind kindOf<WagonRef> = KindFor<WagonRef>(inVisuals);
template<> const Kind kindOf<RandomIdleAnimator> = KindFor<RandomIdleAnimator>(inVisuals);
template<> const Kind kindOf<ProductionStateAnimator> = KindFor<ProductionStateAnimator>(inVisuals);
template<> const Kind kindOf<TrainAnimator> = KindFor<TrainAnimator>(inVisuals);
template<> const Kind kindOf<ProductionAnimator> = KindFor<ProductionAnimator>(inVisuals);
template<> const Kind kindOf<AccumulatedView> = KindFor<AccumulatedView>(inVisuals);
template<> const Kind kindOf<UpgradeView> = KindFor<UpgradeView>(inVisuals);
template<> const Kind kindOf<AnimalUpgradeView> = KindFor<AnimalUpgradeView>(inVisuals);
template<> const Kind kindOf<GoldenUpgradeView> = KindFor<GoldenUpgradeView>(inVisuals);
template<> const Kind kindOf<VisualAnimal> = KindFor<VisualAnimal>(inVisuals);
template<> const Kind kindOf<EatAnimator> = KindFor<EatAnimator>(inVisuals);
template<> const Kind kindOf<RuinedBuildingViewRef> = KindFor<RuinedBuildingViewRef>(inVisuals);
template<> const Kind kindOf<CustomAnimActive> = KindFor<CustomAnimActive>(inVisuals);
template<> const Kind kindOf<RemovedPropsBuildingCount> = KindFor<RemovedPropsBuildingCount>(inVisuals | oneInWorld);
template<> const Kind kindOf<PurchasedBuildingsCount> = KindFor<PurchasedBuildingsCount>(inVisuals | oneInWorld);
template<> const Kind kindOf<BuildingViewRef> = KindFor<BuildingViewRef>(inGame);
template<> const Kind kindOf<BuildingUpgradeViewRef> = KindFor<BuildingUpgradeViewRef>(inGame);
template<> const Kind kindOf<ProductionView> = KindFor<ProductionView>(inGame);
template<> const Kind kindOf<AccumulateProductView> = KindFor<AccumulateProductView>(inGame);
template<> const Kind kindOf<WagonViewRef> = KindFor<WagonViewRef>(inGame);
template<> const Kind kindOf<WagonProductionViewRef> = KindFor<WagonProductionViewRef>(inGame);
template<> const Kind kindOf<OfferView> = KindFor<OfferView>(inGame);
template<> const Kind kindOf<HeliBonusViewRef> = KindFor<HeliBonusViewRef>(inGame);
