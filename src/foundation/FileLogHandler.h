#pragma once

#include "engine/core/Lifetime.h"
#include "engine/device/DeviceClock.h"
#include "engine/device/Folder.h"

#include <cstddef>
#include <string>

struct LogLine;

namespace foundation {

// Writes everything that is logged into a file, so that a player can send it. A full file is followed by the
// next one; each begins with the header. Files of earlier days are removed at the start.
class FileLogHandler {
public:
    struct Settings {
        Folder folder;
        std::string fileName;                 // the time of the start and a number are added
        std::size_t maxFileSize = 2'097'152;  // how big a log file grows, in characters
    };

    FileLogHandler(Settings settings, std::string header, const IDeviceClock& clock);

private:
    void RemoveOldFiles() const;
    void SwitchToNewFile();
    void Log(const LogLine& line);
    void AddText(std::string_view text);

    Settings _settings;
    std::string _header;
    const IDeviceClock& _clock;
    DateTime _start;
    int _fileIndex = 0;
    std::string _file;
    std::size_t _sumLength = 0;
    bool _broken = false;  // by a full disk, for example: a new file is tried once a minute
    Duration _brokenSince;
    Lifetime _life;
};

// "[2026-01-09 09:00:00] [Engine] [Error] No such picture: cow"
std::string ToLogLine(const LogLine& line, DateTime localTime);

}  // namespace foundation
