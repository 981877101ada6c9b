#include "sdk/EventQueue.h"

#include <utility>

namespace sdk {

void EventQueue::Enqueue(EventRef event) {
    _changed.insert(_currentId);
    _pending.emplace(_currentId++, std::move(event));
}

void EventQueue::Restore(EventList events) {
    std::int64_t id = -std::ssize(events);
    for (EventRef& event : events) {
        _pending.emplace(id++, std::move(event));
    }
}

std::optional<EventQueue::Chunk> EventQueue::TryDequeueChunk() const {
    if (_pending.empty()) {
        return std::nullopt;
    }
    Chunk chunk{.firstId = _pending.begin()->first};
    for (auto next = _pending.begin(); next != _pending.end() && chunk.events.size() < _maxChunkSize;
         ++next) {
        chunk.lastId = next->first;
        chunk.events.push_back(next->second);
    }
    return chunk;
}

void EventQueue::Move(const Chunk& chunk, Events& from, Events& to) {
    for (auto next = from.lower_bound(chunk.firstId); next != from.end() && next->first <= chunk.lastId;) {
        _changed.insert(next->first);
        to.insert(from.extract(next++));
    }
}

void EventQueue::ReturnAll() {
    if (!_sent.empty()) {
        ReturnFromSentBuffer({.firstId = _sent.begin()->first, .lastId = _currentId});
    }
}

void EventQueue::RemoveFromSentBuffer(const Chunk& chunk) {
    Events gone;
    Move(chunk, _sent, gone);
}

void EventQueue::RemoveFromQueueByUUID(const std::set<std::string>& uuids) {
    for (Events* events : {&_pending, &_sent}) {
        std::erase_if(*events, [&](const auto& one) {
            const bool meant = uuids.contains(one.second->Id());
            if (meant) {
                _changed.insert(one.first);
            }
            return meant;
        });
    }
}

EventList EventQueue::GetAllEvents() const {
    EventList all;
    for (const Events* events : {&_pending, &_sent}) {
        for (const auto& [id, event] : *events) {
            all.push_back(event);
        }
    }
    return all;
}

void EventQueue::MarkChanged(const Chunk& chunk) {
    for (auto next = _sent.lower_bound(chunk.firstId); next != _sent.end() && next->first <= chunk.lastId;
         ++next) {
        _changed.insert(next->first);
    }
}

std::vector<EventQueue::Change> EventQueue::TakeChanges() {
    using Place = Change::Place;
    std::vector<Change> changes;
    for (const std::int64_t id : std::exchange(_changed, {})) {
        if (const auto waiting = _pending.find(id); waiting != _pending.end()) {
            changes.push_back({id, Place::Pending, waiting->second->ToJson()});
        } else if (const auto sent = _sent.find(id); sent != _sent.end()) {
            changes.push_back({id, Place::Sent, sent->second->ToJson()});
        } else {
            changes.push_back({id, Place::Gone, ""});
        }
    }
    return changes;
}

}  // namespace sdk
