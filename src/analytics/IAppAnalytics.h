#pragma once

#include "engine/core/EnumName.h"

#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

enum class LogLevel;

template<class T>
class Promise;

namespace analytics {

// Whether the device has what such a service depends on.
enum class DependencyStatus { Available, Missing, Outdated, Disabled, Unknown };
constexpr EnumName dependencyStatusNames[] = {
    {"Available", 0}, {"Missing", 1}, {"Outdated", 2}, {"Disabled", 3}, {"Unknown", 4}};
constexpr std::span<const EnumName> NamesOf(DependencyStatus) { return dependencyStatusNames; }

// A service that draws curves from its own standard events.
class IAppAnalytics {
public:
    static constexpr std::string_view purchase = "purchase";
    static constexpr std::string_view adImpression = "ad_impression";

    static constexpr std::string_view value = "value";
    static constexpr std::string_view currency = "currency";
    static constexpr std::string_view adPlatform = "ad_platform";

    using Parameters = std::vector<std::pair<std::string_view, std::variant<std::string, double>>>;

    virtual void SetLogLevel(LogLevel level) = 0;  // of its own log lines
    virtual Promise<DependencyStatus> CheckAndFixDependencies() = 0;
    virtual void LogEvent(std::string_view name, const Parameters& parameters) = 0;

protected:
    ~IAppAnalytics() = default;
};

}  // namespace analytics
