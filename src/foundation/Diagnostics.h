#pragma once

#include "foundation/ErrorHandler.h"
#include "foundation/FileLogHandler.h"
#include "foundation/LogExceptionProcessor.h"

struct Application;
struct DeviceFacts;

namespace foundation {

struct BuildInfo;

// What stands under all other services, from the first moment of a run to the last: what is logged is kept in
// files, and failures that nobody handled are looked after.
class Diagnostics {
public:
    // The kind of build is "General" or "China".
    Diagnostics(const Application& application, std::string_view buildType, const DeviceFacts& device,
                const IDeviceClock& clock, const Folder& player, const BuildInfo& build);

private:
    FileLogHandler _log;
    LogExceptionProcessor _logExceptions;

public:
    ErrorHandler errors;
};

}  // namespace foundation
