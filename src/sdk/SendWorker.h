#pragma once

#include "sdk/EventQueue.h"
#include "sdk/Worker.h"

#include <optional>

namespace sdk {

class EventManager;
class ISender;
struct SendResult;

// Empties the queue from time to time, chunk by chunk. While the server fails, the worker waits longer; a
// chunk that the server didn't take is sent in the next run.
class SendWorker final : public Worker {
public:
    SendWorker(const Host& host, EventManager& events, ISender& sender, Duration minSendInterval);

    void ForceSendNextTick() { _forced = true; }
    void Pause() { _paused = true; }
    void Unpause() { _paused = false; }

private:
    // Seconds between two attempts while the server fails; the last step may go beyond.
    static constexpr double maxSendInterval = 300;

    Promise<> TickAsync() override;
    bool Settle(const EventQueue::Chunk& chunk, const SendResult& result);  // whether to go on
    void OnSuccessfulSend(const EventList& remainingEvents);
    void OnTimeout();

    EventManager& _events;
    ISender& _sender;
    const Duration _initialMinSendInterval;
    Duration _minSendInterval;
    std::optional<Duration> _lastSendTime;
    bool _forced = false;
    bool _paused = false;
    bool _sendTimeIncreasedToTimeout = false;  // since the queue was empty
};

}  // namespace sdk
