#pragma once

#include "engine/core/Csv.h"

#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace foundation {

// A mistake in a sheet. Its text begins with the place.
class RowValueException : public std::runtime_error {
public:
    using runtime_error::runtime_error;
};

// One row of a sheet. Its cells are found by the names of their columns, in any letter case.
class RawTableRow {
public:
    using Columns = std::vector<std::string>;

    RawTableRow(std::string location, std::shared_ptr<const Columns> headers, std::vector<std::string> cells)
        : _location(std::move(location)), _headers(std::move(headers)), _cells(std::move(cells)) {}

    const std::string& Location() const { return _location; }
    const Columns& Headers() const { return *_headers; }
    const std::vector<std::string>& Cells() const { return _cells; }  // may be fewer or more than the columns

    bool HasColumnInHeader(std::string_view column) const;
    std::string_view RawValue(std::string_view column) const;  // also empty when there is no such column

    bool IsEmpty() const;  // blanks count as nothing
    bool IsEmpty(std::string_view column) const;

    // The same row with another cell in that column. The column may be new.
    RawTableRow With(std::string_view column, std::string_view cell) const;

    RowValueException MakeError(std::string_view message) const;

private:
    std::string _location;
    std::shared_ptr<const Columns> _headers;  // shared by all rows of a table
    std::vector<std::string> _cells;
};

// A sheet whose first row names its columns. A column without a name is a place for remarks.
class RawTable {
public:
    enum class Options { None, RemoveEmptyRows };  // rows with cells that are all blank

    RawTable(std::string name, std::string_view sheet) : RawTable(std::move(name), CsvReader(sheet)) {}
    RawTable(std::string name, CsvReader sheet, Options options = Options::None);

    const std::string& Name() const { return _name; }
    const RawTableRow::Columns& Headers() const { return *_headers; }
    const std::vector<RawTableRow>& Rows() const& { return _rows; }
    std::vector<RawTableRow> Rows() && { return std::move(_rows); }  // for a loop over a temporary table
    const RawTableRow& GetRow(int index) const;  // a wrong index is a mistake in the sheet

    void Append(const RawTable& other);  // with the same columns

private:
    std::string _name;
    std::shared_ptr<const RawTableRow::Columns> _headers;
    std::vector<RawTableRow> _rows;
};

// A row that is in no sheet, made from columns and their cells.
RawTableRow MakeRow(const std::map<std::string, std::string>& cells, std::string_view context = "",
                    int index = 0);

// Two rows side by side as one, with the location of the first.
RawTableRow Join(const RawTableRow& row, const RawTableRow& other);

// A sheet of keys and values as one row whose columns are the keys. A key that begins with "~" is a remark.
RawTableRow ToKeyValue(const RawTable& table, std::string_view keyColumn, std::string_view valueColumn);

}  // namespace foundation
