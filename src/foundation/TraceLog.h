#pragma once

#include <fmt/ranges.h>

#include <concepts>
#include <initializer_list>
#include <source_location>
#include <string>
#include <string_view>

class Object;

namespace foundation {

// Traces calls and measures times while developers look for a fault. In players' builds it does nothing.
// Nothing uses it yet.
class TraceLog {
public:
    struct Argument {
        template<class T>
        Argument(std::string_view called, const T& value) : name(called) {
            if constexpr (std::convertible_to<T, std::string_view>) {
                text = fmt::format("'{}'", std::string_view(value));
            } else {
                text = fmt::format("{}", value);
            }
        }

        Argument(std::string_view called, const Object& value);  // shown by its name

        std::string_view name;
        std::string text;
    };

    // From inside Shop::Load, `TraceLog::Print({{"id", id}, {"name", name}});` says
    // "Shop.Load( id = 3, name = 'a' )".
    static void Print(std::initializer_list<Argument> arguments = {},
                      std::source_location from = std::source_location::current());

    // All messages of one frame become a single entry of the log. Each message comes after the frame's
    // number.
    static void Track(std::string_view message);

    // Stopwatches, by their names. Start resumes a paused one; Stop logs how long it ran and forgets it.
    static void Start(const std::string& name);
    static void Pause(const std::string& name);
    static void Stop(const std::string& name);
};

}  // namespace foundation
