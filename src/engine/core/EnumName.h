#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <span>
#include <string_view>
#include <type_traits>

// The names of an enumeration's members. An enumeration that is read, written or shown by name has beside it:
//
//     constexpr EnumName modeNames[] = {{"Single", 0}, {"Max", 1}};
//     constexpr std::span<const EnumName> NamesOf(UpgradeMode) { return modeNames; }
struct EnumName {
    std::string_view name;
    std::int64_t value;
};

template<class E>
concept NamedEnum = std::is_enum_v<E> && requires(E value) {
    { NamesOf(value) } -> std::convertible_to<std::span<const EnumName>>;
};

// Null when there is none. A text may be a name in any letter case, or a member's number.
const EnumName* FindName(std::span<const EnumName> names, std::int64_t value);
const EnumName* FindName(std::span<const EnumName> names, std::string_view text);

// Empty for a value without a name.
template<NamedEnum E>
std::string_view NameOf(E value) {
    const EnumName* name = FindName(NamesOf(value), static_cast<std::int64_t>(value));
    return name ? name->name : "";
}

template<NamedEnum E>
std::optional<E> ToEnum(std::string_view text) {
    const EnumName* name = FindName(NamesOf(E()), text);
    return name ? std::optional(static_cast<E>(name->value)) : std::nullopt;
}
