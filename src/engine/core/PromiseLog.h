#pragma once

#include "engine/core/Log.h"
#include "engine/core/Promise.h"

// These log a message now and return the promise: `return Log(_web.Send(request), "Asking for prices");`. How
// it ends is not logged.

template<std::derived_from<AnyPromise> P>
P Log(P promise, std::string_view message, std::source_location from = std::source_location::current()) {
    LogInfo(message, from);
    return promise;
}

template<std::derived_from<AnyPromise> P>
P LogWarning(P promise, std::string_view message,
             std::source_location from = std::source_location::current()) {
    LogWarning(message, from);
    return promise;
}

template<std::derived_from<AnyPromise> P>
P LogError(P promise, std::string_view message, std::source_location from = std::source_location::current()) {
    LogError(message, from);
    return promise;
}
