#pragma once

#include "engine/core/Json.h"
#include "foundation/RawTable.h"

#include <memory>
#include <string>
#include <string_view>

namespace foundation {

// For a class that checks itself after it was read from a row. It throws any mistake as the row's error.
class IImportValidator {
public:
    virtual ~IImportValidator() = default;
    virtual void ValidateValue(const RawTableRow& row) const = 0;
};

namespace detail {

void LoadObject(const RawTableRow& row, const TypeList& types, ::detail::VisitAny visit, void* object);

template<class T>
void Validate(const RawTableRow& row, const T& object) {
    if constexpr (std::is_polymorphic_v<T>) {
        if (const auto* validator = dynamic_cast<const IImportValidator*>(&object)) {
            validator->ValidateValue(row);
        }
    }
}

}  // namespace detail

// An object read from a row: each field is the cell with its name, and an empty cell leaves the field as the
// constructor made it. SheetRow says how cells are written. Values that the sheet has elsewhere, or not at
// all, are put into the row first:
//
//     LoadObject<Quest>(row.With("_target", row.RawValue("TargetValue")), types);
//
// Throws the row's error with everything that is wrong in it.
template<class T>
T LoadObject(const RawTableRow& row, const TypeList& types) {
    T object;
    detail::LoadObject(row, types, ::detail::VisitAs<T>, &object);
    detail::Validate(row, object);
    return object;
}

// The same for a class that is known only at run time, such as from a column of the row.
template<class Interface>
std::shared_ptr<Interface> LoadObject(const RawTableRow& row, const TypeList& types, const Type& type) {
    const std::shared_ptr<void> object = type.make(nullptr);
    if (type.visit) {
        detail::LoadObject(row, types, type.visit, object.get());
    }
    auto* seen = static_cast<Interface*>(type.As(IdOf<Interface>(), object.get()));
    detail::Validate(row, *seen);
    return {object, seen};
}

// A cell's plain values, which people separated with ',', ';' or line breaks, as a list for LoadObject.
std::string JoinParts(const RawTableRow& row, std::string_view column, int minCount = 0);

// Columns such as Reward1, Reward2 and so on, up to the first empty one, as a single cell with a list. "{0}"
// stands for the number.
std::string JoinColumns(const RawTableRow& row, std::string_view pattern, int startIndex, int minCount,
                        int maxCount);

}  // namespace foundation
