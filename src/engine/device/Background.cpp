#include "engine/device/Background.h"

#include "engine/core/Log.h"

#include <chrono>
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
    std::thread thread;
};

Background::Background(double patience) : _patience(patience), _thread(std::make_shared<Thread>()) {
    _thread->thread = std::thread([thread = _thread] { thread->Work(); });
}

Background::~Background() {
    Finish(_patience);
    std::unique_lock lock(_thread->mutex);
    _thread->ending = true;
    const bool finished = _thread->waiting.empty();
    lock.unlock();
    _thread->changed.notify_all();
    finished ? _thread->thread.join() : _thread->thread.detach();
}

void Background::Add(Callback<void()> work) {
    {
        const std::lock_guard lock(_thread->mutex);
        _thread->waiting.push_back(std::move(work));
    }
    _thread->changed.notify_all();
}

void Background::Finish(double seconds) {
    std::unique_lock lock(_thread->mutex);
    const auto done = [this] { return _thread->waiting.empty(); };
    if (!_thread->changed.wait_for(lock, std::chrono::duration<double>(seconds), done)) {
        LogError("What was to be done in the background takes too long, so the program goes on without it");
    }
}
