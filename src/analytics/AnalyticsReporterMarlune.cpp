#include "analytics/AnalyticsNames.h"
#include "analytics/EventReporter.h"
#include "definitions/Rewards.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/device/Preferences.h"

#include <fmt/format.h>

#include <iterator>

namespace analytics {

using namespace definitions;

// Writes the events to the log, where the partner's tools look for them: these lines must stay as they are.
// Their tag keeps them in players' logs, which drop other information.
class AnalyticsReporterMarlune final : public EventReporter {
public:
    explicit AnalyticsReporterMarlune(Preferences& preferences) : _preferences(preferences) {}

    // Money

    void TrackInGamePurchase(const Purchase& purchase) override;
    void TrackRevenue(const Revenue& revenue) override {
        Log("Unique_PU", {{"Progress", revenue.playerLevel}});
        Log("Revenue", {{"amount", revenue.amount},
                        {"currency", revenue.currency},
                        {"transactionID", revenue.transactionId},
                        {"productId", revenue.productId},
                        {"isValid", revenue.isValid ? "True" : "False"}});
    }

    // Towns and buildings

    void GoNextCity(int current, Text next) override;
    void OpenFarm(int levelIndex, int buildingNumber) override;
    void AutomateFarm(int levelIndex, int buildingNumber) override;
    void ReportPlayerProgress(Text, const std::vector<std::pair<std::string, std::string>>& report) override {
        Write("<color=blue>MarluneAnalyticsProgressEventWithLevel</color> eventName Progress " +
              Joined(Facts(report.begin(), report.end())));
    }

    // Advertising

    void EventAdsProposal(Text sourceAds, Text, Text, definitions::EventPlacementType) override {
        Log("RewardedVideoAds", {{"Proposal", sourceAds}});
    }
    void EventAdsStartShow(float deltaLoadAdTime, Text sourceAds, Text, economy::EventAdFormat,
                           Text) override {
        Log("RV_start", {{"Placement", sourceAds}, {"Delay", Rounded(deltaLoadAdTime)}});
    }
    void EventAdsErrorShow(Text, Text, int errorCode, Text, economy::EventAdFormat) override {
        Log("RV_error", {{"ErrorCode", errorCode}});
    }
    void EventAdsClick() override { Log("RV_click"); }
    void EventAdsSuccessShow(const SuccessfulAd& ad) override {
        Log("RV_finish", {{"placement", ad.sourceAds}, {"Progress", ad.playerLevel}});
    }
    void EventNoAdsTimeout(float) override { Log("NoAdsTimeout"); }

    // Quests and the tutorial

    void EventStartQuest(int levelIndex, int id, const quests::Quest&) override {
        Log("Quest", {{"Start", GetQuestId(levelIndex, id)}});
    }
    void EventCompleteQuest(int levelIndex, int id, const quests::Quest&) override {
        Log("Quest", {{"Complete", GetQuestId(levelIndex, id)}});
    }
    void EventGetPrizeQuest(int levelIndex, int id, const quests::Quest&) override {
        Log("Quest", {{"GetPrize", GetQuestId(levelIndex, id)}});
    }
    void EventExtendedTutorial(int step) override { Log("Tutorial", {{"Step extended", step}}); }
    void EventStartTutorial(int id) override { Log("Tutorial", {{"Start", id}}); }
    void EventCompleteTutorial(int id) override { Log("Tutorial", {{"Complete", id}}); }
    void EventTutorial(int step) override { Log("Tutorial", {{"Step", step}}); }

    // Events and side towns

    void EventSpecialEventOut(Text sourceId) override { Log("GameEvent", {{"ShowGameEvent", sourceId}}); }
    void EventStartBonusLevel(int levelId) override { Log("Core", {{"StartBonusLevel", levelId}}); }
    void EventCompleteBonusLevel(int levelId, int) override { Log("Core", {{"FinishBonusLevel", levelId}}); }

    // Consent, and offers

    void EventAgreementRequest(Text name, Text status, float time) override {
        Log("requests", AboutAgreement(name, status, time));
    }
    void TrackOfferShow(const ShownOffer& offer) override;

private:
    void Send(const std::string& event, Facts facts) override { Log(event, facts); }
    void SendPlain(const std::string& event, const Facts& facts) override { Log(event, facts); }

    static void Write(std::string_view line) { LogTagged("Marlune", LogLevel::Log, line); }
    static void Log(const std::string& event, const Facts& facts = {}) {
        Write("<color=blue>MarluneCustomEvent</color> eventName " + event + " " + Joined(facts));
    }
    static std::string Joined(const Facts& facts) {
        std::string text;
        for (const auto& [key, value] : facts) {
            text += fmt::format("{}[{}, {}]", text.empty() ? "" : ",", key, value.node.text);
        }
        return text;
    }
    static void LogGuideStep(std::string_view step) {
        Write(fmt::format("<color=blue>Marlune SetUserGuideByStep</color> eventName {}", step));
    }

    Preferences& _preferences;
};

void AnalyticsReporterMarlune::TrackInGamePurchase(const Purchase& purchase) {
    const IPrice* price = purchase.price.get();
    const bool isReported =
        dynamic_cast<const HardCurrencyPrice*>(price) || dynamic_cast<const InappPrice*>(price) ||
        dynamic_cast<const SoftCurrencyPrice*>(price) || dynamic_cast<const RewardedVideoPrice*>(price);
    if (!isReported) {
        return;
    }
    const IReward* reward = purchase.reward.get();
    const auto* item = dynamic_cast<const IAnalyticsItem*>(reward);
    const bool isNamed = item && !dynamic_cast<const CollectionItemReward*>(reward);
    std::string text = purchase.paramName;
    if (isNamed) {
        text += (text.empty() ? "" : " ") + item->ToAnalyticsString();
    }
    if (!text.empty()) {
        Write("[AnalyticsReporterMarlune] InGamePurchase " + ShortNameOf(typeid(*price)) + "=" + text);
    }
}

void AnalyticsReporterMarlune::GoNextCity(int current, Text next) {
    if (current > 0) {
        Write(fmt::format("<color=blue>Marlune FinishLevel</color> {}", current));
    }
    Write("<color=blue>Marlune StartLevel</color> " + next);
    constexpr std::pair<std::string_view, std::string_view> steps[] = {
        {"2", "5_2ndfarm_unlock"}, {"3", "8_3rdfarm_unlock"}, {"4", "10_4thfarm_unlock"}};
    for (const auto& [city, step] : steps) {
        if (city == next) {
            LogGuideStep(step);
        }
    }
    Log("Core", {{"GoNextCity", next}});
}

void AnalyticsReporterMarlune::OpenFarm(int levelIndex, int buildingNumber) {
    struct FirstOpening {
        int level;
        int building;
        std::string_view key;  // set once the step has been reported
        std::string_view step;
    };
    constexpr FirstOpening openings[] = {
        {2, 2, "AnalyticsReporterMarlune.DairyCowUnlock", "6_dairycow_unlock"},
        {2, 3, "AnalyticsReporterMarlune.PigUnlock", "7_pig_unlock"},
        {3, 4, "AnalyticsReporterMarlune.BeeUnlock", "9_bee_unlock"}};
    for (const FirstOpening& opening : openings) {
        if (opening.level == levelIndex && opening.building == buildingNumber &&
            _preferences.Int(opening.key) == 0) {
            LogGuideStep(opening.step);
            _preferences.Set(opening.key, 1);
        }
    }
    Log("Core", {{"OpenFarm", GetBuildingId(levelIndex, buildingNumber)}});
}

void AnalyticsReporterMarlune::AutomateFarm(int levelIndex, int buildingNumber) {
    constexpr int reportedLevel = 2;
    constexpr const char* managers[] = {"TakeTrainManager", "TakeBarnManager", "TakeFirstFarmManager",
                                        "TakeSecondFarmManager"};
    if (levelIndex == reportedLevel && buildingNumber >= 0 && buildingNumber < std::ssize(managers)) {
        Log("Core", {{managers[buildingNumber], ""}});
    }
}

void AnalyticsReporterMarlune::TrackOfferShow(const ShownOffer& offer) {
    Write(fmt::format("Marlune. Send offer event {}  {}  {}  {}  {}", offer.offerId, offer.status,
                      offer.placement, offer.purchaseTimerMs, offer.purchaseId));
    Facts facts{{"OfferId", offer.offerId}, {"Status", offer.status}, {"Placement", offer.placement}};
    if (!offer.purchaseId.empty()) {
        facts.emplace_back("SKU", offer.purchaseId);
    }
    if (offer.purchaseTimerMs > 0) {
        facts.emplace_back("PurchTimer", offer.purchaseTimerMs);
    }
    if (!offer.customData.empty()) {
        facts.emplace_back("CustomData", offer.customData);
    }
    Log("Offer", facts);
}

}  // namespace analytics

template<>
Type Describe<analytics::AnalyticsReporterMarlune>() {
    return Class<analytics::AnalyticsReporterMarlune>("Analytics.AnalyticsReporterMarlune")
        .Is<sdk::IAnalyticsReporter>()
        .Needs<Preferences>();
}
