#include "analytics/IAppAnalytics.h"
#include "engine/core/Lifetime.h"
#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/core/Promise.h"
#include "sdk/IAnalyticsReporter.h"

namespace analytics {

// Tells the app-analytics service what players and advertisers pay.
class AnalyticsReporterAppAnalytics final : public sdk::IAnalyticsReporter, public IInitialise {
public:
    AnalyticsReporterAppAnalytics(Lifetime& scopeLife, IAppAnalytics& service)
        : life(scopeLife), _service(service) {}

    void OnInitialise() override { Start(); }

    void TrackRevenue(const Revenue& revenue) override {
        if (_isInitialized) {
            _service.LogEvent(IAppAnalytics::purchase, {{IAppAnalytics::value, revenue.amount},
                                                        {IAppAnalytics::currency, revenue.currency}});
        }
    }
    void EventAdsSuccessShow(const SuccessfulAd& ad) override {
        _service.LogEvent(IAppAnalytics::adImpression, {{IAppAnalytics::adPlatform, ad.network},
                                                        {IAppAnalytics::value, ad.revenue},
                                                        {IAppAnalytics::currency, ad.currency}});
    }

    Lifetime& life;

private:
    Promise<> Start() {
        LogInfo("[AnalyticsReporterAppAnalytics] Initialization started");
        _service.SetLogLevel(LogLevel::Warning);
        const DependencyStatus status = co_await _service.CheckAndFixDependencies();
        if (status == DependencyStatus::Available) {
            LogInfo("[AnalyticsReporterAppAnalytics] Initialized");
            _isInitialized = true;
        } else {
            LogError("[AnalyticsReporterAppAnalytics] Could not resolve all dependencies: " +
                     std::string(NameOf(status)));
        }
    }

    IAppAnalytics& _service;
    bool _isInitialized = false;
};

}  // namespace analytics

template<>
Type Describe<analytics::AnalyticsReporterAppAnalytics>() {
    using namespace analytics;
    return Class<AnalyticsReporterAppAnalytics>("Analytics.AnalyticsReporterAppAnalytics")
        .Is<sdk::IAnalyticsReporter>()
        .Needs<Lifetime, IAppAnalytics>();
}
