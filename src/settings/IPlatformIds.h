#pragma once

#include <string>

namespace settings {

// By what names the services outside know this installation. Each may be empty.
class IPlatformIds {
public:
    virtual std::string PlayerId() const = 0;
    virtual std::string AttributionId() const = 0;

    // "2026.12__B-12": the configuration and the player's group. None for the one that the game brings along.
    virtual std::string ConfigCalver() const = 0;

protected:
    ~IPlatformIds() = default;
};

}  // namespace settings
