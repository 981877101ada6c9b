#include "tools/import/Importer.h"

#include "engine/core/Json.h"
#include "engine/core/Text.h"
#include "engine/device/Folder.h"
#include "foundation/CellGetters.h"
#include "foundation/Range.h"
#include "foundation/SheetImport.h"

#include <algorithm>
#include <variant>

using namespace foundation;

namespace {

enum class Kind { Text, Whole, Number, Truth, Range, List };
constexpr EnumName kindNames[] = {{"Text", 0},  {"Whole", 1}, {"Number", 2},
                                  {"Truth", 3}, {"Range", 4}, {"List", 5}};
constexpr std::span<const EnumName> NamesOf(Kind) { return kindNames; }

struct Column {
    void Visit(Fields& f) { f("sheet", sheet)("column", name)("kind", kind)("mayBeEmpty", mayBeEmpty); }

    std::string sheet;
    std::string name;
    Kind kind = Kind::Text;
    bool mayBeEmpty = false;
};
using Columns = std::vector<Column>;

using Value = std::variant<std::string, int, double, bool, Range, std::vector<std::string>>;

template<class T>
Value Read(const RawTableRow& row, const std::string& column) {
    return GetValue<T>(row, column);
}

Value ReadList(const RawTableRow& row, const std::string& column) {
    const std::string cell = GetValue<std::string>(row, column);
    const std::vector<std::string_view> items = Split(cell, '|');
    return std::vector<std::string>(items.begin(), items.end());
}

constexpr Value (*readers[])(const RawTableRow&, const std::string&) = {  // by kind
    Read<std::string>, Read<int>, Read<double>, Read<bool>, Read<Range>, ReadList};

struct Record {
    void Visit(Fields& f) {
        for (auto& [name, value] : members) {
            std::visit([&f, &column = name](auto& one) { f(column, one); }, value);
        }
    }

    std::vector<std::pair<std::string, Value>> members;
};

// Goes on after a mistake, so that one run shows them all.
template<class F>
void Try(std::vector<std::string>& mistakes, F read) {
    try {
        read();
    } catch (const RowValueException& mistake) {
        mistakes.push_back(mistake.what());
    }
}

void CheckHeader(const RawTable& table, const Columns& columns) {
    for (const Column& column : columns) {
        if (std::ranges::count(table.Headers(), column.name) == 0) {
            throw RowValueException(table.Name() + " has no column '" + column.name + "'");
        }
    }
    for (const std::string& name : table.Headers()) {
        if (!name.empty() && std::ranges::count(columns, name, &Column::name) == 0) {
            throw RowValueException("Nobody knows the column '" + name + "' of " + table.Name());
        }
    }
}

Record ReadRecord(const RawTableRow& row, const Columns& columns, std::vector<std::string>& mistakes) {
    if (row.Cells().size() > row.Headers().size()) {
        mistakes.push_back(row.MakeError("More cells than columns: one with a comma needs quotes").what());
    }
    Record record;
    for (const Column& column : columns) {
        if (!column.mayBeEmpty || !row.IsEmpty(column.name)) {
            Try(mistakes, [&] {
                record.members.emplace_back(column.name,
                                            readers[static_cast<int>(column.kind)](row, column.name));
            });
        }
    }
    return record;
}

std::string ReadDocument(const RawTable& table, const Columns& columns, std::vector<std::string>& mistakes) {
    CheckHeader(table, columns);
    std::vector<Record> records;
    for (const RawTableRow& row : table.Rows()) {
        if (!row.IsEmpty()) {
            records.push_back(ReadRecord(row, columns, mistakes));
        }
    }
    return WriteJson(TypeList(), records, JsonForm::Data) + "\n";
}

}  // namespace

Import ImportSheets(const Folder& data) {
    Import import;
    const auto read = [&data](const std::string& name) {
        return RawTable(name, data.Read(name).value_or(""));
    };
    std::map<std::string, Columns> sheets;
    Try(import.mistakes, [&] {
        for (const RawTableRow& row : read("columns.csv").Rows()) {
            const auto column = LoadObject<Column>(row, TypeList());
            sheets[column.sheet].push_back(column);
        }
    });
    for (const auto& [name, columns] : sheets) {
        Try(import.mistakes, [&, &sheet = name, &known = columns] {
            import.documents[sheet + ".json"] = ReadDocument(read(sheet + ".csv"), known, import.mistakes);
        });
    }
    return import;
}
