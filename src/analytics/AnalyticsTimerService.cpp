#include "analytics/AnalyticsTimerService.h"

#include "engine/core/Clock.h"
#include "engine/core/DateTime.h"
#include "engine/core/Needs.h"
#include "foundation/TimeCheatPrevention.h"

#include <fmt/format.h>

namespace analytics {

namespace {

constexpr double secondsPerMinute = 60;
constexpr int minSessionPauseMin = 5;  // minutes of a pause after which a new session counts
constexpr int minutesInDay = Duration::secondsInDay / 60;

}  // namespace

AnalyticsTimerService::AnalyticsTimerService(Preferences& preferences,
                                             const foundation::TimeCheatPrevention& trustedClock,
                                             const Clock& clock)
    : _preferences(preferences),
      _trustedClock(trustedClock),
      _clock(clock),
      _firstRunDate(preferences, "AnalyticsTimerService.firstRunDate", 0),
      _totalTimeStorage(preferences, "AnalyticsTimerService.totalTime", 0),
      _lastReportedMinutes(preferences, "AnalyticsTimerService.lastReportedMinutes", 0),
      _sessionsNum(preferences, "AnalyticsTimerService.numSessions", 0),
      _lastReportedDay(preferences, "AnalyticsTimerService.lastReportedDay", 0),
      _lastSessionTimeStorage(preferences, "AnalyticsTimerService.lastSessionTimeStorage", 0),
      _interval(minutesInDay) {}

void AnalyticsTimerService::Begin() {
    LogInfo("[AnalyticsTimerService] Begin");
    if (_firstRunDate.Get() == 0) {
        _firstRunDate.Set(_trustedClock.GetDateTimeUTC().ticks);
    }
    SessionStart();
    _totalBefore = _totalTime;
    ReportMinutes();
}

void AnalyticsTimerService::ApplicationPaused(bool paused) { paused ? SessionEnd() : SessionStart(); }

void AnalyticsTimerService::SetDayInterval(int minutes) {
    _interval = minutes > 0 ? minutes : minutesInDay;
    LogInfo(fmt::format("[AnalyticsTimerService] Day Interval was set to {}", _interval));
}

void AnalyticsTimerService::SessionStart() {
    if (_isSessionActive) {
        return;
    }
    LogInfo("[AnalyticsTimerService] Start");
    _totalTime = _totalTimeStorage.Get();
    const Duration pause = _trustedClock.GetDateTimeUTC() - DateTime{_lastSessionTimeStorage.Get()};
    if (pause.TotalSeconds() >= minSessionPauseMin * secondsPerMinute) {  // true before the first session
        _sessionsNum.Set(_sessionsNum.Get() + 1);
        _totalBefore = _totalTime;
        ReportDays();
    }
    _isSessionActive = true;
}

void AnalyticsTimerService::SessionEnd() {
    if (!_isSessionActive) {
        return;
    }
    LogInfo("[AnalyticsTimerService] End");
    Keep();
    _isSessionActive = false;
    _preferences.Save();  // the device may end a program that nobody sees
}

void AnalyticsTimerService::Keep() {
    if (_isSessionActive) {
        _totalTimeStorage.Set(_totalTime);
        _lastSessionTimeStorage.Set(_trustedClock.GetDateTimeUTC().ticks);
    }
}

void AnalyticsTimerService::OnTick(float) {
    if (_isSessionActive) {
        _totalTime += _clock.LastStep();
        ReportMinutes();
    }
}

void AnalyticsTimerService::ReportMinutes() {
    constexpr int maxTrackingMinutes = 60;  // later ones aren't reported
    const int minute = static_cast<int>(_totalTime / secondsPerMinute);
    if (minute < maxTrackingMinutes && minute != _lastReportedMinutes.Get()) {
        _lastReportedMinutes.Set(minute);
        minutePassed.Raise(minute, SessionNum());
        LogInfo(
            fmt::format("<color=yellow>ReportMinutes</color> OnMinutePassed minutes = {} sessionsNum = {}",
                        minute, SessionNum()));
    }
}

// An absence of several days is reported only once.
void AnalyticsTimerService::ReportDays() {
    const Duration sinceStart = _trustedClock.GetDateTimeUTC() - DateTime{_firstRunDate.Get()};
    const int day = static_cast<int>(sinceStart.TotalSeconds() / secondsPerMinute / _interval);
    if (day > _lastReportedDay.Get()) {
        _lastReportedDay.Set(day);
        const int minutes = static_cast<int>(_totalTime / secondsPerMinute);
        dayPassed.Raise(day, minutes, SessionNum());
        LogInfo(
            fmt::format("<color=yellow>ReportDays</color> OnDayPassed daysSpent = {} totalTimeStorage = {} "
                        "sessionsNum = {}",
                        day, minutes, SessionNum()));
    }
}

void AnalyticsTimerService::CheatReset() {
    LogInfo("[AnalyticsTimerService] CheatReset");
    _isSessionActive = false;
    _totalTime = _totalBefore = 0;
    _firstRunDate.Clear();
    _totalTimeStorage.Clear();
    _lastReportedMinutes.Clear();
    _sessionsNum.Clear();
    _lastReportedDay.Clear();
    _lastSessionTimeStorage.Clear();
}

}  // namespace analytics

template<>
Type Describe<analytics::AnalyticsTimerService>() {
    return Class<analytics::AnalyticsTimerService>("Analytics.AnalyticsTimerService")
        .Is<analytics::IPlayTime>()
        .Needs<Preferences, foundation::TimeCheatPrevention, Clock>();
}
