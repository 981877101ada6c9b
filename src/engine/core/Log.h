#pragma once

#include "engine/core/Signal.h"

#include <exception>
#include <source_location>
#include <string>
#include <string_view>
#include <vector>

// What the program tells its developers. The numbers are those of the log files.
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

// For what is looked up in log files under a name of its own. It is never dropped there; the console leaves
// out what is an assertion, or information while that is switched off.
void LogTagged(std::string_view tag, LogLevel level, std::string_view text,
               std::source_location from = std::source_location::current());

// For faults in data, which would be met again in every frame: the same text is said once in a run.
void LogOnce(LogLevel level, std::string_view text,
             std::source_location from = std::source_location::current());

// What is switched off is dropped at once and reaches nobody.
void ShowInformation(bool shown);

// Every line, always on the main thread; those of other threads come at the end of the frame. What a handler
// logs itself only goes to the console.
Signal<const LogLine&>& Logged();

// While it lives, lines stand here and not on the console.
class LogCapture {
public:
    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;

    // Each line as "Warning: text", and forgets them.
    std::vector<std::string> Take();

private:
    std::vector<std::string> _lines;
    std::vector<std::string>* _outer;  // of the capture around this one
};
