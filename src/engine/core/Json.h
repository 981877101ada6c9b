#pragma once

#include "engine/core/Fields.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

// Objects as JSON. Which classes a text may name is said by the list of types; others are refused.
//
// What a text is for decides how it is written.
//
//                                Plain                 Data                  Save
//     class behind an interface  {"$type": name, ...}  {"$type": name, ...}  {"t": tag, "v": {...}}
//     member that holds nothing  null                  left out              left out
//     enumeration with names     number                name                  number
//     BigInt                     digits                digits                bytes in Base64
//
// The reader knows all forms, but has to be told of two things:
//
//     BigInt as a text           its digits            its digits            its bytes
//     member that nobody reads   passed over           a mistake             passed over
//
// What is left out keeps, when it is read, what its constructor gives it.
enum class JsonForm {
    Plain,  // messages and preferences
    Data,   // documents that people read, so it has lines and blanks
    Save,   // the profile
};

// What was wrong, each as "shop.json:14: goods[2].price: expected a number, found a text". The member keeps
// what it had, and the rest is read. Of a class that nobody knows remains an empty pointer. For a caller that
// knows the place better, the file's name may be empty; both are then left out.
using JsonMistakes = std::vector<std::string>;

// One line of a sheet. Each cell is the member that its column is called like, and an empty one is left out.
// `CollectionItemPrice(Collection, 1, 11)` is a class with its values in the order of its From(...), `|`
// parts the items of a list, and `10-19` is a range.
struct SheetRow {
    std::string_view file;
    int line;
    std::span<const std::string> columns;
    std::span<const std::string> cells;
};

namespace detail {

using VisitAny = void (*)(void* object, Fields& fields);

template<class T>
void VisitAs(void* object, Fields& fields) {
    fields.Visit(*static_cast<T*>(object));
}

bool ReadJson(std::string_view file, std::string_view text, const TypeList& types, VisitAny visit,
              void* object, JsonMistakes& mistakes, JsonForm form);
void ReadRow(const SheetRow& row, const TypeList& types, VisitAny visit, void* object,
             JsonMistakes& mistakes);
std::string WriteJson(const TypeList& types, JsonForm form, VisitAny visit, void* object);

}  // namespace detail

// Absent members keep their value. Names are compared exactly first, then without regard to case. False when
// the text is no JSON at all; nothing has changed then.
template<class T>
bool ReadJson(std::string_view file, std::string_view text, const TypeList& types, T& object,
              JsonMistakes& mistakes, JsonForm form = JsonForm::Plain) {
    return detail::ReadJson(file, text, types, detail::VisitAs<T>, &object, mistakes, form);
}

template<class T>
void ReadRow(const SheetRow& row, const TypeList& types, T& object, JsonMistakes& mistakes) {
    detail::ReadRow(row, types, detail::VisitAs<T>, &object, mistakes);
}

// A pointer to an interface is written with the name of its class, the object itself without.
template<class T>
std::string WriteJson(const TypeList& types, const T& object, JsonForm form = JsonForm::Plain) {
    return detail::WriteJson(types, form, detail::VisitAs<T>, const_cast<T*>(&object));
}
