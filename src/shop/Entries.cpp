#include "shop/Entries.h"

#include "definitions/RewardLooks.h"
#include "definitions/Rewards.h"
#include "definitions/ShopFilters.h"
#include "engine/core/DateTime.h"
#include "engine/core/Expect.h"
#include "engine/core/Type.h"
#include "quests/Goal.h"
#include "world/Boosters.h"
#include "world/EcsWorlds.h"
#include "world/Infrastructure.h"
#include "world/Levels.h"
#include "world/Offers.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <algorithm>
#include <typeindex>

using namespace definitions;
using namespace world;

namespace shop {

namespace {

// The world's answers to one class of filters.
struct Answer {
    std::type_index filter;
    bool (*isVisible)(const IViewFilter& filter, GameWorld& game);
    bool (*isAvailable)(const IViewFilter& filter, GameWorld& game);
    float (*time)(const IViewFilter& filter, const GameWorld& game);  // null for a filter without a time
};

bool Always(const IViewFilter&, GameWorld&) { return true; }

template<class Flag>
float TimeOf(const GameWorld& game) {
    const Entity owner = game.EntityOf<Flag>();
    const auto* timer = owner.Alive() ? owner.Try<GlobalTimer>() : nullptr;
    return timer ? static_cast<float>(timer->current) : 0;
}

template<class Flag>
bool IsRested(const GameWorld& game) {
    const Entity owner = game.EntityOf<Flag>();
    return !owner.Alive() || !owner.Has<GlobalTimer>();
}

template<class Filter, class Flag>
Answer FreeForVideo() {
    return {typeid(Filter), Always, [](const IViewFilter&, GameWorld& game) { return IsRested<Flag>(game); },
            [](const IViewFilter&, const GameWorld& game) { return TimeOf<Flag>(game); }};
}

// The pause after a reward of this class has been taken for a video.
struct Rest {
    std::type_index reward;
    void (*begin)(GameWorld& game);
};

template<class Flag>
void BeginRest(GameWorld& game) {
    // How long the free chest and the free time rewind rest until the next video.
    constexpr float freeAgainAfter = 2 * Duration::secondsInHour;
    game.Set<Flag>(true);
    game.EntityOf<Flag>().template Replace<GlobalTimer>(freeAgainAfter, freeAgainAfter);
}

template<class Given, class Flag>
Rest RestOf() {
    return {typeid(Given), BeginRest<Flag>};
}

template<class Filter, class Flag>
Answer UntilBought() {
    const auto isMissing = [](const IViewFilter&, GameWorld& game) { return !game.Has<Flag>(); };
    return {typeid(Filter), isMissing, isMissing, nullptr};
}

bool HasStarterPack(const IViewFilter&, GameWorld& game) { return game.Has<StarterPackAvailable>(); }
float TimeOfStarterPack(const IViewFilter&, const GameWorld& game) {
    return TimeOf<StarterPackAvailable>(game);
}

bool IsOfThisLevel(const IViewFilter& filter, const GameWorld& game) {
    return ValueOf<LevelId>(game, -1) == static_cast<const LevelOfferViewFilter&>(filter).levelId;
}
bool HasLevelOffer(const IViewFilter& filter, GameWorld& game) {
    return IsOfThisLevel(filter, game) && game.Has<LevelOfferAvailable>();
}
float TimeOfLevelOffer(const IViewFilter& filter, const GameWorld& game) {
    return IsOfThisLevel(filter, game) ? TimeOf<LevelOfferAvailable>(game) : 0;
}

bool IsReached(const std::shared_ptr<const IQuestTrigger>& goal, GameWorld& game) {
    return !goal || quests::IsReached(*goal, game);
}
const TriggerViewFilter& Goals(const IViewFilter& filter) {
    return static_cast<const TriggerViewFilter&>(filter);
}

const Answer& AnswerOf(const IViewFilter& filter) {
    static const Answer answers[] = {
        {typeid(FreeViewFilter), Always, Always, nullptr},
        FreeForVideo<FreeChestViewFilter, FreeChestByAds>(),
        FreeForVideo<FreeHardCurrencyViewFilter, FreeHardCurrencyByAds>(),
        FreeForVideo<FreePieCurrencyViewFilter, FreePieCurrencyByAds>(),
        FreeForVideo<FreeSoftCurrencyViewFilter, FreeSoftCurrencyByAds>(),
        FreeForVideo<FreeTimeRewindViewFilter, FreeTimeRewindByAds>(),
        UntilBought<NoAdsViewFilter, NoAdsPurchased>(),
        UntilBought<DoubleIncomeViewFilter, DoubleIncomeOfferPurchased>(),
        UntilBought<OfflineIncomeTimeViewFilter, IdleTimeOfferPurchased>(),
        {typeid(StarterPackViewFilter), HasStarterPack, HasStarterPack, nullptr},
        {typeid(StarterPackTimerViewFilter), HasStarterPack, HasStarterPack, TimeOfStarterPack},
        {typeid(LevelOfferViewFilter), HasLevelOffer, HasLevelOffer, nullptr},
        {typeid(LevelOfferTimerViewFilter), HasLevelOffer, HasLevelOffer, TimeOfLevelOffer},
        {typeid(TriggerViewFilter),
         [](const IViewFilter& filter, GameWorld& game) {
             return IsReached(Goals(filter).ecsTriggerVisible, game);
         },
         [](const IViewFilter& filter, GameWorld& game) {
             return IsReached(Goals(filter).ecsTriggerAvailable, game);
         },
         nullptr},
    };
    const auto found = std::ranges::find(answers, std::type_index(typeid(filter)), &Answer::filter);
    if (found == std::end(answers)) {
        Fail("shop/Entries.cpp doesn't say when a " + ShortNameOf(typeid(filter)) + " shows its entry.");
    }
    return *found;
}

// Remembers that an offer was seen. For an offer of one town, the town remembers it.
struct Marker {
    std::type_index viewedItem;
    bool (*isViewed)(const IViewedItem& marker, const GameWorld& game);
    void (*setViewed)(const IViewedItem& marker, GameWorld& game);
};

std::string NumberOf(const IViewedItem& marker) {
    return std::to_string(static_cast<const ViewedOffer&>(marker).type);
}
bool IsOfferViewed(const IViewedItem& marker, const GameWorld& game) {
    const auto* viewed = game.Try<PersistentViewedOffers>();
    return !viewed || std::ranges::count(viewed->value, NumberOf(marker)) > 0;
}
void SetOfferViewed(const IViewedItem& marker, GameWorld& game) {
    std::vector<std::string> viewed = ValueOf<PersistentViewedOffers>(game);
    if (std::string number = NumberOf(marker); std::ranges::count(viewed, number) == 0) {
        viewed.push_back(std::move(number));
        game.Replace<PersistentViewedOffers>(std::move(viewed));
    }
}

// What keeps the red dot on the shop's button: the free chest until it is taken, offers until they are seen.
const Marker& MarkerOf(const IViewedItem& marker) {
    static const Marker markers[] = {
        {typeid(ViewedAdChest),
         [](const IViewedItem&, const GameWorld& game) { return !FreeChestReady(game); },
         [](const IViewedItem&, GameWorld&) {}},
        {typeid(ViewedLevelOffer),
         [](const IViewedItem&, const GameWorld& game) {
             return !game.Has<LevelOfferAvailable>() || game.Has<LevelOfferViewed>();
         },
         [](const IViewedItem&, GameWorld& game) { game.Set<LevelOfferViewed>(true); }},
        {typeid(ViewedOffer), IsOfferViewed, SetOfferViewed},
    };
    const auto found = std::ranges::find(markers, std::type_index(typeid(marker)), &Marker::viewedItem);
    if (found == std::end(markers)) {
        Fail("shop/Entries.cpp doesn't say how a " + ShortNameOf(typeid(marker)) + " is kept.");
    }
    return *found;
}

// Entries that cost a video are offered only where the player can pay with videos.
bool MayBePaid(const ShopItemModel& item, const GameWorld& game) {
    return !IsForVideo(item) || CanPayWithVideos(game);
}

}  // namespace

// Whether the shop shows a card at all.
bool IsVisible(const ShopItemModel& item, GameWorld& game) {
    const IViewFilter* filter = item.viewFilter.get();
    return MayBePaid(item, game) && (!filter || AnswerOf(*filter).isVisible(*filter, game));
}

// Whether a card of the shop can be bought now: it is neither locked nor resting.
bool IsAvailable(const ShopItemModel& item, GameWorld& game) {
    const IViewFilter* filter = item.viewFilter.get();
    return MayBePaid(item, game) && (!filter || AnswerOf(*filter).isAvailable(*filter, game));
}

std::string TitleOf(const ShopItemModel& item) {
    const auto* chest = dynamic_cast<const ChestReward*>(item.reward.get());
    const auto* pack = dynamic_cast<const PackReward*>(item.reward.get());
    const std::string& title = chest ? chest->term : pack ? pack->term : item.titleTerm;
    return title.empty() ? LookOf(*item.reward).term : title;
}

bool HasTimer(const ShopItemModel& item) {
    const IViewFilter* filter = item.viewFilter.get();
    return filter && AnswerOf(*filter).time;
}

std::string GetLabel(const ShopItemModel& item, GameWorld& game, const Localisation& texts) {
    const auto* filter = dynamic_cast<const TriggerViewFilter*>(item.viewFilter.get());
    return filter && filter->ecsTriggerAvailable && !IsAvailable(item, game)
               ? quests::GetTranslation(*filter->ecsTriggerAvailable, filter->term, game, texts)
               : "";
}

float GetTime(const ShopItemModel& item, const GameWorld& game) {
    const IViewFilter* filter = item.viewFilter.get();
    const auto time = filter ? AnswerOf(*filter).time : nullptr;
    return time ? time(*filter, game) : 0;
}

bool IsViewed(const ShopItemModel& item, const GameWorld& game) {
    const IViewedItem* marker = item.viewedItem.get();
    return !marker || MarkerOf(*marker).isViewed(*marker, game);
}

void SetViewed(const ShopItemModel& item, GameWorld& game) {
    if (const IViewedItem* marker = item.viewedItem.get()) {
        MarkerOf(*marker).setViewed(*marker, game);
    }
}

// Managers' cards rest together with idle time, event pies with other pies.
Callback<void()> RestAfterVideo(const ShopItemModel& item, GameWorld& game) {
    static const Rest rests[] = {
        RestOf<HardCurrencyReward, FreeHardCurrencyByAds>(),
        RestOf<IdleTimeReward, FreeTimeRewindByAds>(),
        RestOf<ManagersCardReward, FreeTimeRewindByAds>(),
        RestOf<SoftCurrencyReward, FreeSoftCurrencyByAds>(),
        RestOf<PieCurrencyReward, FreePieCurrencyByAds>(),
        RestOf<EventPieCurrencyReward, FreePieCurrencyByAds>(),
        RestOf<ChestReward, FreeChestByAds>(),
    };
    const IReward& reward = *item.reward;
    const auto rest = std::ranges::find(rests, std::type_index(typeid(reward)), &Rest::reward);
    if (!IsForVideo(item) || rest == std::end(rests)) {
        return {};
    }
    return [&game, begin = rest->begin] { begin(game); };
}

bool IsForVideo(const ShopItemModel& item) {
    return dynamic_cast<const RewardedVideoPrice*>(item.price.get());
}

bool FreeChestReady(const GameWorld& game) { return IsRested<FreeChestByAds>(game); }
void FreeChestTaken(GameWorld& game) { BeginRest<FreeChestByAds>(game); }

}  // namespace shop
