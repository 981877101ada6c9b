#include "foundation/FileLogHandler.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"

#include <fmt/format.h>

namespace foundation {

namespace {

constexpr Duration oneDay{Duration::secondsInDay * Duration::perSecond};  // how long old log files are kept
constexpr Duration oneMinute{60 * Duration::perSecond};  // until a log that failed is tried again

}  // namespace

FileLogHandler::FileLogHandler(Settings settings, std::string header, const IDeviceClock& clock)
    : _settings(std::move(settings)), _header(std::move(header)), _clock(clock), _start(clock.Now()) {
    RemoveOldFiles();
    SwitchToNewFile();
    Logged().Subscribe(_life, [this](const LogLine& line) { Log(line); });
}

void FileLogHandler::RemoveOldFiles() const {
    for (const std::string& name : _settings.folder.List()) {
        if (name.starts_with(_settings.fileName + "_") && name.ends_with(".log") &&
            _start - _settings.folder.ChangedAt(name).value_or(_start).Midnight() > oneDay) {
            _settings.folder.Remove(name);
        }
    }
}

void FileLogHandler::SwitchToNewFile() {
    const DateTime::Parts start = _start.Split();
    _file = fmt::format("{}_{:04}_{:02}_{:02}_{:02}_{:02}_{:02}_{}.log", _settings.fileName, start.year,
                        start.month, start.day, start.hour, start.minute, start.second, ++_fileIndex);
    _sumLength = 0;
    _broken = false;
    AddText(_header);
}

void FileLogHandler::Log(const LogLine& line) {
    if (_broken && _clock.SinceBoot() - _brokenSince >= oneMinute) {
        SwitchToNewFile();
    }
    if (_broken) {
        return;
    }
    AddText(ToLogLine(line, _clock.LocalNow()));
    if (!_broken && _sumLength > _settings.maxFileSize) {
        SwitchToNewFile();
    }
}

void FileLogHandler::AddText(std::string_view text) {
    _sumLength += CountCharacters(text);
    if (!_settings.folder.Append(_file, text)) {  // which says why on the console
        _broken = true;
        _brokenSince = _clock.SinceBoot();
    }
}

std::string ToLogLine(const LogLine& line, DateTime localTime) {
    const DateTime::Parts time = localTime.Split();
    const std::string message = line.tag.empty() ? line.text + "\n" + line.trace : line.text;
    return fmt::format("[{:04}-{:02}-{:02} {:02}:{:02}:{:02}] [{}] [{}] {}\n", time.year, time.month,
                       time.day, time.hour, time.minute, time.second, line.tag.empty() ? "Engine" : line.tag,
                       NameOf(line.level), message);
}

}  // namespace foundation
