#include "analytics/AnalyticsNames.h"
#include "analytics/EventReporter.h"
#include "analytics/IAttribution.h"
#include "analytics/IPlayTime.h"
#include "definitions/Levels.h"
#include "definitions/Rewards.h"
#include "definitions/Shop.h"
#include "economy/LevelsService.h"
#include "engine/core/Needs.h"
#include "foundation/ScientificNotation.h"
#include "quests/Quest.h"
#include "towns/BonusLevelsController.h"
#include "world/EcsWorlds.h"
#include "world/Levels.h"
#include "world/Player.h"
#include "world/Queries.h"

#include <algorithm>

namespace analytics {

using namespace definitions;
using economy::EventAdFormat;

// Reports to the attribution service, which knows events and their facts only by these texts: their spelling
// must stay as it is.
class AnalyticsReporterAttribution final : public EventReporter {
public:
    AnalyticsReporterAttribution(IAttribution& service, const IPlayTime& time, Preferences& preferences,
                                 const world::EcsWorlds& worlds, economy::LevelsService& levels,
                                 Holder<towns::BonusLevelsController> bonusLevels)
        : _service(service),
          _time(time),
          _preferences(preferences),
          _worlds(worlds),
          _levels(levels),
          _bonusLevels(bonusLevels) {}

    // Money

    void TrackInGamePurchase(const Purchase& purchase) override;
    void TrackRevenue(const Revenue& revenue) override;
    void TrackSessionStart(double hardCurrency, const BigInt& softCurrency) override {
        Send("session_start", {{"hard_currency", hardCurrency}, {"soft_currency", softCurrency}});
    }
    void TrackRewardedGet(Text placement, definitions::EventPlacementType type) override {
        Send("rewarded_get", {{"Placement", placement}, {"placement_type", LongPlacementName(type)}});
    }
    void OnSoftCurrencyReward(const BigInt& delta, const BigInt& total, Text) override {
        Send(delta > 0 ? "currencyget" : "currencyspend",
             {{"currency_value", delta},
              {"currency_name", "gold"},
              {"currency_type", "soft"},
              {"currency_total", total},
              {"placement_type", ShortPlacementName(CurrentPlacementType())}});
    }

    // Towns and buildings

    void GoNextCity(int current, Text next) override;
    void ReportPlayerProgress(Text levelIndex,
                              const std::vector<std::pair<std::string, std::string>>& report) override {
        Facts facts{{"level", levelIndex}};
        facts.insert(facts.end(), report.begin(), report.end());
        SendPlain("Progress", facts);
    }
    void TrackNewLevel(int levelIndex) override {
        constexpr int reported[] = {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 13, 16, 25, 28};
        if (std::ranges::count(reported, levelIndex) > 0) {
            SendPlain("lvl" + std::to_string(levelIndex));
        }
    }
    void TrackLevelStep(Text levelSubName, int levelSub, Text) override {
        Send("Level_step",
             {{"level_sub", levelSub}, {"level_sub_name", levelSubName}, {"level_number", levelSubName}});
    }
    void TrackItemLevel(Text name, int level, Text subtype, const Price& price) override;

    // Advertising

    void RV_Proposal(Text sourceAds, const Place& place) override {
        Send("RV_proposal", AboutAd(sourceAds, place));
    }
    void RV_Open(Text sourceAds, const Place& place, EventAdFormat format) override {
        Send(format == EventAdFormat::Rewarded ? "RV_open" : "it_start", AboutAd(sourceAds, place));
    }
    void EventAdsStartShow(float deltaLoadAdTime, Text sourceAds, Text levelType, EventAdFormat format,
                           Text) override {
        Send(format == EventAdFormat::Interstitial ? "it_start" : "RV_start",
             {{"Placement", sourceAds}, {"LTE_name", levelType}, {"Delay", Rounded(deltaLoadAdTime)}});
    }
    void EventAdsErrorShow(Text, Text, int errorCode, Text, EventAdFormat format) override {
        if (format != EventAdFormat::Banner) {
            SendPlain(format == EventAdFormat::Interstitial ? "it_error" : "RV_error",
                      {{"ErrorCode", errorCode}});
        }
    }
    void EventAdsClick() override { SendPlain("RV_click"); }
    void EventAdsSuccessShow(const SuccessfulAd& ad) override {
        Send(ad.format == EventAdFormat::Rewarded ? "RV_finish" : "it_finish",
             {{"Placement", ad.sourceAds},
              {"Progress", ad.playerLevel},
              {"LTE_name", ad.place.levelType},
              {"Level_LTE", ad.place.rank}});
    }
    void EventAdsRevenuePaid(Text network, double revenue, Text currency) override {
        _service.LogAdRevenue(network, revenue, currency);
    }
    void EventNoAdsTimeout(float) override { SendPlain("NoAdsTimeout"); }

    // Quests and the tutorial

    void EventStartQuest(int, int id, const quests::Quest& quest) override { SendQuest("Start", id, quest); }
    void EventCompleteQuest(int levelIndex, int id, const quests::Quest& quest) override {
        constexpr int milestone = 5;
        if (id == milestone && (levelIndex == 2 || levelIndex == 3)) {
            SendPlain(levelIndex == 2 ? "prog2" : "prog3");
        }
        SendQuest("Complete", id, quest);
    }
    void EventGetPrizeQuest(int, int id, const quests::Quest& quest) override {
        SendQuest("Finish", id, quest);
    }
    void EventCompleteTutorial(int) override { SendPlain("tutorial_finish"); }
    void EventTutorial(int step) override { SendPlain("Tutorial", {{"Step", step}}); }

    // Events and side towns

    void EventStartBonusLevel(int levelId) override {
        Send("Started_LTE", {{"LTE_name", "Bonus"}, {"Level", levelId}});
    }
    void EventCompleteBonusLevel(int levelId, int lastQuest) override {
        Send("Finished_LTE", {{"LTE_name", "Bonus"}, {"Level_LTE", levelId}, {"lte_quest", lastQuest}});
    }
    void TrackThematicEventProgressRank(Text progressType, int rank, int session) override {
        Send("Progress_LTE", {{"LTE_name", progressType}, {"Rank_LTE", rank}, {"session_n", session}});
    }

    // Consent, and whatever else there is

    void EventAgreementRequest(Text name, Text status, float time) override {
        Send("IDFA_request", AboutAgreement(name, status, time));
    }
    void TrackAnalyticsEvent(Text eventName, const std::map<std::string, std::string>& facts) override {
        SendPlain(eventName, Facts(facts.begin(), facts.end()));
    }

    // Offers

    void OnOfferShow(const Offer& offer) override { SendOffer("Show", offer); }
    void OnOfferClicked(const Offer& offer) override { SendOffer("Click", offer); }
    void OnOfferPurchased(const Offer& offer) override { SendOffer("Purch", offer); }
    void OnOfferGet(const Offer& offer) override { SendOffer("Get", offer); }

private:
    void Send(const std::string& event, Facts facts) override;
    void SendPlain(const std::string& event, const Facts& facts = {}) override;

    void SendQuest(const char* status, int id, const quests::Quest& quest);
    void SendOffer(const char* status, const Offer& offer) {
        Send("offer", {{"status", status},
                       {"offer_id", offer.offerId},
                       {"sku", offer.productId},
                       {"sku_group", GetSkuGroup(offer.productId)}});
    }
    void SendSpent(Text type, const std::string& value, const char* currency, const sdk::EventValue& total) {
        Send("currencyspend", {{"type", type},
                               {"value", value},
                               {"placement_type", LongPlacementName(CurrentPlacementType())},
                               {"currency_name", currency},
                               {"currency_total", total}});
    }
    static Facts AboutAd(Text sourceAds, const Place& place) {
        return {{"Placement", sourceAds},
                {"LTE_name", place.levelType},
                {"Level_LTE", place.rank},
                {"lte_quest", place.questCount},
                {"session_id", place.sessionId}};
    }

    // Some events are sent with the long name, others with the short one.
    static const char* LongPlacementName(definitions::EventPlacementType type) {
        return type == definitions::EventPlacementType::Main ? "Main" : "LimitedTimeEvent";
    }
    static std::string_view ShortPlacementName(definitions::EventPlacementType type) {
        return NameOf(type);  // "Main" or "LTE"
    }
    definitions::EventPlacementType CurrentPlacementType() const {
        return _levels.Level() ? _levels.CurrentPlacementType() : definitions::EventPlacementType::Main;
    }
    int Level() const;
    std::string LevelName() const;

    IAttribution& _service;
    const IPlayTime& _time;
    Preferences& _preferences;
    const world::EcsWorlds& _worlds;
    economy::LevelsService& _levels;
    Holder<towns::BonusLevelsController> _bonusLevels;
};

void AnalyticsReporterAttribution::SendPlain(const std::string& event, const Facts& facts) {
    IAttribution::Parameters parameters;
    for (const auto& [key, value] : facts) {
        parameters.emplace_back(key, value.node.text);
    }
    _service.SendEvent(event, parameters);
}

// Each event also tells in which town it was, and in which session.
void AnalyticsReporterAttribution::Send(const std::string& event, Facts facts) {
    const Facts everywhere{{"level_number", Level()},
                           {"level_name", LevelName()},
                           {"time", static_cast<long>(_time.TotalTime())},
                           {"Session_id", _time.SessionNum()}};
    for (const auto& fact : everywhere) {
        if (std::ranges::count(facts, fact.first, &Facts::value_type::first) == 0) {
            facts.push_back(fact);
        }
    }
    SendPlain(event, facts);
}

// In a side town this is the town's place among the side towns.
int AnalyticsReporterAttribution::Level() const {
    const world::GameWorld* game = _worlds.Game();
    if (_levels.Level() && CurrentPlacementType() == definitions::EventPlacementType::Main) {
        return game ? world::ValueOf<world::LevelId>(*game) : 0;
    }
    if (!_bonusLevels) {
        return 0;
    }
    const auto& all = _bonusLevels->BonusLevels();
    const auto found = std::ranges::find(all, _bonusLevels->BonusLevel());
    return found == all.end() ? -1 : static_cast<int>(found - all.begin());
}

std::string AnalyticsReporterAttribution::LevelName() const {
    if (!_levels.Level() || _levels.LevelType() != LevelType::ThematicEvent) {
        return std::to_string(Level());
    }
    const world::GameWorld* game = _worlds.Game();
    const auto* event = game ? game->Try<world::CurrentThematicEvent>() : nullptr;
    return event ? event->modelId : "";
}

void AnalyticsReporterAttribution::TrackInGamePurchase(const Purchase& purchase) {
    const HardCurrencyPrice* gems = purchase.Gems();
    if (!gems) {
        return;
    }
    const std::string amount = foundation::ToShortString(gems->amount);
    if (const auto* card = dynamic_cast<const CollectionItemReward*>(purchase.reward.get())) {
        Send("currencyspend", {{"type", card->ToAnalyticsString()},
                               {"amount", card->count},
                               {"value", amount},
                               {"Level_LTE", purchase.levelTypeName}});
    }
    if (gems->amount > 0 && !purchase.paramName.empty()) {
        Send("currencyspend",
             {{"type", purchase.paramName}, {"amount", amount}, {"Level_LTE", purchase.levelTypeName}});
    }
}

void AnalyticsReporterAttribution::TrackRevenue(const Revenue& revenue) {
    Send("af_purchase", {{"af_currency", revenue.currency},
                         {"af_revenue", revenue.amount},
                         {"af_quantity", 1},
                         {"SKU", revenue.productId},
                         {"TRANSACTION_ID", revenue.transactionId}});
    if (!HasPurchases(_preferences)) {
        const bool isEvent = revenue.levelType == LevelType::ThematicEvent;
        SendPlain("Unique_PU",
                  {{"Progress", isEvent ? revenue.place.levelType : std::to_string(revenue.playerLevel)}});
        SetHasPurchases(_preferences, true);
    }
}

void AnalyticsReporterAttribution::GoNextCity(int current, Text next) {
    Send("level", {{"level_number", current}, {"level_name", current}});
    constexpr std::pair<std::string_view, const char*> milestones[] = {
        {"2", "prog1"}, {"5", "prog4"}, {"9", "prog5"}, {"13", "prog6"}};
    for (const auto& [city, event] : milestones) {
        if (city == next) {
            SendPlain(event);
        }
    }
}

void AnalyticsReporterAttribution::TrackItemLevel(Text name, int level, Text subtype, const Price& price) {
    using foundation::ToShortString;
    Send("level_item", {{"level_item_name", name}, {"level_item_number", level}});
    const world::GameWorld* game = _worlds.Game();
    const BigInt coins = game ? world::ValueOf<world::SoftCurrency>(*game) : BigInt();
    if (const auto* few = dynamic_cast<const SoftCurrencyPrice*>(price.get())) {
        SendSpent(name, ToShortString(few->amount), "gold", coins);
    } else if (const auto* many = dynamic_cast<const BigSoftCurrencyPrice*>(price.get())) {
        SendSpent(name, ToShortString(many->amount), "gold", coins);
    } else if (const auto* pies = dynamic_cast<const PieCurrencyPrice*>(price.get())) {
        SendSpent(subtype, ToShortString(pies->Amount()), "ribbons",
                  game ? world::ValueOf<world::PieCurrency>(*game) : 0.);
    }
}

void AnalyticsReporterAttribution::SendQuest(const char* status, int id, const quests::Quest& quest) {
    const bool isEvent = _levels.Level() && IsOfEvent(_levels.SeasonType());
    Send("quest", {{"status", status},
                   {"quest_number", id},
                   {"quest_name", quest.Model().titleTerm},
                   {"quest_type", isEvent ? "LimitedTimeEvent" : "Main"}});
}

}  // namespace analytics

template<>
Type Describe<analytics::AnalyticsReporterAttribution>() {
    using namespace analytics;
    return Class<AnalyticsReporterAttribution>("Analytics.AnalyticsReporterAttribution")
        .Is<sdk::IAnalyticsReporter>()
        .Needs<IAttribution, IPlayTime, Preferences, world::EcsWorlds, economy::LevelsService,
               Holder<towns::BonusLevelsController>>();
}
