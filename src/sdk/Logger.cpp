#include "sdk/Logger.h"

#include "engine/core/Log.h"
#include "engine/device/Uri.h"

namespace sdk {

namespace {

std::string Prefixed(std::string_view message) { return "[PlatformSDK] " + std::string(message); }

}  // namespace

void Logger::LogVerbose(std::string_view message, Line from) {
    if (enabled && _sdkLogLevel >= SDKLogLevel::Verbose) {
        LogInfo(Prefixed(message), from);
    }
}

void Logger::LogWarning(std::string_view message, Line from) {
    if (enabled && _sdkLogLevel >= SDKLogLevel::Warning) {
        ::LogWarning(Prefixed(message), from);
    }
}

void Logger::LogError(std::string_view message, Line from) {
    if (enabled && _sdkLogLevel >= SDKLogLevel::Error) {
        ::LogError(Prefixed(message), from);
    }
}

std::string Logger::Private(std::string_view text) { return development ? std::string(text) : "(hidden)"; }

std::string Logger::Address(std::string_view address) {
    const std::size_t server = address.find("://");
    const std::size_t path = server == address.npos ? 0 : address.find('/', server + 3);
    return WithoutLogin(development ? address : address.substr(0, path));
}

}  // namespace sdk
