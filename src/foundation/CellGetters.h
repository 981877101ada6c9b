#pragma once

#include "engine/core/DateTime.h"
#include "engine/core/Fields.h"
#include "foundation/RawTable.h"

#include <optional>
#include <string_view>

namespace foundation {

struct Range;
struct RangeF;

namespace detail {

template<class T>
T GetCell(const RawTableRow& row, std::string_view column);
std::int64_t GetEnum(const RawTableRow& row, std::string_view column, std::span<const EnumName> names,
                     std::string_view enumName);

}  // namespace detail

// A cell as a std::string, bool, int, float, double, BigInt, DateTime, Range, RangeF or an enumeration with
// names. People write the cells, so a comma is a decimal point, and "yes", "x" and "+" are true like "1".
//
// An empty cell gives `otherwise`, or is a mistake without it; for a bool it is false. A cell that can't be
// read is always a mistake.
template<class T>
T GetValue(const RawTableRow& row, std::string_view column,
           const std::optional<T>& otherwise = std::nullopt) {
    const bool given =
        std::is_same_v<T, bool> ? row.HasColumnInHeader(column) : !row.RawValue(column).empty();
    if (!given && otherwise) {
        return *otherwise;
    }
    if constexpr (NamedEnum<T>) {
        return static_cast<T>(detail::GetEnum(row, column, NamesOf(T()), CompilerName<T>()));
    } else {
        return detail::GetCell<T>(row, column);
    }
}

// A date in the format of DateTime::Parse. Here `otherwise` also replaces a cell that can't be read.
DateTime GetDateTimeUTC(const RawTableRow& row, std::string_view column, const char* format,
                        std::optional<DateTime> otherwise = std::nullopt);

// A range from one column's cell to another's; both must be filled.
Range GetRange(const RawTableRow& row, std::string_view columnWithMin, std::string_view columnWithMax);
RangeF GetRangeF(const RawTableRow& row, std::string_view columnWithMin, std::string_view columnWithMax);

}  // namespace foundation
