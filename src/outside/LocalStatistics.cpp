#include "analytics/IAppAnalytics.h"
#include "analytics/IAttribution.h"
#include "analytics/ISocialNetwork.h"
#include "engine/core/Clock.h"
#include "engine/core/Needs.h"
#include "outside/EventJournal.h"
#include "sdk/EventData.h"

// Stand-ins for the services that count what players do. They accept everything and write it to the journal.
namespace outside {

class LocalAttribution final : public analytics::IAttribution {
public:
    explicit LocalAttribution(const EventJournal& journal) : _journal(journal) {}

    void SendEvent(const std::string& name, const Parameters& parameters) override {
        sdk::EventData facts;
        for (const auto& [key, value] : parameters) {
            facts.Add(key, value);
        }
        _journal.Write("attribution", name, facts);
    }
    void LogAdRevenue(const std::string& network, double revenue, const std::string& currency) override {
        sdk::EventData facts;
        facts.Add("network", network);
        facts.Add("revenue", revenue);
        facts.Add("currency", currency);
        _journal.Write("attribution", "ad_revenue", facts);
    }

private:
    const EventJournal& _journal;
};

class LocalAppAnalytics final : public analytics::IAppAnalytics {
public:
    LocalAppAnalytics(Lifetime& scopeLife, Clock& clock, const EventJournal& journal)
        : life(scopeLife), _clock(clock), _journal(journal) {}

    void SetLogLevel(LogLevel) override {}  // it logs nothing
    Promise<analytics::DependencyStatus> CheckAndFixDependencies() override {
        co_await _clock.Real(1);
        co_return analytics::DependencyStatus::Available;
    }
    void LogEvent(std::string_view name, const Parameters& parameters) override {
        sdk::EventData facts;
        for (const auto& [key, value] : parameters) {
            facts.Add(key, std::visit([](const auto& known) { return sdk::EventValue(known); }, value));
        }
        _journal.Write("app-analytics", name, facts);
    }

    Lifetime& life;

private:
    Clock& _clock;
    const EventJournal& _journal;
};

class LocalSocialNetwork final : public analytics::ISocialNetwork {
public:
    explicit LocalSocialNetwork(const EventJournal& journal) : _journal(journal) {}

    bool IsInitialized() const override { return _isInitialized; }
    void Initialize() override {
        _isInitialized = true;
        _journal.Write("social-network", "initialize", {});
    }

private:
    const EventJournal& _journal;
    bool _isInitialized = false;
};

}  // namespace outside

using namespace outside;

template<>
Type Describe<LocalAttribution>() {
    return Class<LocalAttribution>("Outside.LocalAttribution")
        .Is<analytics::IAttribution>()
        .Needs<EventJournal>();
}
template<>
Type Describe<LocalAppAnalytics>() {
    return Class<LocalAppAnalytics>("Outside.LocalAppAnalytics")
        .Is<analytics::IAppAnalytics>()
        .Needs<Lifetime, Clock, EventJournal>();
}
template<>
Type Describe<LocalSocialNetwork>() {
    return Class<LocalSocialNetwork>("Outside.LocalSocialNetwork")
        .Is<analytics::ISocialNetwork>()
        .Needs<EventJournal>();
}
