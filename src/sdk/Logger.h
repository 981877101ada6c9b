#pragma once

#include <source_location>
#include <string>
#include <string_view>

namespace sdk {

enum class SDKLogLevel { None, Error, Warning, Verbose };

// All log lines of this room go through here, so that they can be found and switched off together.
class Logger {
public:
    using Line = std::source_location;

    static void LogVerbose(std::string_view message, Line from = Line::current());
    static void LogWarning(std::string_view message, Line from = Line::current());
    static void LogError(std::string_view message, Line from = Line::current());
    static void SetLogLevel(SDKLogLevel level) { _sdkLogLevel = level; }

    // Texts that identify a player are only shown to developers: ids, bodies, and everything in an address
    // but the server.
    static std::string Private(std::string_view text);
    static std::string Address(std::string_view address);

    static inline bool enabled = true;
    static inline bool development = false;

private:
    static inline SDKLogLevel _sdkLogLevel = SDKLogLevel::Verbose;
};

}  // namespace sdk
