#pragma once

#include "foundation/ErrorHandler.h"
#include "foundation/FileLogHandler.h"
#include "foundation/LogExceptionProcessor.h"

struct Application;
struct DeviceFacts;

namespace foundation {

struct BuildInfo;

// The basis of all other services, from the first moment of a run to the last: keeps the log in files, and
// takes care of failures that nobody handled.
class Diagnostics {
public:
    // The build type is "General" or "China".
    Diagnostics(const Application& application, std::string_view buildType, const DeviceFacts& device,
                const IDeviceClock& clock, const Folder& player, const BuildInfo& build);

private:
    FileLogHandler _log;
    LogExceptionProcessor _logExceptions;

public:
    ErrorHandler errors;
};

}  // namespace foundation
