#pragma once

#include "economy/EventAdFormat.h"
#include "engine/core/Signal.h"

#include <cstdint>
#include <string>

namespace services {

enum class AdEvent { Loaded, LoadFailed, Displayed, DisplayFailed, Clicked, Rewarded, RevenuePaid, Hidden };

struct AdReport {
    AdEvent event;
    economy::EventAdFormat format;
    std::string unit;
    std::string network = {};
    double revenue = 0;        // in dollars
    std::int64_t latency = 0;  // milliseconds that it took to load
    std::string error = {};
    int errorCode = 0;
};

// The service that finds an advertisement among many networks, and shows it. It answers every call later,
// never during the call.
class IMediation {
public:
    virtual ~IMediation() = default;

    virtual void Initialize(const std::string& sdkKey) = 0;
    virtual void Load(economy::EventAdFormat format, const std::string& unit) = 0;
    virtual bool IsReady(economy::EventAdFormat format, const std::string& unit) const = 0;
    virtual void Show(economy::EventAdFormat format, const std::string& unit,
                      const std::string& customData) = 0;

    Signal<> initialized;
    Signal<AdReport> reported;
};

}  // namespace services
