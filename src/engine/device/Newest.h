#pragma once

#include <mutex>
#include <optional>
#include <utility>

// Hands values to another thread that needs only the newest: one that is still waiting is replaced by the
// next.
template<class T>
class Newest {
public:
    // True when nothing was waiting: the caller then has to tell the other thread to take this value.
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
