#pragma once

#include "engine/core/EnumName.h"

class Fields;

// Several members at once of an enumeration whose values are bits:
//
//     Flags<Zone> open = Flags<Zone>(Zone::Barn).With(Zone::Road);
//
// Files list the names of all members that are set, including those that stand for several or for none.
// Unknown names are ignored. Nothing uses it yet.
template<NamedEnum E>
class Flags {
public:
    constexpr Flags() = default;
    constexpr Flags(E member) : bits(static_cast<std::int64_t>(member)) {}

    constexpr bool Has(Flags all) const { return (bits & all.bits) == all.bits; }
    constexpr Flags With(Flags others) const { return FromBits(bits | others.bits); }
    constexpr Flags With(Flags others, bool isOn) const { return isOn ? With(others) : Remove(others); }
    constexpr Flags Remove(Flags others) const { return FromBits(bits & ~others.bits); }
    constexpr bool operator==(const Flags&) const = default;

    std::int64_t bits = 0;

private:
    static constexpr Flags FromBits(std::int64_t bits) {
        Flags flags;
        flags.bits = bits;
        return flags;
    }
};

namespace detail {
void VisitFlags(Fields& fields, std::int64_t& bits, std::span<const EnumName> names);
}

template<class E>
void VisitField(Fields& fields, Flags<E>& flags) {
    detail::VisitFlags(fields, flags.bits, NamesOf(E()));
}
