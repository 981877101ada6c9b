#include "engine/device/Background.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

struct Background::Thread {
    void Work() {
        std::unique_lock lock(mutex);
        for (;;) {
            changed.wait(lock, [this] { return ending || !waiting.empty(); });
            if (waiting.empty()) {
                return;
            }
            Callback<void()> work = std::move(waiting.front());
            lock.unlock();
            work();
            work = {};
            lock.lock();
            waiting.pop_front();
            changed.notify_all();
        }
    }

    std::mutex mutex;
    std::condition_variable changed;
    std::deque<Callback<void()>> waiting;  // the first one is being done
    bool ending = false;
    std::thread thread{[this] { Work(); }};
};

Background::Background() : _thread(std::make_unique<Thread>()) {}

Background::~Background() {
    {
        const std::lock_guard lock(_thread->mutex);
        _thread->ending = true;
    }
    _thread->changed.notify_all();
    _thread->thread.join();
}

void Background::Add(Callback<void()> work) {
    {
        const std::lock_guard lock(_thread->mutex);
        _thread->waiting.push_back(std::move(work));
    }
    _thread->changed.notify_all();
}

void Background::Finish() {
    std::unique_lock lock(_thread->mutex);
    _thread->changed.wait(lock, [this] { return _thread->waiting.empty(); });
}
