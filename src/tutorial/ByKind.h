#pragma once

#include "engine/core/Expect.h"
#include "engine/core/Needs.h"

#include <type_traits>
#include <typeinfo>

class Scope;

namespace tutorial {

// A table that finds the function for a record by the record's class. Such a function takes something from
// its caller, then the record, then what it needs from the scope:
//
//     Promise<> RunWait(Lifetime&, const Wait& action, Clock& clock);
//     constexpr ByKind<Promise<>, Lifetime, ITutorialActionNode> table[] = {For<RunWait>(), ...};
template<class R, class First, class Base>
struct ByKind {
    const std::type_info* kind;
    R (*call)(Scope& scope, First& first, const Base& record);
};

template<auto function>
struct Bound;

template<class R, class First, class Record, class... Needed, R (*function)(First&, const Record&, Needed...)>
struct Bound<function> {
    template<class Base>
    static R Call(Scope& scope, First& first, const Base& record) {
        return function(first, static_cast<const Record&>(record),
                        Argument<std::remove_cvref_t<Needed>>::Take(scope)...);
    }

    template<class Base>
    constexpr operator ByKind<R, First, Base>() const {
        return {&typeid(Record), &Call<Base>};
    }
};

template<auto function>
constexpr Bound<function> For() {
    return {};
}

// Calls the function for this record.
template<class R, class First, class Base, std::size_t size>
R CallFor(const Base& record, const ByKind<R, First, Base> (&table)[size], Scope& scope, First& first) {
    for (const auto& row : table) {
        if (*row.kind == typeid(record)) {
            return row.call(scope, first, record);
        }
    }
    Fail("The tutorial has no function for a " + ShortNameOf(typeid(record)) + ".");
}

}  // namespace tutorial
