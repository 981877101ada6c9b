#pragma once

#include <string>
#include <utility>
#include <vector>

namespace analytics {

// A service that finds out which advertisement a player came from, and what became of them.
class IAttribution {
public:
    using Parameters = std::vector<std::pair<std::string, std::string>>;

    virtual void SendEvent(const std::string& name, const Parameters& parameters) = 0;

    // What a network paid through the game's mediation service.
    virtual void LogAdRevenue(const std::string& network, double revenue, const std::string& currency) = 0;

protected:
    ~IAttribution() = default;
};

}  // namespace analytics
