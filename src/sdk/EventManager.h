#pragma once

#include "sdk/EventLocalStorage.h"
#include "sdk/EventQueue.h"

namespace sdk {

struct Host;

// Takes the events and keeps them, in memory and in the stash, until the server has them.
class EventManager {
public:
    EventManager(const Host& host, std::size_t chunkSize);

    // Done when the queue holds what earlier runs left behind. Events that are two weeks old are dropped.
    const Promise<>& Restored() const { return _restored; }

    void SendEvent(EventData event);
    void SaveQueueInFile();

    EventQueue queue;

private:
    Promise<> RestoreQueueFromFile();
    bool IsTooOld(const EventData& event) const;

    const Host& _host;
    EventLocalStorage _localStorage;
    Promise<> _restored;

public:
    Lifetime life;
};

}  // namespace sdk
