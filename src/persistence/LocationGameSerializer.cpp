#include "engine/core/Needs.h"
#include "persistence/BuildingEvents.h"
#include "persistence/SavedParts.h"
#include "persistence/WorldSerializer.h"
#include "world/Buildings.h"
#include "world/EventChannels.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Production.h"
#include "world/Queries.h"

namespace persistence {

using namespace world;

namespace {

// An event that was taken stays in effect until it is over, so both flags are set.
struct AppliedFlag : places::Flag<GameEventHasBeenApplied> {
    void Load(const Entity& channel, bool member) const {
        Flag::Load(channel, member);
        channel.Set<AppliedEvent>(member);
    }
};

// A level begins with an empty cart, so its load is saved as if it were in the barn already.
struct Stock : places::Value<AccumulatedProduct> {
    void Save(const Entity& building, BigInt& member) const {
        const auto* trip = building.Try<BarnTimerMeta>();
        member = StockOf(building) + (trip ? StockOf(trip->wagonEntity) : BigInt());
    }
};

// Kept only for a farm that is making goods. Cart and train begin a level at home, and a farm that was still
// in its pause is ready for the next tap.
struct ProductionTime : places::With<Timer> {
    template<class Record>
    void Save(const Entity& building, std::optional<Record>& member) const {
        if (!building.Has<PrecycleInProgress>()) {
            With::Save(building, member);
        }
    }
    void Load(const Entity& building, SavedTimer& member) const {
        const int number = building.Get<BuildingNumber>().value;
        if (definitions::GetBuildingType(number) == definitions::BuildingTypeEnum::Business) {
            With::Load(building, member);
        }
    }
};

}  // namespace

// A farm, the barn or the train.
struct BuildingData : SavedRecord<BuildingData> {
    template<class F>
    void Each(F& f) {
        f("Version", version);
        f("Number", number, valueOf<BuildingNumber>);
        f("UpgradeCount", upgradeCount, valueOf<BuildingConfig>);
        f("AccumulatedProduct", accumulatedProduct, Stock());
        f("EarnedProduction", earnedProduction, valueOf<BuildingEarnedProduction>);
        f("Opened", opened, flag<Opened>);
        f("Closed", closed, flag<Closed>);
        f("ConstructionAnimPlayed", constructionAnimPlayed, flag<ConstructionAnimPlayed>);
        f("Automation", automation, flag<Automation>);
        f("Timer", timer, ProductionTime());
        f("ManagerAutomationPrice", managerAutomationPrice, valueOf<ManagerAutomationLevelPrice>);
    }

    int number = 0;
    std::int16_t upgradeCount = 0;
    BigInt accumulatedProduct;
    BigInt earnedProduction;
    bool opened = false;
    bool closed = false;
    bool constructionAnimPlayed = false;
    bool automation = false;
    SavedTimer timer;
    double managerAutomationPrice = 0;
};

struct EventChannelData : SavedRecord<EventChannelData> {
    template<class F>
    void Each(F& f) {
        f("Version", version);
        f("Id", id, valueOf<EventChannelId>);
        f("ActiveEvent", activeEvent, valueOf<ActiveEvent>);
        f("BuildingNumber", buildingNumber, valueOf<BuildingNumber>);
        f("ActiveEventTimeout", activeEventTimeout, flag<ActiveEventTimeout>);
        f("GameEventCompleted", gameEventCompleted, flag<GameEventCompleted>);
        f("GameEventApplied", gameEventApplied, AppliedFlag());
        f("Timer", timer, with<Timer>);
    }

    std::string id;
    std::optional<int> activeEvent;
    std::optional<int> buildingNumber;
    bool activeEventTimeout = false;
    bool gameEventCompleted = false;
    bool gameEventApplied = false;
    SavedTimer timer;
};

// The only record without a version.
struct QuestTimerData : SavedRecord<QuestTimerData> {
    template<class F>
    void Each(F& f) {
        f("QuestId", questId, part<&QuestTimer::questId>);
        f("DurationTimeSec", durationTimeSec, part<&QuestTimer::durationTimeSec>);
        f("StartTimeUtc", startTimeUtc, part<&QuestTimer::startTimeUtc>);
    }

    int questId = 0;
    float durationTimeSec = 0;
    std::int64_t startTimeUtc = 0;
};

namespace {

// The offer is there until it is bought.
struct PurchasedLevelOffer {
    void Save(const GameWorld& game, bool& member) const { member = !game.Has<LevelOfferAvailable>(); }
    void Load(GameWorld& game, bool member) const {
        if (member) {
            game.Set<LevelOfferAvailable>(false);
        }
    }
};

// Treats an empty map like an absent one.
template<class T>
struct FilledValue : places::Value<T> {
    template<class Map>
    void Load(GameWorld& game, const std::optional<Map>& member) const {
        if (member && !member->empty()) {
            game.Replace<T>(*member);
        }
    }
};
template<class T>
constexpr FilledValue<T> filled;

// The income of an absence, until the player takes it in the welcome window.
struct UnclaimedIncomeData : SavedRecord<UnclaimedIncomeData> {
    template<class F>
    void Each(F& f) {
        f("Version", version)("Away", away, part<&UnclaimedIncome::away>);
        f("Earning", earning, part<&UnclaimedIncome::earning>)("Coins", coins, part<&UnclaimedIncome::coins>);
        f("Goods", goods, part<&UnclaimedIncome::goods>);
    }
    double away = 0;
    double earning = 0;
    BigInt coins;
    double goods = 0;
};

struct BuildingEvents {
    void Save(GameWorld& game, SavedList<std::shared_ptr<BuildingEventData>>& member) const {
        member = SaveBuildingEvents(game);
    }
    void Load(GameWorld& game, const SavedList<std::shared_ptr<BuildingEventData>>& member) const {
        for (const auto& event : member) {
            event->Load(game);
        }
    }
};

}  // namespace

// The part of the save for one town: its buildings, coins and quests.
struct LocationData final : ISavedTown, SavedRecord<LocationData> {
    std::vector<int> QuestsOver() const override {
        std::vector<int> over(completedQuests.begin(), completedQuests.end());
        over.insert(over.end(), expiredQuests.begin(), expiredQuests.end());
        return over;
    }

    template<class F>
    void Each(F& f) {
        Money(f);
        Progress(f);
    }
    template<class F>
    void Money(F& f) {
        f("Version", version);
        f("SerializationTime", serializationTime, valueOf<MissionSerializationTime>);
        f("SoftCurrency", softCurrency, valueOf<SoftCurrency>);
        f("PurchasedLevelOffer", purchasedLevelOffer, PurchasedLevelOffer());
        f("LeftTimePurchasedLevelOffer", leftTimePurchasedLevelOffer, timeLeft<LevelOfferAvailable>);
        f("CollectedManagersUpgrades", collectedManagersUpgrades, valueOf<CollectedManagersUpgrades>);
        f("CompletedQuests", completedQuests, valueOf<CompletedQuests>);
        f("EarnedPie", earnedPie, valueOf<EarnedPie>);
        f("EarnedEventPie", earnedEventPie, valueOf<EarnedEventPie>);
        f("EarnedSoft", earnedSoft, valueOf<EarnedSoft>);
        f("SpentPie", spentPie, valueOf<SpentPie>);
        f("SpentEventPie", spentEventPie, valueOf<SpentEventPie>);
        f("SpentSoft", spentSoft, valueOf<SpentSoft>);
    }
    template<class F>
    void Progress(F& f) {
        f("QuestIntParams", questIntParams, filled<QuestIntParams>);
        f("QuestDoubleParams", questDoubleParams, filled<QuestDoubleParams>);
        f("QuestBigIntParams", questBigIntParams, filled<QuestBigIntParams>);
        f("CompletedTimerQuests", completedTimerQuests, valueOf<CompletedTimerQuests>);
        f("ExpiredQuests", expiredQuests, valueOf<ExpiredQuests>);
        f("QuestTimers", questTimers, all<QuestTimer>);
        f("Buildings", buildings, all<BuildingConfig>);
        f("EventChannels", eventChannels, all<EventChannelId>);
        f("BuildingEvents", buildingEvents, BuildingEvents());
        f("ShowedNextLvlRewardsCount", showedNextLvlRewardsCount, valueOf<NextLvlRewardsShownCount>);
        f("IsLevelOfferViewed", isLevelOfferViewed, flag<LevelOfferViewed>);
        f("QuestAdViewsCount", questAdViewsCount, valueOf<QuestAdViewsCount>);
        f("CollectedCardsCount", collectedCardsCount, valueOf<CollectedCardsCount>);
        f("EventManagers", eventManagers, managersOf<definitions::ContentFilterType::ThematicEvent>);
        f("UnclaimedIncome", unclaimedIncome, with<UnclaimedIncome>);
    }

    std::optional<DateTime> serializationTime;
    BigInt softCurrency;
    bool purchasedLevelOffer = false;
    std::optional<float> leftTimePurchasedLevelOffer;
    int collectedManagersUpgrades = 0;
    SavedList<int> completedQuests;
    double earnedPie = 0;
    double earnedEventPie = 0;
    BigInt earnedSoft;
    double spentPie = 0;
    double spentEventPie = 0;
    BigInt spentSoft;
    std::optional<std::map<std::string, int>> questIntParams;
    std::optional<std::map<std::string, double>> questDoubleParams;
    std::optional<std::map<std::string, BigInt>> questBigIntParams;
    SavedList<int> completedTimerQuests;
    SavedList<int> expiredQuests;
    SavedList<QuestTimerData> questTimers;
    SavedList<BuildingData> buildings;
    SavedList<EventChannelData> eventChannels;
    SavedList<std::shared_ptr<BuildingEventData>> buildingEvents;
    int showedNextLvlRewardsCount = 0;
    bool isLevelOfferViewed = false;
    int questAdViewsCount = 0;
    double collectedCardsCount = 0;
    SavedList<ManagerData> eventManagers;
    std::optional<UnclaimedIncomeData> unclaimedIncome;
};

class LocationGameSerializer final : public WorldSerializer<LocationData> {
public:
    LocationGameSerializer(GameWorld& world, const foundation::TimeCheatPrevention& clock)
        : WorldSerializer(world), _clock(clock) {}
    SerializationScope Scope() const override { return SerializationScope::Location; }

private:
    void Fill(LocationData&) override { Stamp<MissionSerializationTime>(_clock); }
    // Quests with a time limit run out while the player is away, too.
    void Apply(LocationData&) override {
        std::vector<int> expired = game.Get<ExpiredQuests>().value;
        for (const Entity entity : game.Select<QuestTimer>()) {
            const QuestTimer timer = entity.Get<QuestTimer>();
            const double seconds = _clock.GetSecondsSinceTimeUTC(timer.startTimeUtc);
            if (seconds < 0) {  // the clock was wrong then: the quest could last for years
                entity.Replace<QuestTimer>(timer.questId, timer.durationTimeSec, _clock.GetDateTimeUTC());
            } else if (seconds > timer.durationTimeSec) {
                if (!std::ranges::count(expired, timer.questId)) {
                    expired.push_back(timer.questId);
                }
                entity.Destroy();
            }
        }
        game.Replace<ExpiredQuests>(expired);
    }

    const foundation::TimeCheatPrevention& _clock;
};

}  // namespace persistence

using namespace persistence;

template<>
Type Describe<LocationData>() {
    return Class<LocationData>("Persistence.PlayerProfile.LocationData").Is<IProfileSegmentData>();
}
template<>
Type Describe<LocationGameSerializer>() {
    return Class<LocationGameSerializer>("Persistence.LocationGameSerializer")
        .Needs<GameWorld, foundation::TimeCheatPrevention>();
}
