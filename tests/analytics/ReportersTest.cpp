#include "../economy/Finance.h"
#include "analytics/IAppAnalytics.h"
#include "analytics/IAttribution.h"
#include "analytics/IPlayTime.h"
#include "quests/Quest.h"
#include "sdk/IAnalyticsReporter.h"
#include "world/Levels.h"
#include "world/Player.h"

#include <gmock/gmock.h>

namespace analytics {
class AnalyticsReporterAppAnalytics;
class AnalyticsReporterAttribution;
class AnalyticsReporterMarlune;
}  // namespace analytics

using namespace analytics;
using namespace definitions;
using economy::Notes;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Writes down what the services hear.
struct Services final : IAttribution, IAppAnalytics, IPlayTime {
    void SendEvent(const std::string& name, const IAttribution::Parameters& parameters) override {
        lines.push_back(name);
        for (const auto& [key, value] : parameters) {
            lines.back() += " " + key + "=" + value;
        }
    }
    void LogAdRevenue(const std::string& network, double, const std::string&) override {
        lines.push_back("paid by " + network);
    }

    void SetLogLevel(LogLevel) override {}
    Promise<DependencyStatus> CheckAndFixDependencies() override { return status.Get(); }
    void LogEvent(std::string_view name, const IAppAnalytics::Parameters&) override {
        lines.emplace_back(name);
    }

    int SessionNum() const override { return 2; }
    double TotalTime() const override { return 61.9; }
    double VisitTime() const override { return 0; }

    Notes Take() { return std::exchange(lines, {}); }

    Notes lines;
    Deferred<DependencyStatus> status;
};

struct WithServices {
    Services services;
};

class Reporters : public WithServices, public economy::FinanceTest {
protected:
    explicit Reporters(const TypeList& reporter)
        : FinanceTest(reporter, [this](Scope& scope) {
              scope.Give<IAttribution>(services).Give<IAppAnalytics>(services).Give<IPlayTime>(services);
          }) {
        Game().Replace<world::LevelId>(3);
    }

    LogCapture log;
    sdk::IAnalyticsReporter& reporter = scope.Get<sdk::IAnalyticsReporter>();
};

struct Attribution : Reporters {
    Attribution() : Reporters(TypeList().Add<AnalyticsReporterAttribution>()) {}
};
struct AppAnalytics : Reporters {
    AppAnalytics() : Reporters(TypeList().Add<AnalyticsReporterAppAnalytics>()) {}
};
struct Marlune : Reporters {
    Marlune() : Reporters(TypeList().Add<AnalyticsReporterMarlune>()) {}
};

const std::string everywhere = " level_number=3 level_name=3 time=61 Session_id=2";

TEST_F(Attribution, AddsTownAndTimeUnlessAnEventIsPlain) {
    reporter.StartAdsTracking("x2");
    reporter.TrackLevelStep("Milk", 4, "");
    reporter.GoNextCity(1, "2");
    reporter.ReportPlayerProgress("3", {{"quest", "7"}});
    EXPECT_THAT(services.Take(),
                ElementsAre("RV_start Placement=x2" + everywhere,
                            "Level_step level_sub=4 level_sub_name=Milk level_number=Milk level_name=3 "
                            "time=61 Session_id=2",
                            "level level_number=1 level_name=1 time=61 Session_id=2", "prog1",
                            "Progress level=3 quest=7"));
}

TEST_F(Attribution, SendsUniquePUOnlyForTheFirstPayment) {
    const sdk::IAnalyticsReporter::Revenue paid{.amount = 1.99,
                                                .currency = "EUR",
                                                .transactionId = "t",
                                                .productId = "gold",
                                                .playerLevel = 3,
                                                .levelType = LevelType::Campaign};
    reporter.TrackRevenue(paid);
    reporter.TrackRevenue(paid);
    const std::string purchase =
        "af_purchase af_currency=EUR af_revenue=1.99 af_quantity=1 SKU=gold TRANSACTION_ID=t" + everywhere;
    EXPECT_THAT(services.Take(), ElementsAre(purchase, "Unique_PU Progress=3", purchase));
}

TEST_F(Attribution, CountsAdsByMilestones) {
    const Duration firstDay = Duration::Seconds(86399);
    const struct {
        int ads;
        std::optional<Duration> since;
        Notes events;
    } cases[] = {{9, firstDay, {}},
                 {10, firstDay, {"Rewarded_10", "RV10_d0"}},
                 {10, Duration::Seconds(86400), {"Rewarded_10"}},
                 {20, {}, {"Rewarded_20"}},
                 {40, firstDay, {"Rewarded_40"}}};
    for (const auto& [ads, since, events] : cases) {
        reporter.CountShowedAds(ads, since);
        EXPECT_EQ(services.Take(), events) << ads;
    }
}

TEST_F(Attribution, HearsWhatMoneyIsSpentOn) {
    Game().Replace<world::SoftCurrency>(BigInt(700));
    Game().Replace<world::PieCurrency>(2.5);
    reporter.TrackItemLevel("Milk", 5, "Buildings", std::make_shared<BigSoftCurrencyPrice>(BigInt(12300)));
    reporter.TrackItemLevel("Cow", 2, "manager", std::make_shared<PieCurrencyPrice>(4));
    const Notes items = services.Take();
    ASSERT_EQ(items.size(), 4u);
    EXPECT_EQ(items[0], "level_item level_item_name=Milk level_item_number=5" + everywhere);
    EXPECT_EQ(items[1],
              "currencyspend type=Milk value=12.3 K placement_type=Main currency_name=gold "
              "currency_total=700" +
                  everywhere);
    EXPECT_THAT(items[3], HasSubstr("type=manager value=4 placement_type=Main currency_name=ribbons "
                                    "currency_total=2.5"));

    const auto card = std::make_shared<CollectionItemReward>(2, 11);
    reporter.TrackInGamePurchase({std::make_shared<HardCurrencyPrice>(30), card, "Shop", {}, "Campaign"});
    EXPECT_THAT(services.Take(),
                ElementsAre(HasSubstr("type=" + card->ToAnalyticsString() + " amount=2 value=30"),
                            "currencyspend type=Shop amount=30 Level_LTE=Campaign" + everywhere));
    reporter.TrackInGamePurchase({std::make_shared<PieCurrencyPrice>(3), card, "Shop", {}, ""});
    EXPECT_THAT(services.Take(), IsEmpty());
    EXPECT_THAT(log.Take(), ElementsAre(HasSubstr("encountered PieCurrencyPrice when purchasing")));
}

TEST_F(AppAnalytics, HearsOfPaymentsAsSoonAsItIsReady) {
    const auto report = [this] {
        reporter.TrackRevenue({});
        reporter.EventAdsSuccessShow({});
        return services.Take();
    };
    EXPECT_THAT(report(), ElementsAre("ad_impression"));
    services.status.Complete(DependencyStatus::Available);
    EXPECT_THAT(report(), ElementsAre("purchase", "ad_impression"));
}

TEST_F(AppAnalytics, GetsNoPaymentsWhenADependencyIsOutdated) {
    services.status.Complete(DependencyStatus::Outdated);
    reporter.TrackRevenue({});
    EXPECT_THAT(services.Take(), IsEmpty());
    EXPECT_THAT(log.Take(), testing::Contains(HasSubstr("Outdated")));
}

TEST_F(Marlune, LogsEachGuideStepOnce) {
    const std::string core =
        "Log: [Marlune] <color=blue>MarluneCustomEvent</color> eventName Core [OpenFarm, 002_02]";
    reporter.OpenFarm(2, 2);
    EXPECT_THAT(
        log.Take(),
        ElementsAre(
            "Log: [Marlune] <color=blue>Marlune SetUserGuideByStep</color> eventName 6_dairycow_unlock",
            core));
    reporter.OpenFarm(2, 2);
    EXPECT_THAT(log.Take(), ElementsAre(core));
}

TEST_F(Marlune, NamesWhatWasBought) {
    const auto gems = std::make_shared<HardCurrencyPrice>(5);
    const auto cards = std::make_shared<ManagersCardReward>(3, "Cow");
    reporter.TrackInGamePurchase({gems, cards, "Shop", {}, ""});
    reporter.TrackInGamePurchase({gems, std::make_shared<CollectionItemReward>(2, 11), "", {}, ""});
    reporter.TrackInGamePurchase({std::make_shared<PieCurrencyPrice>(5), cards, "Shop", {}, ""});
    EXPECT_THAT(log.Take(), ElementsAre("Log: [Marlune] [AnalyticsReporterMarlune] InGamePurchase "
                                        "HardCurrencyPrice=Shop managers"));
}

}  // namespace
