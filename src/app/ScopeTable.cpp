#include "app/ScopeTable.h"

#include "engine/core/Log.h"
#include "engine/core/Text.h"

#include <algorithm>

namespace app {

namespace {

using Types = std::vector<const Type*>;

const Type* FindByName(std::string_view name, const TypeList& classes) {
    const auto found = std::ranges::find(classes.All(), name, &Type::ShortName);
    return found == classes.All().end() ? nullptr : *found;
}

const Need* FirstUnmet(const Type& type, const Scope& scope, const Types& others) {
    const auto unmet = std::ranges::find_if(type.needs, [&](const Need& need) {
        const auto meets = [&need](const Type* other) { return !need.which && other->Is(need.id); };
        return std::ranges::none_of(others, meets) && !scope.Provides(need);
    });
    return unmet == type.needs.end() ? nullptr : &*unmet;
}

// Whatever stands on one that is left out is left out, too.
void LeaveOutUnmet(Types& types, const Scope& scope) {
    const auto isUnmet = [&](const Type* type) {
        const Need* need = FirstUnmet(*type, scope, types);
        if (need) {
            LogError(
                Fill("{0} is left out of {1}: nobody provides {2}", {type->name, scope.Name(), need->name}));
        }
        return need;
    };
    for (auto unmet = std::ranges::find_if(types, isUnmet); unmet != types.end();
         unmet = std::ranges::find_if(types, isUnmet)) {
        types.erase(unmet);
    }
}

Scope::As HowIn(std::span<const Member> table, const Type& type) {
    const auto line = std::ranges::find(table, type.ShortName(), &Member::name);
    return line == table.end() ? Scope::As::MadeOnUse : line->how;
}

}  // namespace

TypeList NamedIn(std::span<const Member> table, const TypeList& classes) {
    TypeList named;
    for (const Member& member : table) {
        if (const Type* type = FindByName(member.name, classes)) {
            named.Add(*type);
        }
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

void Install(Scope& scope, std::span<const Member> table, const TypeList& classes) {
    const TypeList named = NamedIn(table, classes);
    const TypeList others = Without(classes, named);
    Types types(named.All().begin(), named.All().end());
    types.insert(types.end(), others.All().begin(), others.All().end());
    LeaveOutUnmet(types, scope);
    for (const Type* type : types) {
        scope.Add(*type, HowIn(table, *type));
    }
}

}  // namespace app
