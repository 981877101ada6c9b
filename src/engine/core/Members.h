#pragma once

#include "engine/core/Json.h"

#include <optional>
#include <string>

// One field of an object by the name that it has in files. In code that knows the class, a pointer to the
// member does the same and is faster.
namespace detail {

template<class T>
struct Member {
    void Visit(Fields& fields) { fields(name, value); }

    std::string name;
    std::optional<T> value;
};

}  // namespace detail

// Nothing when there is no such field, or when it is of another kind.
template<class T, class Object>
std::optional<T> GetFieldValue(const Object& object, std::string name, const TypeList& types = {}) {
    detail::Member<T> member{std::move(name), {}};
    JsonMistakes mistakes;
    ReadJson("", WriteJson(types, object), types, member, mistakes);
    return member.value;
}

// False when that field can't take the value.
template<class T, class Object>
bool SetFieldValue(Object& object, std::string name, T value, const TypeList& types = {}) {
    const bool known = GetFieldValue<T>(object, name, types).has_value();
    JsonMistakes mistakes;
    const detail::Member<T> member{std::move(name), std::move(value)};
    return known && ReadJson("", WriteJson(types, member), types, object, mistakes) && mistakes.empty();
}
