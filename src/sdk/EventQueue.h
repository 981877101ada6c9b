#pragma once

#include "sdk/EventData.h"

#include <cstdint>
#include <map>
#include <optional>
#include <set>
#include <string>
#include <vector>

namespace sdk {

// The events that the server doesn't have yet, in the order in which they were tracked: those that wait, and
// those that were handed to a sender and may have got lost on the way.
class EventQueue {
public:
    // The events with these ids, some of which may be gone.
    struct Chunk {
        EventList events;
        std::int64_t firstId = 0;
        std::int64_t lastId = 0;
    };

    explicit EventQueue(std::size_t maxChunkSize) : _maxChunkSize(maxChunkSize) {}

    void Enqueue(EventRef event);
    void Restore(EventList events);  // from earlier runs, before all others. Their ids count up to -1.
    std::optional<Chunk> TryDequeueChunk() const;  // its events stay in the queue
    void MoveToSentBuffer(const Chunk& chunk) { Move(chunk, _pending, _sent); }
    void ReturnFromSentBuffer(const Chunk& chunk) { Move(chunk, _sent, _pending); }
    void ReturnAll();
    void RemoveFromSentBuffer(const Chunk& chunk);
    void RemoveFromQueueByUUID(const std::set<std::string>& uuids);  // wherever they are

    EventList GetAllEvents() const;  // those that wait come first

    // What has become of each event since the last call.
    struct Change {
        enum class Place { Pending, Sent, Gone };

        std::int64_t id;
        Place place;
        std::string json;
    };
    std::vector<Change> TakeChanges();
    void MarkChanged(const Chunk& chunk);  // because a sender stamps its events

private:
    using Events = std::map<std::int64_t, EventRef>;

    void Move(const Chunk& chunk, Events& from, Events& to);

    std::size_t _maxChunkSize;
    std::int64_t _currentId = 0;
    Events _pending;
    Events _sent;
    std::set<std::int64_t> _changed;
};

}  // namespace sdk
