#include "engine/device/Notifications.h"

#include "engine/core/Log.h"
#include "engine/device/Launch.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <limits>
#include <mutex>
#include <thread>

namespace {

void ShowOnDesktop(const Notification& notification) {
    if (!Launch({"notify-send", "--", notification.title, notification.text})) {
        LogInfo("Notification: " + notification.title + ". " + notification.text);
    }
}

// The system counts in nanoseconds and so knows only some centuries around 1970.
std::chrono::system_clock::time_point SystemTime(DateTime time) {
    constexpr std::int64_t farthest = std::numeric_limits<std::int64_t>::max() / 100;
    const std::int64_t ticks = (time - DateTime::FromUnix(0)).ticks;
    return std::chrono::system_clock::time_point(
        std::chrono::nanoseconds(std::clamp(ticks, -farthest, farthest) * 100));
}

}  // namespace

struct DesktopNotifications::Thread {
    explicit Thread(Callback<void(const Notification&)> own) : show(own ? std::move(own) : ShowOnDesktop) {}

    ~Thread() {
        Change([this] { ending = true; });
        thread.join();
    }

    template<class F>
    void Change(F change) {
        {
            const std::lock_guard lock(mutex);
            change();
        }
        changed.notify_one();
    }

    void Work() {
        std::unique_lock lock(mutex);
        while (!ending) {
            if (pending.empty()) {
                changed.wait(lock);
            } else if (SystemTime(pending.front().at) > std::chrono::system_clock::now()) {
                changed.wait_until(lock, SystemTime(pending.front().at));
            } else {
                const Notification due = std::move(pending.front());
                pending.erase(pending.begin());
                lock.unlock();
                show(due);
                lock.lock();
            }
        }
    }

    Callback<void(const Notification&)> show;
    std::mutex mutex;
    std::condition_variable changed;
    std::vector<Notification> pending;  // the next one first
    bool ending = false;
    std::thread thread{[this] { Work(); }};
};

DesktopNotifications::DesktopNotifications(Callback<void(const Notification&)> show)
    : _thread(std::make_unique<Thread>(std::move(show))) {}

DesktopNotifications::~DesktopNotifications() = default;

void DesktopNotifications::Schedule(Notification notification) {
    _thread->Change([&] {
        std::vector<Notification>& pending = _thread->pending;
        std::erase_if(pending, [&](const Notification& one) { return one.id == notification.id; });
        const auto later = std::find_if(pending.begin(), pending.end(),
                                        [&](const Notification& one) { return one.at > notification.at; });
        pending.insert(later, std::move(notification));
    });
}

void DesktopNotifications::Cancel(int id) {
    _thread->Change(
        [&] { std::erase_if(_thread->pending, [id](const Notification& one) { return one.id == id; }); });
}

void DesktopNotifications::CancelAll() {
    _thread->Change([&] { _thread->pending.clear(); });
}

std::vector<Notification> DesktopNotifications::Pending() const {
    const std::lock_guard lock(_thread->mutex);
    return _thread->pending;
}
