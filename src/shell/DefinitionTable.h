#pragma once

#include "engine/core/Json.h"

#include <memory>
#include <string_view>
#include <vector>

namespace shell {

// One line of the list of tables: the class, and the address of the document that holds it.
struct DefinitionTable {
    using ReadInto = bool (*)(void* table, std::string_view file, std::string_view text,
                              const TypeList& types, JsonMistakes& mistakes);

    ClassId id;  // of the object that the holder gives
    std::string_view address;
    bool isSeries;  // made of all documents whose addresses begin like this
    std::shared_ptr<void> (*make)();
    ReadInto read;  // false when the text isn't JSON at all
    void (*visit)(void* table, Fields& fields);
};

// A document that is one object.
template<class T>
constexpr DefinitionTable One(std::string_view address) {
    return {
        IdOf<T>(),
        address,
        false,
        []() -> std::shared_ptr<void> { return std::make_shared<T>(); },
        [](void* table, std::string_view file, std::string_view text, const TypeList& types,
           JsonMistakes& mistakes) { return ReadJson(file, text, types, *static_cast<T*>(table), mistakes); },
        [](void* table, Fields& fields) { fields.Visit(*static_cast<T*>(table)); }};
}

// A document that is a list of objects.
template<class T>
constexpr DefinitionTable List(std::string_view address) {
    return One<std::vector<T>>(address);
}

// One document for each object.
template<class T>
constexpr DefinitionTable Series(std::string_view address) {
    DefinitionTable table = List<T>(address);
    table.isSeries = true;
    table.read = [](void* list, std::string_view file, std::string_view text, const TypeList& types,
                    JsonMistakes& mistakes) {
        return ReadJson(file, text, types, static_cast<std::vector<T>*>(list)->emplace_back(), mistakes);
    };
    return table;
}

}  // namespace shell
