#pragma once

#include <string>

namespace shelter {

// The shelter's reports to the services that count what players do.
class IShelterAnalytics {
public:
    // The first visit in a run: the number of the city, the seconds spent here, the wave, the seconds spent
    // on the farm.
    virtual void MiniGameTracking(const std::string& userLevel, const std::string& timeTotal,
                                  const std::string& waveTotal, const std::string& timeOrigin) = 0;

    virtual void TrackingStartAds(const std::string& placement) = 0;
    virtual void TrackingFinishAds(const std::string& placement, const std::string& click) = 0;

protected:
    ~IShelterAnalytics() = default;
};

}  // namespace shelter
