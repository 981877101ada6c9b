#pragma once

#include "analytics/IPlayTime.h"
#include "engine/core/Signal.h"
#include "engine/core/Turns.h"
#include "foundation/StoredValue.h"

class Clock;

namespace foundation {
class TimeCheatPrevention;
}

namespace analytics {

// Counts how many minutes the player plays, and how often they come. After a break of less than five minutes
// the same visit goes on.
class AnalyticsTimerService final : public IPlayTime, public ITick, public IDispose {
public:
    AnalyticsTimerService(Preferences& preferences, const foundation::TimeCheatPrevention& trustedClock,
                          const Clock& clock);

    void Begin();  // once the listeners have subscribed
    void ApplicationPaused(bool paused);
    void Keep();  // from time to time, so that little time is lost when the program is killed
    void SetDayInterval(int minutes);  // how long a day is; 0 for the usual length
    void CheatReset();                 // as if nobody had ever played

    int SessionNum() const override { return _sessionsNum.Get(); }
    double TotalTime() const override { return _totalTime; }
    double VisitTime() const override { return _totalTime - _totalBefore; }

    Signal<int, int> minutePassed;    // which minute of the first hour, in which session
    Signal<int, int, int> dayPassed;  // days since the first start, minutes played, sessions

    void OnTick(float) override;
    void OnDispose() override { SessionEnd(); }

private:
    void SessionStart();
    void SessionEnd();
    void ReportMinutes();
    void ReportDays();

    Preferences& _preferences;
    const foundation::TimeCheatPrevention& _trustedClock;
    const Clock& _clock;  // which stands still while the device sleeps

    foundation::StoredValue<std::int64_t> _firstRunDate;
    foundation::StoredValue<double> _totalTimeStorage;
    foundation::StoredValue<int> _lastReportedMinutes;
    mutable foundation::StoredValue<int> _sessionsNum;
    foundation::StoredValue<int> _lastReportedDay;
    foundation::StoredValue<std::int64_t> _lastSessionTimeStorage;

    double _totalTime = 0;
    double _totalBefore = 0;  // before this visit
    int _interval;
    bool _isSessionActive = false;
};

}  // namespace analytics
