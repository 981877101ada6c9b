#pragma once

#include <string>

namespace settings {

// The ids by which services outside know this installation. Each may be empty.
class IPlatformIds {
public:
    virtual std::string PlayerId() const = 0;
    virtual std::string AttributionId() const = 0;

    // "2026.12__B-12": the configuration and the player's group. Empty if none was ever fetched.
    virtual std::string ConfigCalver() const = 0;

protected:
    ~IPlatformIds() = default;
};

}  // namespace settings
