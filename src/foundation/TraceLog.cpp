#include "foundation/TraceLog.h"

#include "engine/core/Frame.h"
#include "engine/core/Log.h"
#include "engine/stage/Object.h"

#include <chrono>
#include <map>
#include <optional>

namespace foundation {

namespace {

#ifdef NDEBUG
constexpr bool works = false;
#else
constexpr bool works = true;
#endif

using Time = std::chrono::steady_clock;

struct Watch {
    void Pause() {
        elapsed += started ? Time::now() - *started : Time::duration();
        started.reset();
    }

    Time::duration elapsed{};
    std::optional<Time::time_point> started;
};

std::map<std::string, Watch> watches;
std::string tracks;  // of this frame

// "Shop.Load" out of "void shop::Shop::Load(int, std::string)".
std::string ShortName(std::string_view function) {
    constexpr std::string_view unnamed = "(anonymous namespace)::";
    const std::size_t begin = function.find(unnamed);
    function.remove_prefix(begin == function.npos ? 0 : begin + unnamed.size());
    function = function.substr(0, function.find('('));
    function.remove_prefix(function.rfind(' ') + 1);
    const std::size_t method = function.rfind("::");
    if (method == function.npos) {
        return std::string(function);
    }
    const std::string_view owner = function.substr(0, method);
    return fmt::format("{}.{}", owner.substr(owner.rfind(':') + 1), function.substr(method + 2));
}

// Null for one that nobody has started.
Watch* Find(const std::string& name) {
    const auto found = watches.find(name);
    if (found == watches.end()) {
        LogError("Timer with message '" + name + "' not found");
        return nullptr;
    }
    return &found->second;
}

}  // namespace

TraceLog::Argument::Argument(std::string_view called, const Object& value) : name(called), text(value.name) {}

void TraceLog::Print(std::initializer_list<Argument> arguments, std::source_location from) {
    if (works) {
        std::string list;
        for (const Argument& argument : arguments) {
            list += fmt::format("{} {} = {}", list.empty() ? "" : ",", argument.name, argument.text);
        }
        LogInfo(fmt::format("{}({}{})", ShortName(from.function_name()), list, list.empty() ? "" : " "),
                from);
    }
}

void TraceLog::Track(std::string_view message) {
    if (works) {
        if (tracks.empty()) {
            AtFrameEnd([] { LogError(std::exchange(tracks, {})); });
        }
        tracks += fmt::format("{}{} {}", tracks.empty() ? "" : "\n", FrameNumber(), message);
    }
}

void TraceLog::Start(const std::string& name) {
    if (works) {
        Watch& watch = watches[name];
        watch.Pause();
        watch.started = Time::now();
    }
}

void TraceLog::Pause(const std::string& name) {
    if (Watch* watch = works ? Find(name) : nullptr) {
        watch->Pause();
    }
}

void TraceLog::Stop(const std::string& name) {
    if (Watch* watch = works ? Find(name) : nullptr) {
        watch->Pause();
        const auto elapsed = std::chrono::duration_cast<std::chrono::milliseconds>(watch->elapsed);
        LogInfo(fmt::format("{} : {}ms", name, elapsed.count()));
        watches.erase(name);
    }
}

}  // namespace foundation
