#pragma once

namespace analytics {

// How long and how often somebody has played on this device. AnalyticsTimerService counts it.
class IPlayTime {
public:
    virtual int SessionNum() const = 0;
    virtual double TotalTime() const = 0;  // in seconds, without the time in the background
    virtual double VisitTime() const = 0;  // the same, since the player came back or started the game

protected:
    ~IPlayTime() = default;
};

}  // namespace analytics
