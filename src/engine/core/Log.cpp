#include "engine/core/Log.h"

#include "engine/core/Frame.h"

#include <atomic>
#include <cstdio>
#include <mutex>
#include <unordered_set>
#include <utility>

namespace {

struct Console {
    std::mutex mutex;  // guards what other threads use: the two below
    std::vector<std::string>* capture = nullptr;
    std::unordered_set<std::string> said;

    std::atomic<bool> information = true;
    Signal<const LogLine&> logged;
    bool telling = false;
};

// Never destroyed: even the last destructor may log something.
Console& TheConsole() {
    static Console& console = *new Console;
    return console;
}

void Write(const LogLine& line) {
    Console& console = TheConsole();
    std::string text(NameOf(line.level));
    text.append(line.tag.empty() ? ": " : ": [" + line.tag + "] ").append(line.text);
    const std::lock_guard lock(console.mutex);
    if (console.capture) {
        console.capture->push_back(std::move(text));
    } else {
        std::fprintf(stderr, "%s (%s)\n", text.c_str(), line.trace.c_str());
    }
}

void Tell(const LogLine& line) {
    Console& console = TheConsole();
    if (!console.telling) {
        console.telling = true;
        console.logged.Raise(line);
        console.telling = false;
    }
}

// Lines with a tag are always kept, but the console doesn't show them all.
bool IsForConsole(const LogLine& line) {
    return line.tag.empty() ||
           (line.level != LogLevel::Assert && (line.level != LogLevel::Log || TheConsole().information));
}

void Add(LogLine line) {
    if (IsForConsole(line)) {
        Write(line);
    }
    if (OnMainThread()) {
        Tell(line);
    } else {
        AtFrameEnd([line = std::move(line)] { Tell(line); });
    }
}

// The path in the repository, without "src/": "engine/core/Log.cpp", "tests/engine/core/LogTest.cpp". This
// file's own path tells where the repository is.
std::string_view PathOf(const std::source_location& place) {
    constexpr std::string_view own = __FILE__;
    constexpr std::string_view root = own.substr(0, own.rfind("src/engine/core/"));
    std::string_view file = place.file_name();
    for (const std::string_view before : {root, std::string_view("src/")}) {
        file.remove_prefix(file.starts_with(before) ? before.size() : 0);
    }
    return file;
}

void Add(LogLevel level, std::string_view text, const std::source_location& from, std::string_view tag = "") {
    const std::string line = std::string(PathOf(from)) + ":" + std::to_string(from.line());
    Add({level, std::string(text), line, std::string(tag)});
}

}  // namespace

std::string_view NameOf(LogLevel level) {
    constexpr std::string_view names[] = {"Error", "Assert", "Warning", "Log", "Exception"};
    return names[static_cast<std::size_t>(level)];
}

void LogInfo(std::string_view text, std::source_location from) {
    if (TheConsole().information) {
        Add(LogLevel::Log, text, from);
    }
}

void LogWarning(std::string_view text, std::source_location from) { Add(LogLevel::Warning, text, from); }

void LogError(std::string_view text, std::source_location from) { Add(LogLevel::Error, text, from); }

void LogException(const std::exception_ptr& error, std::string_view where) {
    Add({LogLevel::Exception, TextOf(error), std::string(where)});
}

void LogTagged(std::string_view tag, LogLevel level, std::string_view text, std::source_location from) {
    Add(level, text, from, tag);
}

void LogOnce(LogLevel level, std::string_view text, std::source_location from) {
    Console& console = TheConsole();
    bool first = false;
    {
        const std::lock_guard lock(console.mutex);
        first = console.said.emplace(text).second;
    }
    if (first) {
        Add(level, text, from);
    }
}

void ShowInformation(bool shown) { TheConsole().information = shown; }

Signal<const LogLine&>& Logged() { return TheConsole().logged; }

LogCapture::LogCapture() {
    Console& console = TheConsole();
    const std::lock_guard lock(console.mutex);
    _outer = std::exchange(console.capture, &_lines);
    console.said.clear();
}

LogCapture::~LogCapture() {
    Console& console = TheConsole();
    const std::lock_guard lock(console.mutex);
    console.capture = _outer;
}

std::vector<std::string> LogCapture::Take() {
    const std::lock_guard lock(TheConsole().mutex);
    return std::exchange(_lines, {});
}
