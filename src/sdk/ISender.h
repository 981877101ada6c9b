#pragma once

#include "engine/core/Promise.h"
#include "sdk/EventData.h"

#include <set>
#include <string>

namespace sdk {

// The result of sending a chunk of events.
struct SendResult {
    enum class Outcome {
        Delivered,
        Failed,
        Kept,      // on purpose: they are for the next run
        NotReady,  // none of them can be sent yet
    };

    Outcome outcome;
    EventList remaining = {};            // if delivered: what did not fit or is not ready
    std::set<std::string> invalid = {};  // if failed: the ids of events that the server will never take
};

// Sends events to the server, or keeps them for the next run. It never throws.
class ISender {
public:
    virtual ~ISender() = default;

    virtual Promise<SendResult> SendAsync(EventList events) = 0;
};

}  // namespace sdk
