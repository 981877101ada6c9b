#pragma once

#include "engine/core/BigInt.h"
#include "engine/core/DateTime.h"
#include "engine/core/Fields.h"
#include "engine/core/Geometry.h"
#include "engine/entity/Kinds.h"

#include <array>
#include <type_traits>

namespace detail {

struct Anything {
    template<class T>
    operator T() const;
};

template<class T, class... A>
constexpr std::size_t CountParts() {
    if constexpr (requires { T{A()..., Anything()}; }) {
        return CountParts<T, A..., Anything>();
    } else {
        return sizeof...(A);
    }
}

template<class T>
constexpr bool isWritable =
    std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_same_v<T, std::string> ||
    std::is_same_v<T, BigInt> || std::is_same_v<T, DateTime> || std::is_same_v<T, Duration> ||
    std::is_same_v<T, Vec2> || std::is_same_v<T, Vec2i>;
template<class T>
constexpr bool isWritable<std::vector<T>> = isWritable<T>;
template<class T>
constexpr bool isWritable<std::map<std::string, T>> = isWritable<T>;

template<class... T>
void VisitEach(Fields& fields, T&... parts) {
    constexpr std::array names{"a", "b", "c", "d", "e", "f"};
    std::size_t next = 0;
    const auto visit = [&](auto& part) {
        const char* name = sizeof...(T) == 1 ? "value" : names[next++];
        if constexpr (isWritable<std::remove_reference_t<decltype(part)>>) {
            fields(name, part);
        }
    };
    (visit(parts), ...);
}

}  // namespace detail

template<class T>
void VisitParts(void* object, Fields& fields) {
    T& it = *static_cast<T*>(object);
    constexpr std::size_t count = detail::CountParts<T>();
    static_assert(count <= 6, "name one more part here");
    if constexpr (count == 1) {
        auto& [a] = it;
        detail::VisitEach(fields, a);
    } else if constexpr (count == 2) {
        auto& [a, b] = it;
        detail::VisitEach(fields, a, b);
    } else if constexpr (count == 3) {
        auto& [a, b, c] = it;
        detail::VisitEach(fields, a, b, c);
    } else if constexpr (count == 4) {
        auto& [a, b, c, d] = it;
        detail::VisitEach(fields, a, b, c, d);
    } else if constexpr (count == 5) {
        auto& [a, b, c, d, e] = it;
        detail::VisitEach(fields, a, b, c, d, e);
    } else if constexpr (count == 6) {
        auto& [a, b, c, d, e, f] = it;
        detail::VisitEach(fields, a, b, c, d, e, f);
    }
}

// A line of the table of components: `kindOf<Timer> = KindFor<Timer>(inGame)`. The component's members are
// printed with it, except those that no text can hold, such as entities and objects of the stage.
template<class T>
Kind KindFor(unsigned places) {
    return Kind(CompilerName<T>(), places, std::is_empty_v<T> ? nullptr : VisitParts<T>);
}
