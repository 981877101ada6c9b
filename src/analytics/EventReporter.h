#pragma once

#include "sdk/EventData.h"
#include "sdk/IAnalyticsReporter.h"

#include <string>

namespace analytics {

// For services that take an event's name and some facts. These events are the same for all of them.
class EventReporter : public sdk::IAnalyticsReporter {
public:
    void CountShowedAds(int showedAds, const std::optional<Duration>& sinceFirstStart) override;
    void EventFirst60MTimer(int currentMinute, int sessionNum) override;
    void EventEach24HTimer(int daysNumber, int time, int sessionsAmount) override;
    void MiniGameTracking(Text userLevel, Text timeTotal, Text waveTotal, Text timeOrigin) override;
    void StartAdsTracking(Text placement) override;
    void FinishAdsTracking(Text placement, Text click) override;

protected:
    using Facts = sdk::TrackedData;

    virtual void Send(const std::string& event, Facts facts) = 0;
    virtual void SendPlain(const std::string& event, const Facts& facts = {}) = 0;  // with no other facts

    static Facts AboutAgreement(Text name, Text status, float time);
    static long Rounded(float seconds);  // halves to even
};

}  // namespace analytics
