#include "foundation/RawTable.h"

#include "engine/core/Text.h"

#include <fmt/format.h>

#include <algorithm>

namespace foundation {

namespace {

using Columns = RawTableRow::Columns;

// The place of a row in error messages: its sheet and the line there.
std::string LocationOf(std::string_view context, int row) { return fmt::format("{}[row={}]", context, row); }

bool IsBlank(std::string_view text) { return Trim(text).empty(); }

// The index of a column, or the number of columns if there is none.
std::size_t Find(const Columns& headers, std::string_view column) {
    const auto found = std::ranges::find_if(
        headers, [column](std::string_view name) { return !name.empty() && EqualIgnoreCase(name, column); });
    return static_cast<std::size_t>(found - headers.begin());
}

bool Has(const Columns& headers, std::string_view column) { return Find(headers, column) < headers.size(); }

Columns ReadHeaders(const std::string& table, CsvReader& reader) {
    std::vector<std::string> record;
    if (!reader.Next(record)) {
        throw RowValueException("The table '" + table + "' has no header");
    }
    Columns headers;
    for (const std::string& text : record) {
        const std::string_view name = Trim(text);
        if (Has(headers, name)) {
            throw RowValueException(
                fmt::format("Another column with name '{}' already exists (table '{}')", name, table));
        }
        headers.emplace_back(name);
    }
    return headers;
}

std::string Listed(const RawTable& table) {
    std::string text = table.Name() + ": ";
    for (std::size_t i = 0; i < table.Headers().size(); ++i) {
        text += fmt::format("{}[{}, {}]", i == 0 ? "" : ",", table.Headers()[i], i);
    }
    return text;
}

}  // namespace

bool RawTableRow::HasColumnInHeader(std::string_view column) const { return Has(*_headers, column); }

std::string_view RawTableRow::RawValue(std::string_view column) const {
    const std::size_t place = Find(*_headers, column);
    return place < std::min(_headers->size(), _cells.size()) ? std::string_view(_cells[place]) : "";
}

bool RawTableRow::IsEmpty() const { return std::ranges::all_of(_cells, IsBlank); }
bool RawTableRow::IsEmpty(std::string_view column) const { return IsBlank(RawValue(column)); }

RawTableRow RawTableRow::With(std::string_view column, std::string_view cell) const {
    Columns headers = *_headers;
    const std::size_t place = Find(headers, column);
    if (place == headers.size()) {
        headers.emplace_back(column);
    }
    std::vector<std::string> cells = _cells;
    cells.resize(headers.size());
    cells[place] = cell;
    return {_location, std::make_shared<const Columns>(std::move(headers)), std::move(cells)};
}

RowValueException RawTableRow::MakeError(std::string_view message) const {
    return RowValueException(fmt::format("Error at location:\n{}\n\n'{}'", _location, message));
}

RawTable::RawTable(std::string name, CsvReader sheet, Options options) : _name(std::move(name)) {
    _headers = std::make_shared<const Columns>(ReadHeaders(_name, sheet));
    for (std::vector<std::string> cells; sheet.Next(cells);) {
        _rows.emplace_back(LocationOf(_name, sheet.Line()), _headers, std::move(cells));
    }
    if (options == Options::RemoveEmptyRows) {
        std::erase_if(_rows, [](const RawTableRow& row) { return row.IsEmpty(); });
    }
}

const RawTableRow& RawTable::GetRow(int index) const {
    if (index < 0 || static_cast<std::size_t>(index) >= _rows.size()) {
        throw RowValueException(fmt::format("Row index '{}' must be in range [0..{}] (table '{}')", index,
                                            static_cast<int>(_rows.size()) - 1, _name));
    }
    return _rows[static_cast<std::size_t>(index)];
}

void RawTable::Append(const RawTable& other) {
    if (Headers() != other.Headers()) {
        throw RowValueException(
            fmt::format("Cannot append table '{}' to table '{}': different headers:\n{}\n{}", other._name,
                        _name, Listed(*this), Listed(other)));
    }
    _rows.insert(_rows.end(), other._rows.begin(), other._rows.end());
}

RawTableRow MakeRow(const std::map<std::string, std::string>& cells, std::string_view context, int index) {
    Columns headers;
    std::vector<std::string> values;
    for (const auto& [header, cell] : cells) {
        headers.push_back(header);
        values.push_back(cell);
    }
    return {LocationOf(context, index), std::make_shared<const Columns>(std::move(headers)),
            std::move(values)};
}

RawTableRow Join(const RawTableRow& row, const RawTableRow& other) {
    RawTableRow joined = row;
    for (const std::string& name : other.Headers()) {
        if (row.HasColumnInHeader(name)) {
            throw RowValueException("Cannot join rows: duplicate header name='" + name + "' found");
        }
        if (!name.empty()) {
            joined = joined.With(name, other.RawValue(name));
        }
    }
    return joined;
}

RawTableRow ToKeyValue(const RawTable& table, std::string_view keyColumn, std::string_view valueColumn) {
    for (const std::string_view column : {keyColumn, valueColumn}) {
        if (!Has(table.Headers(), column)) {
            throw RowValueException("Required column in header is not found: " + std::string(column));
        }
    }
    Columns keys;
    std::vector<std::string> values;
    for (const RawTableRow& row : table.Rows()) {
        const std::string_view key = row.RawValue(keyColumn);
        if (key.empty() || key.starts_with('~')) {
            continue;
        }
        if (Has(keys, key)) {
            throw row.MakeError("Duplicate key found in column '" + std::string(keyColumn) + "'");
        }
        keys.emplace_back(key);
        values.emplace_back(row.RawValue(valueColumn));
    }
    const std::string first = table.Rows().empty() ? "" : table.Rows()[0].Location() + " ";
    return {fmt::format("{}(key-value pairs {}={})", first, keyColumn, valueColumn),
            std::make_shared<const Columns>(std::move(keys)), std::move(values)};
}

}  // namespace foundation
