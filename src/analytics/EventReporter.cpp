#include "analytics/EventReporter.h"

#include "engine/core/DateTime.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <iterator>

namespace analytics {

void EventReporter::CountShowedAds(int showedAds, const std::optional<Duration>& sinceFirstStart) {
    struct Milestone {
        int ads;
        const char* event;
        const char* onFirstDay = nullptr;
    };
    constexpr Milestone milestones[] = {{10, "Rewarded_10", "RV10_d0"},
                                        {20, "Rewarded_20", "RV20_d0"},
                                        {30, "Rewarded_30", "RV30_d0"},
                                        {40, "Rewarded_40"},
                                        {60, "Rewarded_60"}};
    const auto reached = std::ranges::find(milestones, showedAds, &Milestone::ads);
    if (reached == std::end(milestones)) {
        return;
    }
    SendPlain(reached->event);
    if (reached->onFirstDay && sinceFirstStart &&
        *sinceFirstStart < Duration::Seconds(Duration::secondsInDay)) {
        SendPlain(reached->onFirstDay);
    }
}

void EventReporter::EventFirst60MTimer(int currentMinute, int sessionNum) {
    Send("Timer", {{"time", currentMinute}, {"session_n", sessionNum}});
}

void EventReporter::EventEach24HTimer(int daysNumber, int time, int sessionsAmount) {
    Send("Timer", {{"24h_count", daysNumber}, {"24h_time", time}, {"24h_sessions", sessionsAmount}});
}

void EventReporter::MiniGameTracking(Text userLevel, Text timeTotal, Text waveTotal, Text timeOrigin) {
    Send("MiniGame", {{"Level", userLevel},
                      {"Time_total", timeTotal},
                      {"Wave_total", waveTotal},
                      {"Time_origin", timeOrigin}});
}

void EventReporter::StartAdsTracking(Text placement) { Send("RV_start", {{"Placement", placement}}); }

void EventReporter::FinishAdsTracking(Text placement, Text click) {
    Send("RV_finish", {{"Placement", placement}, {"Click", click}});
}

EventReporter::Facts EventReporter::AboutAgreement(Text name, Text status, float time) {
    Facts facts{{"request", name}, {"status", status}};
    if (time > 0) {
        facts.emplace_back("time", fmt::format("{:.2f}", time));
    }
    return facts;
}

long EventReporter::Rounded(float seconds) { return std::lrint(seconds); }

}  // namespace analytics
