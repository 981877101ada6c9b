#include "foundation/SheetImport.h"

#include "engine/core/Text.h"

#include <fmt/format.h>

#include <algorithm>

namespace foundation {

void detail::LoadObject(const RawTableRow& row, const TypeList& types, ::detail::VisitAny visit,
                        void* object) {
    JsonMistakes mistakes;
    ::detail::ReadRow({"", 0, row.Headers(), row.Cells()}, types, visit, object, mistakes);
    if (!mistakes.empty()) {
        throw row.MakeError(fmt::format("{}", fmt::join(mistakes, "\n")));
    }
}

std::string JoinParts(const RawTableRow& row, std::string_view column, int minCount) {
    if (row.IsEmpty(column) && minCount > 0) {
        throw row.MakeError(std::string(column) + " column must be non empty!");
    }
    std::string text(row.RawValue(column));
    std::ranges::replace(text, ';', ',');
    std::ranges::replace(text, '\n', ',');
    std::vector<std::string_view> parts = Split(text, ',');
    std::ranges::transform(parts, parts.begin(), Trim);
    if (static_cast<int>(parts.size()) < minCount) {
        throw row.MakeError(fmt::format("{} at least {} values required, but found only {}!", column,
                                        minCount, parts.size()));
    }
    return fmt::format("{}", fmt::join(parts, "|"));
}

std::string JoinColumns(const RawTableRow& row, std::string_view pattern, int startIndex, int minCount,
                        int maxCount) {
    std::string list;
    for (int i = 0; i < maxCount; ++i) {
        const std::string column = Fill(pattern, {std::to_string(startIndex + i)});
        if (!row.IsEmpty(column)) {
            list.append(i == 0 ? "" : "|").append(row.RawValue(column));
        } else if (i < minCount) {
            throw row.MakeError(column + " column must be non empty!");
        } else {
            break;
        }
    }
    return list;
}

}  // namespace foundation
