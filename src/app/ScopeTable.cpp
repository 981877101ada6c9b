#include "app/ScopeTable.h"

#include "engine/core/Expect.h"
#include "engine/core/FindIn.h"
#include "engine/core/Log.h"
#include "engine/core/Scope.h"

#include <fmt/format.h>

#include <algorithm>

namespace app {

namespace {

using Types = std::vector<const Type*>;

const Need* FirstUnmet(const Type& type, const Scope& scope, const Types& others) {
    return FindIn(type.needs, [&](const Need& need) {
        const auto meets = [&need](const Type* other) { return !need.which && other->Is(need.id); };
        return std::ranges::none_of(others, meets) && !scope.Provides(need);
    });
}

// Whatever depends on a class that is left out is left out, too.
void LeaveOutUnmet(Types& types, const Scope& scope) {
    const auto isUnmet = [&](const Type* type) {
        const Need* need = FirstUnmet(*type, scope, types);
        if (need) {
            LogError(fmt::format("{} is left out of {}: nobody provides {}", type->name, scope.Name(),
                                 need->name));
        }
        return need;
    };
    for (auto unmet = std::ranges::find_if(types, isUnmet); unmet != types.end();
         unmet = std::ranges::find_if(types, isUnmet)) {
        types.erase(unmet);
    }
}

}  // namespace

TypeList NamedIn(std::span<const std::string_view> table, const TypeList& classes) {
    TypeList named;
    for (const std::string_view name : table) {
        const auto found = std::ranges::find(classes.All(), name, &Type::ShortName);
        if (found == classes.All().end()) {
            Fail("A table names " + std::string(name) + ", which isn't there.");
        }
        named.Add(**found);
    }
    return named;
}

TypeList Without(const TypeList& classes, const TypeList& some) {
    TypeList rest;
    for (const Type* type : classes.All()) {
        if (std::ranges::count(some.All(), type) == 0) {
            rest.Add(*type);
        }
    }
    return rest;
}

void Install(Scope& scope, const TypeList& classes) {
    Types types(classes.All().begin(), classes.All().end());
    LeaveOutUnmet(types, scope);
    for (const Type* type : types) {
        scope.Add(TypeList().Add(*type));
    }
}

}  // namespace app
