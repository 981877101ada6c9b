#pragma once

#include "engine/core/Fields.h"

#include <string>
#include <string_view>
#include <vector>

// Objects as JSON. Which classes a file may name is said by the list of types; others are refused.
//
// A value behind a pointer to an interface is written with its class in one of two forms. The reader knows
// both, and as a third the text of a sheet's cell, `CollectionItemPrice(Collection, 1, 11)`.
enum class TypeForm {
    Tagged,  // {"t": "Models.Rewards.ChestReward", "v": {...}}, in the profile
    Member,  // {"$type": "Models.Rewards.ChestReward", ...}, in the game's data
};

struct JsonStyle {
    TypeForm types = TypeForm::Member;
    bool indented = false;
    bool namedEnums = true;
};

// What was wrong, each as "shop.json:14: Goods[2].price: expected a number, found a text". The member keeps
// what it had, and the rest is read.
using JsonMistakes = std::vector<std::string>;

namespace detail {

using VisitAny = void (*)(void* object, Fields& fields);

bool ReadJson(std::string_view file, std::string_view text, const TypeList& types, VisitAny visit,
              void* object, JsonMistakes& mistakes);
std::string WriteJson(const TypeList& types, const JsonStyle& style, VisitAny visit, void* object);

}  // namespace detail

// Absent members keep their value, unknown ones are passed over. Names are compared exactly first, then
// without regard to case. False when the text is no JSON at all; nothing has changed then.
template<class T>
bool ReadJson(std::string_view file, std::string_view text, const TypeList& types, T& object,
              JsonMistakes& mistakes) {
    return detail::ReadJson(
        file, text, types, [](void* one, Fields& fields) { fields.Visit(*static_cast<T*>(one)); }, &object,
        mistakes);
}

template<class T>
std::string WriteJson(const TypeList& types, const T& object, const JsonStyle& style = {}) {
    return detail::WriteJson(
        types, style, [](void* one, Fields& fields) { fields.Visit(*static_cast<T*>(one)); },
        const_cast<T*>(&object));
}
