#include "sdk/EventManager.h"

#include "engine/core/DateTime.h"
#include "engine/device/DeviceClock.h"
#include "sdk/Host.h"

#include <set>
#include <utility>

namespace sdk {

EventManager::EventManager(const Host& host, std::size_t chunkSize)
    : queue(chunkSize), _host(host), _localStorage(host.folder, host.background) {
    _restored = RestoreQueueFromFile();
}

Promise<> EventManager::RestoreQueueFromFile() {
    EventList events = co_await _localStorage.LoadFromFile();
    std::set<std::string> old;
    for (const EventRef& event : events) {
        if (IsTooOld(*event)) {
            old.insert(event->Id());
        }
    }
    queue.Restore(std::move(events));
    queue.RemoveFromQueueByUUID(old);
    SaveQueueInFile();
}

// Old statistics are dropped at a restart, even if there was never a network to send them.
bool EventManager::IsTooOld(const EventData& event) const {
    constexpr int mostDays = 13;  // that unsent statistics are kept
    const std::optional<DateTime> tracked = DateTime::Parse(event.Text("generated_at"));
    return tracked && (_host.deviceClock.Now() - *tracked).Split().days > mostDays;
}

void EventManager::SendEvent(EventData event) {
    queue.Enqueue(std::make_shared<EventData>(std::move(event)));
    SaveQueueInFile();
}

void EventManager::SaveQueueInFile() { _localStorage.SaveToFile(queue.TakeChanges()); }

}  // namespace sdk
