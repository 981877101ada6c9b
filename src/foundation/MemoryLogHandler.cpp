#include "foundation/MemoryLogHandler.h"

#include "engine/core/Log.h"
#include "engine/device/DeviceClock.h"
#include "foundation/FileLogHandler.h"

namespace foundation {

MemoryLogHandler::MemoryLogHandler(std::string header, std::size_t maxSize, const IDeviceClock& clock)
    : _header(std::move(header)), _maxSize(maxSize) {
    Logged().Subscribe(_life,
                       [this, &clock](const LogLine& line) { Keep(ToLogLine(line, clock.LocalNow())); });
}

void MemoryLogHandler::Keep(std::string line) {
    _currentSize += line.size();
    _lines.push_back(std::move(line));
    while (_currentSize > _maxSize) {
        _currentSize -= _lines.front().size();
        _lines.pop_front();
    }
}

std::string MemoryLogHandler::GetFullLogTxt() const {
    std::string text = _header + "\n";
    for (const std::string& line : _lines) {
        text += line;
    }
    return text;
}

}  // namespace foundation
