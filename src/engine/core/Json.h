#pragma once

#include "engine/core/Fields.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

// Objects as JSON. A text may name only the classes in the list of types; others are refused.
//
// A text has one of three forms, depending on its use.
//
//                                Plain                 Data                  Save
//     class behind an interface  {"$type": name, ...}  {"$type": name, ...}  {"t": tag, "v": {...}}
//     member that holds nothing  null                  left out              left out
//     enumeration with names     number                name                  number
//     BigInt                     digits                digits                bytes in Base64
//
// The reader understands all forms. Only two things depend on the form that it is given:
//
//     BigInt as a text           its digits            its digits            its bytes
//     member that nobody reads   passed over           a mistake             passed over
//
// When the text is read, a member that was left out keeps the value that its constructor gave it.
enum class JsonForm {
    Plain,  // messages and preferences
    Data,   // documents that people read, so with line breaks and blanks
    Save,   // the profile
};

// The mistakes that a reader found, each as "shop.json:14: goods[2].price: expected a number, found a text".
// The member keeps its value, and the rest is still read. An unknown class leaves an empty pointer. A caller
// that knows the place better may leave the file's name empty; the line's number is then left out, too.
using JsonMistakes = std::vector<std::string>;

// One line of a sheet. Each cell is the member that is named like its column, and an empty cell counts as
// left out. `CollectionItemPrice(Collection, 1, 11)` is a class with its values in the order of its
// From(...), `|` separates the items of a list, and `10-19` is a range.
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
// the text isn't JSON at all; the object is then unchanged.
template<class T>
bool ReadJson(std::string_view file, std::string_view text, const TypeList& types, T& object,
              JsonMistakes& mistakes, JsonForm form = JsonForm::Plain) {
    return detail::ReadJson(file, text, types, detail::VisitAs<T>, &object, mistakes, form);
}

template<class T>
void ReadRow(const SheetRow& row, const TypeList& types, T& object, JsonMistakes& mistakes) {
    detail::ReadRow(row, types, detail::VisitAs<T>, &object, mistakes);
}

// A pointer to an interface is written with the name of the class behind it, the object itself without.
template<class T>
std::string WriteJson(const TypeList& types, const T& object, JsonForm form = JsonForm::Plain) {
    return detail::WriteJson(types, form, detail::VisitAs<T>, const_cast<T*>(&object));
}
