#include "definitions/GlobalConstants.h"
#include "engine/core/Needs.h"
#include "persistence/GameDataStorage.h"
#include "persistence/SavedParts.h"
#include "persistence/WorldSerializer.h"
#include "shell/DefinitionsHolder.h"
#include "world/Boosters.h"
#include "world/Buildings.h"
#include "world/Chests.h"
#include "world/Collections.h"
#include "world/EventChannels.h"
#include "world/ISaveGate.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"
#include "world/ViewState.h"

namespace persistence {

using namespace world;
using definitions::ContentFilterType;
using definitions::UpgradeMode;

struct CollectionData : SavedRecord<CollectionData> {
    template<class F>
    void Each(F& f) {
        f("Version", version)("Id", id, valueOf<Collection>);
        f("CollectedCount", collectedCount, valueOf<CollectedCount>);
        f("CollectionProgress", collectionProgress, valueOf<CollectedProgress>);
        f("RemainRewards", remainRewards, valueOf<RemainRewards>);
        f("IsNew", isNew, flag<New>)("IsOpened", isOpened, flag<Opened>);
    }
    int id = 0;
    std::int16_t collectedCount = 0;
    std::int16_t collectionProgress = 0;
    std::uint8_t remainRewards = 0;
    bool isNew = false;
    bool isOpened = false;
};

struct CollectionItemData : SavedRecord<CollectionItemData> {
    template<class F>
    void Each(F& f) {
        f("Version", version)("ItemId", itemId, valueOf<CollectionItem>)("Count", count,
                                                                         valueOf<CollectedCount>);
    }
    int itemId = 0;
    std::uint16_t count = 0;
};

struct BonusLevelFreeAttemptData : SavedRecord<BonusLevelFreeAttemptData> {
    template<class F>
    void Each(F& f) {
        f("Version", version)("Id", id, valueOf<BonusLvlAttempt>)("Timer", timer, with<GlobalTimer>);
        f("IsNew", isNew, flag<New>)("IsComplete", isComplete, flag<Complete>);
    }
    int id = 0;
    SavedGlobalTimer timer;
    bool isNew = false;
    bool isComplete = false;
};

struct PackOfferData : SavedRecord<PackOfferData> {
    template<class F>
    void Each(F& f) {
        f("Version", version)("Id", id, valueOf<PackOfferId>)("Offer", offer, with<Offer>);
        f("ForceShowToFaceOffer", forceShowToFaceOffer, flag<ForceShowToFaceOffer>);
        f("Timer", timer, with<GlobalTimer>);
    }
    int id = 0;
    std::optional<OfferData> offer;
    bool forceShowToFaceOffer = false;
    SavedGlobalTimer timer;
};

struct DailyBonusData : SavedRecord<DailyBonusData> {
    template<class F>
    void Each(F& f) {
        f("Version", version)("Id", id, part<&DailyBonusProgress::id>);
        f("DateTime", dateTime, part<&DailyBonusProgress::dateTime>);
    }
    int id = 0;
    DateTime dateTime;
};

enum class AdsItemType {
    FreeChestByAds = 1,
    FreeHardCurrencyByAds,
    FreePieCurrencyByAds,
    FreeSoftCurrencyByAds,
    FreeTimeRewindByAds,
    FreeEventPieCurrencyByAds
};
constexpr EnumName adsItemNames[] = {{"FreeChestByAds", 1},       {"FreeHardCurrencyByAds", 2},
                                     {"FreePieCurrencyByAds", 3}, {"FreeSoftCurrencyByAds", 4},
                                     {"FreeTimeRewindByAds", 5},  {"FreeEventPieCurrencyByAds", 6}};
constexpr std::span<const EnumName> NamesOf(AdsItemType) { return adsItemNames; }

struct AdsItemData : SavedRecord<AdsItemData> {
    template<class F>
    void Each(F& f) {
        f("Version", version)("Type", type)("Timer", timer, with<GlobalTimer>);
    }
    AdsItemType type{};  // none
    SavedGlobalTimer timer;
};

namespace {

// Cards that the player doesn't have needn't be saved.
struct CollectedItems : places::All<CollectionItem> {
    void Save(GameWorld& game, SavedList<CollectionItemData>& member) const {
        All::Save(game, member);
        std::erase_if(member, [](const CollectionItemData& record) { return record.count == 0; });
    }
};

// A gift for watching a video, and the flag that records it.
struct AdsItemFlag {
    AdsItemType type;
    Entity (*find)(const GameWorld& game);
    void (*set)(GameWorld& game);
};
template<class T>
constexpr AdsItemFlag FlagFor(AdsItemType type) {
    return {type, [](const GameWorld& game) { return game.EntityOf<T>(); },
            [](GameWorld& game) { game.Set<T>(true); }};
}
constexpr AdsItemFlag adsItemFlags[] = {FlagFor<FreeChestByAds>(AdsItemType::FreeChestByAds),
                                        FlagFor<FreeHardCurrencyByAds>(AdsItemType::FreeHardCurrencyByAds),
                                        FlagFor<FreePieCurrencyByAds>(AdsItemType::FreePieCurrencyByAds),
                                        FlagFor<FreePieCurrencyByAds>(AdsItemType::FreeEventPieCurrencyByAds),
                                        FlagFor<FreeSoftCurrencyByAds>(AdsItemType::FreeSoftCurrencyByAds),
                                        FlagFor<FreeTimeRewindByAds>(AdsItemType::FreeTimeRewindByAds)};

struct AdsItems {
    void Save(GameWorld& game, SavedList<AdsItemData>& member) const {
        for (const auto& [type, find, _] : adsItemFlags) {
            const bool ofEvents = type == AdsItemType::FreeEventPieCurrencyByAds;
            Entity entity = find(game);
            if (entity.Alive() && (!ofEvents || game.Has<UseEventPieCurrency>())) {
                member.emplace_back().type = type;
                SaveInto(member.back(), entity);
            }
        }
    }
    void Load(GameWorld& game, SavedList<AdsItemData>& member) const {
        for (AdsItemData& record : member) {
            const auto known = std::ranges::find(adsItemFlags, record.type, &AdsItemFlag::type);
            if (known != std::end(adsItemFlags)) {
                known->set(game);
                Entity entity = known->find(game);
                LoadFrom(record, entity);
            }
        }
    }
};

// Keeps only whether something was announced.
template<class T>
struct Shown {
    void Save(const GameWorld& game, bool& member) const {
        member = GetNotifyState<T>(game) == NotifyShowState::Shown;
    }
    void Load(GameWorld& game, bool member) const {
        if (member) {
            game.Replace<T>(NotifyShowState::Shown);
        }
    }
};
template<class T>
constexpr Shown<T> shown;

}  // namespace

// The part of the save that the player takes along into each town.
struct GlobalData final : IProfileSegmentData, SavedRecord<GlobalData> {
    template<class F>
    void Each(F& f) {
        CurrentEvent(f);
        Player(f);
        Announcements(f);
        Belongings(f);
        EventProgress(f);
    }

    template<class F>
    void CurrentEvent(F& f) {
        f("ThematicEventModelId", thematicEventModelId, part<&CurrentThematicEvent::modelId>);
        f("ThematicEventLevelId", thematicEventLevelId, part<&CurrentThematicEvent::levelId>);
        f("ThematicEventStartDate", thematicEventStartDate, part<&CurrentThematicEvent::startDate>);
        f("ThematicEventDuration", thematicEventDuration, part<&CurrentThematicEvent::duration>);
        f("ThematicEventIsVisited", thematicEventIsVisited, part<&CurrentThematicEvent::isVisited>);
    }
    template<class F>
    void Player(F& f) {
        f("Version", version);
        f("GameStartTime", gameStartTime, positive<GameStartTime>);
        f("SerializationTime", serializationTime, valueOf<GlobalSerializationTime>);
        f("PieCurrency", pieCurrency, valueOf<PieCurrency>);
        f("HardCurrency", hardCurrency, valueOf<HardCurrency>);
        f("SettingsChanged", settingsChanged, flag<SettingsChanged>);
        f("MusicEnabled", musicEnabled, flag<MusicEnabled>);
        f("SoundEnabled", soundEnabled, flag<SoundEnabled>);
        f("DailyBonusUnlocked", dailyBonusUnlocked, flag<DailyBonusUnlocked>);
        f("StarterPackAvailable", starterPackAvailable, flag<StarterPackAvailable>);
        f("LeftTimeStarterPackOffer", leftTimeStarterPackOffer, timeLeft<StarterPackAvailable>);
    }
    template<class F>
    void Announcements(F& f) {
        f("AvailableOffers", availableOffers, flag<AvailableOffers>);
        f("BottomAvailableShow", bottomAvailableShow, flag<BottomAvailableShow>);
        f("QuestAvailableShow", questAvailableShow, flag<QuestAvailableShow>);
        f("SettingsAvailableShow", settingsAvailableShow, flag<SettingsAvailableShow>);
        f("ManagerOnBuildingAvailableShow", managerOnBuildingAvailableShow,
          flag<ManagerOnBuildingAvailableShow>);
        f("QuestUnlocked", questUnlocked, flag<QuestUnlocked>);
        f("TutorialPassed", tutorialPassed, flag<TutorialPassed>);
        f("RateUsShowed", rateUsShowed, flag<RateUsShowed>);
        f("CollectionsNotifyShown", collectionsNotifyShown, shown<CollectionsNotifyState>);
        f("BonusLevelsNotifyShown", bonusLevelsNotifyShown, shown<BonusLevelsNotifyState>);
        f("BottomX2AnimationAvailableShow", bottomX2AnimationAvailableShow,
          flag<BottomX2AnimationAvailableShow>);
        f("IncreaseFarmMultiplierAnimationAvailableShow", increaseFarmMultiplierAnimationAvailableShow,
          flag<IncreaseFarmMultiplierAnimationAvailableShow>);
        f("NewAnimalAnimationAvailableShow", newAnimalAnimationAvailableShow,
          flag<NewAnimalAnimationAvailableShow>);
        f("NewAnimalSkinAnimationAvailableShow", newAnimalSkinAnimationAvailableShow,
          flag<NewAnimalSkinAnimationAvailableShow>);
        f("AppliedGDPR", appliedGdpr);
        f("CountShowedAds", countShowedAds, valueOf<CountShowedAds>);
        f("IsPurchasedNoAds", isPurchasedNoAds, flag<NoAdsPurchased>);
        f("AutoChangedNewAnimalAnimation", autoChangedNewAnimalAnimation,
          flag<AutoChangedNewAnimalAnimation>);
    }
    template<class F>
    void Belongings(F& f) {
        f("DailyBonus", dailyBonus, with<DailyBonusProgress>);
        f("TutorialStepsPassed", tutorialStepsPassed, valueOf<PassedTutorialSteps>);
        f("IsDoubleIncomeOfferPurchased", isDoubleIncomeOfferPurchased, flag<DoubleIncomeOfferPurchased>);
        f("BuildingsDiscovered", buildingsDiscovered, valueOf<BuildingDiscovered>);
        f("Managers", managers, managersOf<ContentFilterType::Default>);
        f("Collections", collections, all<Collection>);
        f("Items", items, CollectedItems());
        f("IsManagerUpgradePriceDiscount", isManagerUpgradePriceDiscount,
          flag<ManagerUpgradePriceDiscountPurchased>);
        f("FreeBonusLvlsAttempts", freeBonusLvlsAttempts, all<BonusLvlAttempt>);
        f("AdsItems", adsItems, AdsItems());
        f("UpgradeMode", upgradeMode);
        f("PackOffers", packOffers, all<PackOfferId>);
        f("IsIdleTimeOfferPurchased", isIdleTimeOfferPurchased, flag<IdleTimeOfferPurchased>);
        f("CompletedGameEventsDict", completedGameEventsDict, valueOf<CompletedGameEventsDict>);
        f("ViewedOffers", viewedOffers, valueOf<PersistentViewedOffers>);
        f("GrantedPurchases", grantedPurchases, valueOf<GrantedPurchases>);
        f("UnseenRewards", unseenRewards, valueOf<UnseenRewards>);
        f("SeenPacks", seenPacks, valueOf<SeenPacks>);
        f("SoldTownOffers", soldTownOffers, valueOf<SoldTownOffers>);
    }
    template<class F>
    void EventProgress(F& f) {
        f("EventPieCurrency", eventPieCurrency, valueOf<ThematicEventPieCurrency>);
        f("EventScore", eventScore, valueOf<ThematicEventScore>);
        f("StarterPackQueued", starterPackQueued, flag<StarterPackQueued>);
        f("ThematicEventState", thematicEventState, part<&CurrentThematicEvent::state>);
        f("CurrentRankQuestsCompletedCount", currentRankQuestsCompletedCount,
          part<&ThematicEventsRank::rankQuestsCompletedCount>);
        f("CurrentRank", currentRank, part<&ThematicEventsRank::currentRank>);
        f("TotalCompletedQuestsCount", totalCompletedQuestsCount, valueOf<ThematicEventCompletedQuests>);
        f("FinishedEventQuests", finishedEventQuests, valueOf<ThematicEventFinishedQuests>);
        f("TotalSecondsSpentInMainGame", totalSecondsSpentInMainGame);
    }

    std::string thematicEventModelId;
    int thematicEventLevelId = 0;
    DateTime thematicEventStartDate;
    Duration thematicEventDuration;
    bool thematicEventIsVisited = false;
    std::int64_t gameStartTime = 0;
    DateTime serializationTime;
    double pieCurrency = 0;
    double hardCurrency = 0;
    bool settingsChanged = false;
    bool musicEnabled = false;
    bool soundEnabled = false;
    bool dailyBonusUnlocked = false;
    bool starterPackAvailable = false;
    std::optional<float> leftTimeStarterPackOffer;
    bool availableOffers = false;
    bool bottomAvailableShow = false;
    bool questAvailableShow = false;
    bool settingsAvailableShow = false;
    bool managerOnBuildingAvailableShow = false;
    bool questUnlocked = false;
    bool tutorialPassed = false;
    bool rateUsShowed = false;
    bool collectionsNotifyShown = false;
    bool bonusLevelsNotifyShown = false;
    bool bottomX2AnimationAvailableShow = false;
    bool increaseFarmMultiplierAnimationAvailableShow = false;
    bool newAnimalAnimationAvailableShow = false;
    bool newAnimalSkinAnimationAvailableShow = false;
    bool appliedGdpr = false;
    int countShowedAds = 0;
    bool isPurchasedNoAds = false;
    bool autoChangedNewAnimalAnimation = false;
    std::optional<DailyBonusData> dailyBonus;
    SavedList<int> tutorialStepsPassed;
    bool isDoubleIncomeOfferPurchased = false;
    SavedList<definitions::BuildingResourceType> buildingsDiscovered;
    SavedList<ManagerData> managers;
    SavedList<CollectionData> collections;
    SavedList<CollectionItemData> items;
    bool isManagerUpgradePriceDiscount = false;
    SavedList<BonusLevelFreeAttemptData> freeBonusLvlsAttempts;
    SavedList<AdsItemData> adsItems;
    UpgradeMode upgradeMode = UpgradeMode::Single;
    SavedList<PackOfferData> packOffers;
    bool isIdleTimeOfferPurchased = false;
    std::optional<std::map<std::string, std::int16_t>> completedGameEventsDict;
    SavedList<std::string> viewedOffers;
    std::optional<SavedList<std::string>> grantedPurchases;
    std::optional<SavedList<definitions::Reward>> unseenRewards;
    std::optional<std::map<std::string, DateTime>> seenPacks;
    SavedList<int> soldTownOffers;
    double eventPieCurrency = 0;
    BigInt eventScore;
    bool starterPackQueued = false;
    ThematicEventStateType thematicEventState = ThematicEventStateType::None;
    int currentRankQuestsCompletedCount = 0;
    int currentRank = 0;
    int totalCompletedQuestsCount = 0;
    SavedList<int> finishedEventQuests;
    float totalSecondsSpentInMainGame = 0;
};

class GlobalGameSerializer final : public WorldSerializer<GlobalData> {
public:
    GlobalGameSerializer(GameWorld& world, const foundation::TimeCheatPrevention& clock,
                         const shell::DefinitionsHolder& definitions, GameDataStorage& storage,
                         ISaveGate& saving)
        : WorldSerializer(world),
          _clock(clock),
          _alwaysMaxUpgrade(definitions.Get<definitions::GlobalConstants>().alwaysMaxUpgrade),
          _storage(storage) {
        saving.AllowWriting(false);  // else an incomplete world would replace the saved one
    }
    SerializationScope Scope() const override { return SerializationScope::Global; }

private:
    void Fill(GlobalData& data) override {
        Expect(game.Has<ThematicEventScore>() && game.Has<ThematicEventPieCurrency>(),
               "a level's world is complete before it is saved");
        Stamp<GlobalSerializationTime>(_clock);
        data.upgradeMode = ValueOf<CurrentUpgradeMode>(game, ModeFor(UpgradeMode::Single));
    }
    void Apply(GlobalData& data) override {
        game.Set<GlobalBonusLevelResetTimer>(true);
        game.Replace<CurrentUpgradeMode>(ModeFor(data.upgradeMode));
        if (!game.Has<CompletedGameEventsDict>()) {
            game.Add<CompletedGameEventsDict>();
        }
        // Older saves have it here.
        if (data.totalSecondsSpentInMainGame > 0) {
            _storage.totalSecondsSpentInMainGame = std::exchange(data.totalSecondsSpentInMainGame, 0.f);
        }
    }
    UpgradeMode ModeFor(UpgradeMode wanted) const { return _alwaysMaxUpgrade ? UpgradeMode::Max : wanted; }

    const foundation::TimeCheatPrevention& _clock;
    const bool _alwaysMaxUpgrade;
    GameDataStorage& _storage;
};

}  // namespace persistence

using namespace persistence;

template<>
Type Describe<GlobalData>() {
    return Class<GlobalData>("Persistence.PlayerProfile.GlobalData").Is<IProfileSegmentData>();
}
template<>
Type Describe<GlobalGameSerializer>() {
    return Class<GlobalGameSerializer>("Persistence.GlobalGameSerializer")
        .Needs<GameWorld, foundation::TimeCheatPrevention, shell::DefinitionsHolder, GameDataStorage,
               ISaveGate>();
}
