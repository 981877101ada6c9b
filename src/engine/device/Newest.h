#pragma once

#include <mutex>
#include <optional>
#include <utility>

// Takes something to another thread that only needs the newest of it: a value that still waits there gives
// its place to the next one.
template<class T>
class Newest {
public:
    // True when nothing was waiting, so somebody has to be sent for it.
    bool Put(T value) {
        const std::lock_guard lock(_mutex);
        return !std::exchange(_value, std::move(value));
    }

    T Take() {
        const std::lock_guard lock(_mutex);
        return *std::exchange(_value, std::nullopt);
    }

private:
    std::mutex _mutex;
    std::optional<T> _value;
};
