#include "../engine/device/TempFolder.h"
#include "engine/core/Csv.h"
#include "foundation/RawTable.h"
#include "tools/import/Importer.h"

#include <gtest/gtest.h>

#include <set>

using foundation::RawTable;

namespace {

std::string Line(const std::vector<std::string>& cells) {
    std::string line;
    for (const std::string& cell : cells) {
        line += CsvLine({cell});
        line.back() = ',';
    }
    line.back() = '\n';
    return line;
}

// The sheet with a wrong number in its second row.
std::string Break(const RawTable& sheet, std::string_view column) {
    std::string text = Line(sheet.Headers());
    for (const foundation::RawTableRow& row : sheet.Rows()) {
        text += Line((&row == &sheet.Rows()[1] ? row.With(column, "12x") : row).Cells());
    }
    return text;
}

TEST(ImportTest, NamesThePlaceOfAWrongNumberInAnySheet) {
    const Folder data("assets/data");
    const std::set<std::string_view> numbers{"Whole", "Number", "Range"};
    const TempFolder copy;
    std::filesystem::copy(data.Path(), copy.folder.Path(), std::filesystem::copy_options::recursive);
    ASSERT_EQ(ImportSheets(copy.folder).mistakes, std::vector<std::string>{});

    std::set<std::string> broken;
    for (const auto& row : RawTable("columns", data.Read("columns.csv").value()).Rows()) {
        const std::string sheet = std::string(row.RawValue("sheet")) + ".csv";
        if (!numbers.contains(row.RawValue("kind")) || !broken.insert(sheet).second) {
            continue;
        }
        const std::string column(row.RawValue("column"));
        const std::string whole = data.Read(sheet).value();
        copy.folder.Write(sheet, Break(RawTable(sheet, whole), column));
        const std::vector<std::string> mistakes = ImportSheets(copy.folder).mistakes;
        ASSERT_EQ(mistakes.size(), 1u) << sheet;
        EXPECT_TRUE(mistakes[0].starts_with("Error at location:\n" + sheet + "[row=3]\n")) << mistakes[0];
        EXPECT_NE(mistakes[0].find("'" + column + "'"), std::string::npos) << mistakes[0];
        copy.folder.Write(sheet, whole);
    }
    EXPECT_GT(broken.size(), 9u);
}

TEST(ImportTest, MakesADocumentOrSaysWhatDoesNotFit) {
    const TempFolder data;
    data.folder.Write("columns.csv",
                      "sheet,column,kind,mayBeEmpty\n"
                      "a,id,Whole,\na,open,Truth,\na,levels,Range,\na,goods,List,true\na,price,Text,true\n");
    const struct {
        const char* sheet;
        std::vector<std::string> mistakes;
    } cases[] = {
        {"id,open,levels,goods,price\n1,0,1,,Pies(1, 2)\n",
         {"Error at location:\na.csv[row=2]\n\n'More cells than columns: one with a comma needs quotes'"}},
        {"id,open,levels,prize\n", {"a.csv has no column 'goods'"}},
        {"id,open,levels,goods,price,prize\n", {"Nobody knows the column 'prize' of a.csv"}},
        {"", {"The table 'a.csv' has no header"}},
        {"id,open,levels,goods,price\n1,x,3-7,Milk|Wool,\"Pies(1, 2)\"\n,,,,\n2,,5,,\n", {}},
    };
    for (const auto& [sheet, mistakes] : cases) {
        data.folder.Write("a.csv", sheet);
        EXPECT_EQ(ImportSheets(data.folder).mistakes, mistakes);
    }
    std::string document = ImportSheets(data.folder).documents["a.json"];
    std::erase_if(document, [](char letter) { return letter == '\n' || letter == ' '; });
    EXPECT_EQ(document,
              "[{\"id\":1,\"open\":true,\"levels\":[3,7],\"goods\":[\"Milk\",\"Wool\"],"
              "\"price\":\"Pies(1,2)\"},{\"id\":2,\"open\":false,\"levels\":5}]");
}

}  // namespace
