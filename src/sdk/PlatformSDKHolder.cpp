#include "sdk/PlatformSDKHolder.h"

#include "definitions/Quests.h"
#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "economy/FinanceNews.h"
#include "economy/LevelsService.h"
#include "engine/core/BigInt.h"
#include "engine/core/EnumName.h"
#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "quests/Quest.h"
#include "sdk/ForceAppUpdater.h"
#include "services/IMediation.h"
#include "shell/GameGlobalConfig.h"
#include "shop/OfferNews.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <algorithm>
#include <cmath>

namespace sdk {

using namespace definitions;

namespace {

// Without a fraction, and within the bounds of what the platform reads.
int Whole(double amount) {
    constexpr double most = std::numeric_limits<int>::max();
    return static_cast<int>(std::clamp(amount, -most, most));
}

// An amount that isn't finite can't be written as a number.
bool CanTell(std::initializer_list<double> amounts) {
    const bool finite = std::ranges::all_of(amounts, [](double amount) { return std::isfinite(amount); });
    if (!finite) {
        LogError("An amount that isn't finite can't be reported");
    }
    return finite;
}

}  // namespace

PlatformSDKHolder::PlatformSDKHolder(Lifetime& scopeLife, const Host& host, const BuiltInConfig& builtIn,
                                     const world::EcsWorlds& worlds, economy::LevelsService& levels,
                                     economy::FinanceNews& finance, shop::OfferNews& shop,
                                     services::IMediation& ads)
    : life(scopeLife),
      _builtIn(builtIn),
      _worlds(worlds),
      _levels(levels),
      _finance(finance),
      _shop(shop),
      _ads(ads),
      _host(host),
      _root(host) {}

void PlatformSDKHolder::OnInitialise() {
    static constexpr Money gems{"gems", "HardCurrency", "Gold"};
    static constexpr Money pies{"ribbons", "Currency", "PieCurrency"};
    const auto follow = [this](economy::FinanceNews::Currency& news, const Money& money) {
        news.received.Subscribe(life,
                                [this, &money](double delta, double total, const std::string& placement) {
                                    ReportReceived(money, delta, total, placement);
                                });
        news.spent.Subscribe(
            life, [this, &money](double delta, double total) { ReportSpent(money, delta, total); });
    };
    follow(_finance.hard, gems);
    follow(_finance.pie, pies);

    using Cards = economy::FinanceNews::ManagersCards;
    const auto about = [](const Cards& cards) {
        return PlatformSdkRoot::ResourceChange{cards.placementType, "Manager",  cards.managerId, "", "",
                                               cards.increment,     cards.value};
    };
    _finance.managersCardsReceived.Subscribe(
        life, [this, about](const Cards& cards) { _root.TrackResourcesGet(about(cards)); });
    _finance.managersCardsSpent.Subscribe(
        life, [this, about](const Cards& cards) { _root.TrackResourcesSpend(about(cards)); });
    _shop.freeChestRewardClicked.Subscribe(life, [this](const std::string& placement) {
        if (const world::GameWorld* game = _worlds.Game(); game && game->Has<world::NoAdsPurchased>()) {
            TrackRewardedGet(placement, PlacementType());
        }
    });
}

// A text that can't be read as a configuration counts as none.
Promise<> PlatformSDKHolder::Initialize() {
    LogInfo(">>> [PlatformSDKHolder] Initialize");
    _root.Start({.useDefault = true, .useLastSaved = true, .defaultConfig = _builtIn.text});
    co_await _root.RequestConfig();
    _config = Config::Read(_root.Config());
    if (!_config) {
        _config = Config::Read(_builtIn.text);
    }
    if (_config) {
        _root.Knowledge().configCalver = _config->calver;
        LogInfo("Config deserialized: " + _config->calver);
    }
}

// Servers that were silent a moment ago aren't asked again.
Promise<bool> PlatformSDKHolder::IsOutdated() {
    if (_root.Network().configLoader.GaveUp()) {
        co_return false;
    }
    co_return co_await ValidateVersion(life, _root.Knowledge()) == ResultVersionValidation::IncorrectVersion;
}

void PlatformSDKHolder::TrackGameLoadFinish() {
    if (!std::exchange(_isLoadFinishTracked, true)) {
        _root.TrackGameLoadFinish();
    }
}

EventPlacementType PlatformSDKHolder::PlacementType() const { return _levels.CurrentPlacementType(); }

std::string PlatformSDKHolder::PlacementText() const { return std::string(NameOf(PlacementType())); }

void PlatformSDKHolder::ReportReceived(const Money& money, double delta, double total,
                                       const std::string& placement) {
    if (!CanTell({delta, total}) || delta <= 0) {
        return;
    }
    _root.TrackCurrencyGet(
        {placement, PlacementType(), EventCurrencyType::Hard, money.name, BigInt(delta), BigInt(total)});
    _root.TrackResourcesGet(
        {PlacementText(), money.resourceType, money.resourceName, placement, "", Whole(delta), Whole(total)});
}

void PlatformSDKHolder::ReportSpent(const Money& money, double delta, double total) {
    if (CanTell({delta, total})) {
        _root.TrackResourcesSpend(
            {PlacementText(), money.resourceType, money.resourceName, "", "", Whole(delta), Whole(total)});
    }
}

void PlatformSDKHolder::ReportSpentOn(const std::string& item, EventCurrencyType type, const char* name,
                                      BigInt amount, BigInt total) {
    _root.TrackCurrencySpend({"Level_" + std::to_string(_levels.LevelId()), PlacementType(), type, name,
                              std::move(amount), std::move(total)},
                             item);
}

void PlatformSDKHolder::TrackInGamePurchase(const Purchase& purchase) {
    const HardCurrencyPrice* gems = purchase.Gems();
    const auto* card = dynamic_cast<const CollectionItemReward*>(purchase.reward.get());
    const std::string item = card ? card->ToAnalyticsString() : purchase.paramName;
    if (_worlds.Game() && gems && CanTell({gems->amount}) && (card || (gems->amount > 0 && !item.empty()))) {
        ReportSpentOn(item, EventCurrencyType::Hard, "gems", BigInt(gems->amount),
                      BigInt(world::ValueOf<world::HardCurrency>(*_worlds.Game())));
    }
}

void PlatformSDKHolder::TrackItemLevel(Text name, int level, Text subtype, const Price& price) {
    _root.TrackCustomEvent("level_item", {{"level_item_name", name}, {"level_item_number", level}}, subtype);
    const world::GameWorld* game = _worlds.Game();
    if (!game) {
        return;
    }
    if (const auto* coins = dynamic_cast<const BigSoftCurrencyPrice*>(price.get())) {
        ReportSpentOn(name, EventCurrencyType::Soft, "money", coins->amount,
                      world::ValueOf<world::SoftCurrency>(*game));
    } else if (const auto* few = dynamic_cast<const SoftCurrencyPrice*>(price.get())) {
        if (CanTell({few->amount})) {
            ReportSpentOn(name, EventCurrencyType::Soft, "money", BigInt(few->amount),
                          world::ValueOf<world::SoftCurrency>(*game));
        }
    } else if (const auto* pies = dynamic_cast<const PieCurrencyPrice*>(price.get())) {
        if (CanTell({pies->Amount()})) {
            ReportSpentOn(name, EventCurrencyType::Hard, "ribbons", BigInt(pies->Amount()),
                          BigInt(world::ValueOf<world::PieCurrency>(*game)));
        }
    }
}

void PlatformSDKHolder::TrackRevenue(const Revenue& revenue) {
    const LevelModel* level = _levels.Level();
    _root.TrackPurchase({.currencyIso = revenue.currency,
                         .revenue = revenue.amount,
                         .sku = revenue.productId,
                         .productId = revenue.productId,
                         .transactionId = revenue.transactionId,
                         .receipt = revenue.receipt,
                         .placementName = level ? level->levelNameTerm : "",
                         .placementType = PlacementType(),
                         .skuGroup = std::string(GetSkuGroup(revenue.productId))});
}

void PlatformSDKHolder::TrackSessionStart(double hardCurrency, const BigInt& softCurrency) {
    const world::GameWorld* game = _worlds.Game();
    _root.TrackLaunch(hardCurrency, softCurrency, game ? world::ValueOf<world::LevelId>(*game) : 0);
}

void PlatformSDKHolder::TrackRewardedGet(Text placement, EventPlacementType type) {
    _root.TrackCustomEvent("rewarded_get", {{"placement", placement}, {"placement_type", NameOf(type)}});
}

void PlatformSDKHolder::OnSoftCurrencyReward(const BigInt& delta, const BigInt& total, Text placement) {
    _root.TrackCurrencyGet({placement, PlacementType(), EventCurrencyType::Soft, "money", delta, total});
}

void PlatformSDKHolder::GoNextCity(int current, Text) {
    _root.TrackLevel(std::to_string(current), current, true);
}

void PlatformSDKHolder::TrackLevelStep(Text levelSubName, int levelSub, Text) {
    _root.TrackCustomEvent("level_step", {{"level_sub", levelSub}, {"level_sub_name", levelSubName}});
}

PlatformSdkRoot::AdPlacement PlatformSDKHolder::PlacementOf(Text name, EventAdFormat format) const {
    const auto& units = _host.config.sdk.adMediation;
    const bool isReady = format == EventAdFormat::Rewarded
                             ? _ads.IsReady(format, units.rewardedAdUnitId)
                             : _ads.IsReady(EventAdFormat::Interstitial, units.interstitialAdUnit);
    return {name, PlacementType(), format, isReady};
}

void PlatformSDKHolder::RV_Proposal(Text sourceAds, const Place&) {
    _root.TrackAdShow(PlacementOf(sourceAds, EventAdFormat::Rewarded));
}

void PlatformSDKHolder::RV_Open(Text sourceAds, const Place&, EventAdFormat format) {
    _root.TrackAdConfirmationWindow(PlacementOf(sourceAds, format));
}

void PlatformSDKHolder::EventAdsStartShow(float, Text sourceAds, Text, EventAdFormat format, Text id) {
    _root.TrackAdStart(PlacementOf(sourceAds, format), "", "", id);
}

void PlatformSDKHolder::EventAdsErrorShow(Text sourceAds, Text errorId, int errorCode, Text network,
                                          EventAdFormat format) {
    _root.TrackCustomEvent(
        format == EventAdFormat::Interstitial ? "it_error" : "rv_error",
        {{"placement", sourceAds}, {"errorId", errorId}, {"errorCode", errorCode}, {"network", network}});
}

void PlatformSDKHolder::EventAdsClick() {
    _root.TrackAdShow(PlacementOf("after_chest", EventAdFormat::Interstitial));
}

void PlatformSDKHolder::EventAdsSuccessShow(const SuccessfulAd& ad) {
    _root.TrackAdFinish(PlacementOf(ad.sourceAds, ad.format), ad.network, ad.adsId, ad.adPlatformId);
}

// Each step of each quest is reported once per installation.
bool PlatformSDKHolder::ReportQuest(QuestProgress progress, int id, int levelIndex,
                                    const quests::Quest& quest) {
    const std::string key =
        std::to_string(id) + "_" + std::to_string(levelIndex) + "_" + std::string(NameOf(progress));
    if (_host.preferences.Has(key)) {
        return false;
    }
    _host.preferences.Set(key, 1);
    _root.TrackQuest(progress, id, quest.Model().titleTerm,
                     IsOfEvent(_levels.SeasonType()) ? QuestType::LimitedTimeEvent : QuestType::Main);
    return true;
}

void PlatformSDKHolder::EventStartQuest(int levelIndex, int id, const quests::Quest& quest) {
    ReportQuest(QuestProgress::Start, id, levelIndex, quest);
}

void PlatformSDKHolder::EventCompleteQuest(int levelIndex, int id, const quests::Quest& quest) {
    if (ReportQuest(QuestProgress::Complete, id, levelIndex, quest)) {
        _lastCompletedQuest = quest.Model().titleTerm;
        const LevelType type = _levels.LevelType();
        if (type == LevelType::Bonus || type == LevelType::ThematicEvent) {
            ReportLimitedTimeProgress(*_lastCompletedQuest, "", "quest");
        }
    }
}

void PlatformSDKHolder::EventGetPrizeQuest(int levelIndex, int id, const quests::Quest& quest) {
    ReportQuest(QuestProgress::Finish, id, levelIndex, quest);
}

void PlatformSDKHolder::EventQuestAvailable(int questId, const quests::Quest& quest) {
    ReportQuest(QuestProgress::Available, questId, _levels.LevelId(), quest);
}

void PlatformSDKHolder::EventStartTutorial(int id) {
    _root.TrackCustomEvent("tutorial", {{"step", id}, {"step_name", "start"}});
}

void PlatformSDKHolder::EventCompleteTutorial(int) { _root.TrackCustomEvent("tutorial_finish", {}); }

void PlatformSDKHolder::EventTutorial(int step) {
    _root.TrackCustomEvent("soft_tutorial",
                           {{"step", step}, {"step_name", "null"}, {"tutorial_name", EventValue()}});
}

void PlatformSDKHolder::ReportLimitedTimeProgress(EventValue quest, const std::string& level,
                                                  const char* status) {
    _root.TrackCustomEvent("progress_lte", {{"lte_name", NameOf(_levels.SeasonType())},
                                            {"lte_quest", std::move(quest)},
                                            {"lte_level", level},
                                            {"status", status}});
}

void PlatformSDKHolder::ReportLimitedTimeLevel(const char* status, const std::string& level) {
    ReportLimitedTimeProgress(_lastCompletedQuest ? EventValue(*_lastCompletedQuest) : EventValue(), level,
                              status);
}

void PlatformSDKHolder::EventStartBonusLevel(int levelId) {
    ReportLimitedTimeLevel("start", std::to_string(levelId));
}

void PlatformSDKHolder::EventCompleteBonusLevel(int levelId, int) {
    ReportLimitedTimeLevel("finish", std::to_string(levelId));
}

void PlatformSDKHolder::TrackThematicEventStart(Text, int level) {
    ReportLimitedTimeLevel("start", std::to_string(level));
}

void PlatformSDKHolder::TrackThematicEventFinish(const Place&, float, Text levelId) {
    ReportLimitedTimeLevel("finish", levelId);
}

void PlatformSDKHolder::TrackOffer(OfferStatus status, const Offer& offer) {
    _root.TrackOffer(status, {.offerId = offer.offerId,
                              .sku = offer.productId,
                              .skuGroup = std::string(GetSkuGroup(offer.productId)),
                              .placement = offer.placement,
                              .placementType = offer.placementType,
                              .content = offer.content});
}

}  // namespace sdk

template<>
Type Describe<sdk::PlatformSDKHolder>() {
    using namespace sdk;
    return Class<PlatformSDKHolder>("Sdk.PlatformSDKHolder")
        .Is<IPlatformSDK, IAnalyticsReporter, settings::IPlatformIds>()
        .Needs<Lifetime, Host, BuiltInConfig, world::EcsWorlds, economy::LevelsService, economy::FinanceNews,
               shop::OfferNews, services::IMediation>();
}
