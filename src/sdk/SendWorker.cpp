#include "sdk/SendWorker.h"

#include "sdk/EventManager.h"
#include "sdk/ISender.h"
#include "sdk/Logger.h"

#include <utility>

namespace sdk {

namespace {

std::string InSeconds(Duration interval) {
    return std::to_string(interval.ticks / Duration::perSecond) + " seconds";
}

}  // namespace

SendWorker::SendWorker(const Host& host, EventManager& events, ISender& sender, Duration minSendInterval)
    : Worker(host),
      _events(events),
      _sender(sender),
      _initialMinSendInterval(minSendInterval),
      _minSendInterval(minSendInterval) {}

Promise<> SendWorker::TickAsync() {
    const bool due = !_lastSendTime || *_lastSendTime + _minSendInterval <= Now();
    if (_paused || (!due && !_forced)) {
        co_return;
    }
    _forced = false;
    bool goOn = true;
    while (goOn && !_paused) {
        const std::optional<EventQueue::Chunk> chunk = _events.queue.TryDequeueChunk();
        if (!chunk) {
            break;
        }
        _events.queue.MoveToSentBuffer(*chunk);
        _events.SaveQueueInFile();
        goOn = Settle(*chunk, co_await _sender.SendAsync(chunk->events));
        _events.SaveQueueInFile();
    }
    _sendTimeIncreasedToTimeout = false;
    _lastSendTime = Now();
}

bool SendWorker::Settle(const EventQueue::Chunk& chunk, const SendResult& result) {
    using Outcome = SendResult::Outcome;
    if (result.outcome == Outcome::NotReady) {
        _events.queue.ReturnFromSentBuffer(chunk);
        return false;
    }
    if (result.outcome == Outcome::Delivered) {
        _events.queue.RemoveFromSentBuffer(chunk);
        OnSuccessfulSend(result.remaining);
        return true;
    }
    _events.queue.MarkChanged(chunk);
    if (result.outcome == Outcome::Failed) {
        _events.queue.RemoveFromQueueByUUID(result.invalid);
        OnTimeout();
    }
    return true;
}

void SendWorker::OnSuccessfulSend(const EventList& remainingEvents) {
    for (const EventRef& event : remainingEvents) {
        _events.queue.Enqueue(event);
    }
    if (_minSendInterval > _initialMinSendInterval) {
        _minSendInterval = _initialMinSendInterval;
        Logger::LogVerbose("SendWorker: OnSuccessfulSend. New send interval: " + InSeconds(_minSendInterval));
    }
}

void SendWorker::OnTimeout() {
    if (std::exchange(_sendTimeIncreasedToTimeout, true)) {
        return;
    }
    if (_minSendInterval <= Duration::Seconds(maxSendInterval)) {
        _minSendInterval = _minSendInterval + Duration::Seconds(30);
    }
    Logger::LogVerbose("SendWorker: OnTimeout. New send interval: " + InSeconds(_minSendInterval));
}

}  // namespace sdk
