#pragma once

#include "engine/core/Signal.h"

#include <exception>
#include <source_location>
#include <string>
#include <string_view>
#include <vector>

// Messages for developers. The numbers are those of the log files.
enum class LogLevel { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };
std::string_view NameOf(LogLevel level);

struct LogLine {
    LogLevel level;
    std::string text;
    std::string trace;     // the line of code that said it, or the function that failed
    std::string tag = {};  // of LogTagged
};

void LogInfo(std::string_view text, std::source_location from = std::source_location::current());
void LogWarning(std::string_view text, std::source_location from = std::source_location::current());
void LogError(std::string_view text, std::source_location from = std::source_location::current());
void LogException(const std::exception_ptr& error, std::string_view where);

// For lines that are looked up in log files by their tag. They are never dropped there; the console leaves
// out assertions, and also information while that is switched off.
void LogTagged(std::string_view tag, LogLevel level, std::string_view text,
               std::source_location from = std::source_location::current());

// For faults in data, which would come up again in every frame: the same text is logged once in a run.
void LogOnce(LogLevel level, std::string_view text,
             std::source_location from = std::source_location::current());

// While it is switched off, LogInfo drops its lines at once, and they reach nobody.
void ShowInformation(bool shown);

// Raised for every line, always on the main thread; lines of other threads come at the end of the frame. What
// a handler itself logs goes only to the console.
Signal<const LogLine&>& Logged();

// While it lives, it collects the lines, and the console shows none.
class LogCapture {
public:
    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;

    // Returns the lines, each as "Warning: text", and forgets them.
    std::vector<std::string> Take();

private:
    std::vector<std::string> _lines;
    std::vector<std::string>* _outer;  // of the capture around this one
};
