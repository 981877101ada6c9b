#pragma once

#include "engine/core/Lifetime.h"

#include <cstddef>
#include <deque>
#include <string>

class IDeviceClock;

namespace foundation {

// Keeps the latest lines that are logged while it lives, for a report that a player sends at once. Nothing
// uses it yet.
class MemoryLogHandler {
public:
    // The size counts the bytes of the lines. When there is no more room, the oldest go.
    MemoryLogHandler(std::string header, std::size_t maxSize, const IDeviceClock& clock);

    std::string GetFullLogTxt() const;  // the header, then the lines as log files have them
    std::size_t CurrentSize() const { return _currentSize; }

private:
    void Keep(std::string line);

    std::string _header;
    std::size_t _maxSize;
    std::size_t _currentSize = 0;
    std::deque<std::string> _lines;
    Lifetime _life;
};

}  // namespace foundation
