#pragma once

#include <fmt/ranges.h>

#include <concepts>
#include <initializer_list>
#include <source_location>
#include <string>
#include <string_view>

class Object;

namespace foundation {

// Follows calls and takes times while something is being looked for. In players' builds it does nothing.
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

        Argument(std::string_view called, const Object& value);  // which has a name

        std::string_view name;
        std::string text;
    };

    // From inside Shop::Load, `TraceLog::Print({{"id", id}, {"name", name}});` says
    // "Shop.Load( id = 3, name = 'a' )".
    static void Print(std::initializer_list<Argument> arguments = {},
                      std::source_location from = std::source_location::current());

    // All that one frame has to tell, as a single line of the log. Each message stands behind the frame's
    // number.
    static void Track(std::string_view message);

    // A watch by its name. One that was paused goes on; the stop says how long it ran and forgets it.
    static void Start(const std::string& name);
    static void Pause(const std::string& name);
    static void Stop(const std::string& name);
};

}  // namespace foundation
