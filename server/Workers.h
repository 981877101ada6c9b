#pragma once

#include <httplib.h>

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

namespace server {

// The threads that answer requests. Unlike the library's own pool, this one can grow.
class Workers final : public httplib::TaskQueue {
public:
    explicit Workers(int count) {
        for (; count > 0; --count) {
            Add();
        }
    }

    void Add() {
        const std::lock_guard lock(_mutex);
        if (!_ending) {
            _threads.emplace_back([this] { Work(); });
        }
    }

    // Only newer versions of the library want `enqueue` to return whether there was room.
    using Taken = decltype(std::declval<TaskQueue>().enqueue({}));

    Taken enqueue(std::function<void()> answer) override {
        const std::lock_guard lock(_mutex);
        _waiting.push_back(std::move(answer));
        _changed.notify_one();
        return Taken(true);
    }

    void shutdown() override {
        {
            const std::lock_guard lock(_mutex);
            _ending = true;
        }
        _changed.notify_all();
        for (std::thread& thread : _threads) {
            thread.join();
        }
    }

private:
    void Work() {
        std::unique_lock lock(_mutex);
        for (;;) {
            _changed.wait(lock, [this] { return _ending || !_waiting.empty(); });
            if (_waiting.empty()) {
                return;
            }
            const std::function<void()> answer = std::move(_waiting.front());
            _waiting.pop_front();
            lock.unlock();
            answer();
            lock.lock();
        }
    }

    std::mutex _mutex;
    std::condition_variable _changed;
    std::deque<std::function<void()>> _waiting;
    std::vector<std::thread> _threads;
    bool _ending = false;
};

}  // namespace server
