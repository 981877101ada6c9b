#include "sdk/FileSender.h"

#include "engine/core/Clock.h"
#include "engine/device/DeviceClock.h"
#include "sdk/AppKnowledge.h"

namespace sdk {

void Stamp(const EventList& events, const AppKnowledge& knowledge) {
    const std::string playerId = knowledge.PlayerId();
    for (const EventRef& event : events) {
        event->Stamp(knowledge.sessionId, playerId, knowledge.host.deviceClock.Now());
    }
}

Promise<SendResult> FileSender::SendAsync(EventList events) {
    co_await _knowledge.host.clock.Real(.1);
    Stamp(events, _knowledge);
    co_return {SendResult::Outcome::Kept};
}

}  // namespace sdk
