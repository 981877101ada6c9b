#pragma once

#include "engine/core/Expect.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <optional>
#include <string>
#include <type_traits>

// Maps from anything to a number, taken as tables of amounts: what a player owns, what a thing costs. Nothing
// uses these functions yet.
namespace foundation {

template<class Map>
auto ValuesSum(const Map& amounts) {
    using Amount = typename Map::mapped_type;
    std::conditional_t<std::is_integral_v<Amount>, std::int64_t, Amount> sum{};
    for (const auto& [key, amount] : amounts) {
        sum += amount;
    }
    return sum;
}

// The same keys with the same amounts, give or take epsilon.
template<class Map>
bool EqualValues(const Map& a, const Map& b, typename Map::mapped_type epsilon = {}) {
    const auto isIn = [&](const auto& entry) {
        const auto other = b.find(entry.first);
        return other != b.end() && std::abs(entry.second - other->second) <= epsilon;
    };
    return a.size() == b.size() && std::ranges::all_of(a, isIn);
}

template<class Map>
void AddValues(Map& to, const Map& amounts) {
    for (const auto& [key, amount] : amounts) {
        to[key] += amount;
    }
}

// A missing key starts at `otherwise`. Without that value, a missing key fails and changes nothing.
template<class Map>
void SubtractValues(Map& from, const Map& amounts,
                    std::optional<typename Map::mapped_type> otherwise = std::nullopt) {
    const auto isThere = [&](const auto& entry) { return from.contains(entry.first); };
    Expect(otherwise || std::ranges::all_of(amounts, isThere), "Only what is there can be taken.");
    for (const auto& [key, amount] : amounts) {
        from.try_emplace(key, otherwise.value_or(0)).first->second -= amount;
    }
}

template<class Map>
std::string ToPrettyString(const Map& amounts) {  // [('eggs', '2'), ('milk', '1')]
    std::string text;
    for (const auto& [key, amount] : amounts) {
        text += fmt::format("{}('{}', '{}')", text.empty() ? "" : ", ", key, amount);
    }
    return "[" + text + "]";
}

}  // namespace foundation
