#include "engine/device/Notifications.h"

#include "engine/core/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Launch.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <limits>
#include <mutex>
#include <set>
#include <thread>

namespace {

// The system counts in nanoseconds and so knows only a few centuries around 1970.
std::chrono::system_clock::time_point SystemTime(DateTime time) {
    constexpr std::int64_t farthest = std::numeric_limits<std::int64_t>::max() / 100;
    const std::int64_t ticks = (time - DateTime::FromUnix(0)).ticks;
    return std::chrono::system_clock::time_point(
        std::chrono::nanoseconds(std::clamp(ticks, -farthest, farthest) * 100));
}

// A moment and not a count of seconds, which would stand still while the computer sleeps. A moment that has
// passed before the timer is set would never come.
std::string TimerMoment(DateTime time) {
    using namespace std::chrono;
    const auto soonest = system_clock::now() + seconds(1);
    return "@" + std::to_string(system_clock::to_time_t(ceil<seconds>(std::max(SystemTime(time), soonest))));
}

}  // namespace

struct DesktopNotifications::Thread {
    Thread(Callback<void(const Notification&)> own, const Application& application, std::string picture)
        : show(std::move(own)),
          unitName(application.id + "-reminder-"),
          sender(application.name),
          icon(std::move(picture)) {}

    // The last orders still reach the desktop.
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
        while (!ending || !orders.empty()) {
            if (!orders.empty()) {
                const Callback<void()> order = std::move(orders.front());
                orders.pop_front();
                lock.unlock();
                order();
                lock.lock();
            } else if (pending.empty()) {
                changed.wait(lock);
            } else if (SystemTime(pending.front().at) > std::chrono::system_clock::now()) {
                changed.wait_until(lock, SystemTime(pending.front().at));
            } else {
                const Notification due = std::move(pending.front());
                pending.erase(pending.begin());
                lock.unlock();
                Show(due);
                lock.lock();
            }
        }
    }

    void Show(const Notification& due) {
        if (show) {
            show(due);
        } else if (kept.erase(due.id) == 0) {  // one that was kept is shown by the desktop
            ShowOnDesktop(due);
        }
    }

    std::vector<std::string> WordsToShow(const Notification& notification) const {
        return {"notify-send", "--app-name=" + sender, "--icon=" + icon,
                "--",          notification.title,     notification.text};
    }

    void ShowOnDesktop(const Notification& notification) const {
        if (!Launch(WordsToShow(notification))) {
            LogInfo("Notification: " + notification.title + ". " + notification.text);
        }
    }

    // Orders run in the thread: they ask another program, which takes its time.
    void Order(Callback<void()> order) {
        if (!show) {
            orders.push_back(std::move(order));
        }
    }

    void Keep(const Notification& notification) {
        if (!hasTimers) {
            return;
        }
        Forget(notification.id);
        std::vector<std::string> words{"systemd-run",
                                       "--user",
                                       "--quiet",
                                       "--collect",
                                       "--unit=" + unitName + std::to_string(notification.id),
                                       "--on-calendar=" + TimerMoment(notification.at)};
        for (std::string& word : WordsToShow(notification)) {
            words.push_back(std::move(word));
        }
        hasTimers = Run(words);
        if (hasTimers) {
            kept.insert(notification.id);
        }
    }

    void Forget(int id) {
        if (kept.erase(id) > 0) {
            StopUnits(std::to_string(id));
        }
    }

    void StopUnits(const std::string& names) const {
        Run({"systemctl", "--user", "--quiet", "stop", unitName + names + ".timer"});
    }

    void ForgetAll() {  // also those of earlier runs
        kept.clear();
        if (hasTimers) {
            StopUnits("*");
        }
    }

    const Callback<void(const Notification&)> show;
    const std::string unitName;  // each reminder is a unit of its own
    const std::string sender;
    const std::string icon;
    std::mutex mutex;
    std::condition_variable changed;
    std::vector<Notification> pending;  // the next one first
    std::deque<Callback<void()>> orders;
    bool ending = false;

    // Only for the thread itself.
    std::set<int> kept;  // by the desktop
    bool hasTimers = true;

    std::thread thread{[this] { Work(); }};
};

DesktopNotifications::DesktopNotifications(const Application& application, std::string icon)
    : _thread(std::make_unique<Thread>(Callback<void(const Notification&)>(), application, std::move(icon))) {
}
DesktopNotifications::DesktopNotifications(Callback<void(const Notification&)> show)
    : _thread(std::make_unique<Thread>(std::move(show), Application(), "")) {}

DesktopNotifications::~DesktopNotifications() = default;

void DesktopNotifications::Schedule(Notification notification) {
    _thread->Change([&] {
        std::vector<Notification>& pending = _thread->pending;
        std::erase_if(pending, [&](const Notification& one) { return one.id == notification.id; });
        const auto later = std::find_if(pending.begin(), pending.end(),
                                        [&](const Notification& one) { return one.at > notification.at; });
        _thread->Order([thread = _thread.get(), notification] { thread->Keep(notification); });
        pending.insert(later, std::move(notification));
    });
}

void DesktopNotifications::Cancel(int id) {
    _thread->Change([&] {
        std::erase_if(_thread->pending, [id](const Notification& one) { return one.id == id; });
        _thread->Order([thread = _thread.get(), id] { thread->Forget(id); });
    });
}

void DesktopNotifications::CancelAll() {
    _thread->Change([&] {
        _thread->pending.clear();
        _thread->Order([thread = _thread.get()] { thread->ForgetAll(); });
    });
}

std::vector<Notification> DesktopNotifications::Pending() const {
    const std::lock_guard lock(_thread->mutex);
    return _thread->pending;
}
