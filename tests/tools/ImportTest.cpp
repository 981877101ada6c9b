#include "engine/core/Csv.h"
#include "engine/core/Text.h"
#include "engine/device/TempFolder.h"
#include "foundation/RawTable.h"
#include "tools/import/Importer.h"

#include <gmock/gmock.h>

#include <filesystem>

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

// Returns the sheet with a wrong number in the last row.
std::string Break(const RawTable& sheet, std::string_view column) {
    std::string text = Line(sheet.Headers());
    for (const foundation::RawTableRow& row : sheet.Rows()) {
        text += Line((&row == &sheet.Rows().back() ? row.With(column, "12x") : row).Cells());
    }
    return text;
}

std::string LastNumber(const RawTable& sheet) {
    std::string found;
    for (const std::string& column : sheet.Headers()) {
        found = ToNumber<double>(sheet.Rows().back().RawValue(column)) ? column : found;
    }
    return found;
}

TEST(ImportTest, NamesThePlaceOfAWrongNumberInAnySheet) {
    const std::filesystem::path data = "assets/data";
    const TempFolder copy;
    std::filesystem::copy(data, copy.folder.Path(), std::filesystem::copy_options::recursive);
    ASSERT_EQ(ImportData(copy.folder).mistakes, std::vector<std::string>{});

    int broken = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(data)) {
        const std::string file = std::filesystem::relative(entry.path(), data).generic_string();
        const std::string whole = file.ends_with(".csv") ? copy.folder.Read(file).value() : "";
        const std::string column = whole.empty() ? "" : LastNumber(RawTable(file, whole));
        if (column.empty()) {
            continue;
        }
        const RawTable sheet(file, whole);
        copy.folder.Write(file, Break(sheet, column));
        const std::vector<std::string> mistakes = ImportData(copy.folder).mistakes;
        ASSERT_FALSE(mistakes.empty()) << file;
        EXPECT_THAT(mistakes[0], testing::HasSubstr(sheet.Rows().back().Location()));
        EXPECT_THAT(mistakes[0], testing::HasSubstr(column));
        copy.folder.Write(file, whole);
        ++broken;
    }
    EXPECT_GT(broken, 9);
}

TEST(ImportTest, DeletesTheDocumentsOfRemovedTowns) {
    const TempFolder documents;
    documents.folder.Write("Level_0007.json", "old");
    documents.folder.Write("BuildInfo.json", "of the build");
    EXPECT_TRUE(WriteDocuments({.documents = {{"Level_0006.json", "new"}}}, documents.folder));
    EXPECT_THAT(documents.folder.List(), testing::ElementsAre("BuildInfo.json", "Level_0006.json"));
}

TEST(ImportTest, ReportsEachKindOfMistake) {
    const TempFolder data;
    std::filesystem::copy("assets/data", data.folder.Path(), std::filesystem::copy_options::recursive);
    const struct {
        const char* file;
        const char* text;
        const char* mistake;
    } cases[] = {
        {"shop/inapps.csv", "InAppBundleId,InAppPrise\na,1\n", "Nobody knows the column 'InAppPrise'"},
        {"shop/inapps.csv", "InAppBundleId\na,1\n", "More cells than columns"},
        {"shop/inapps.csv", "InAppBundleId,InAppPrice\na,-4.99\n", "InAppPrice: would pay the player"},
        {"shop/inapps.csv", "", "The table 'shop/inapps.csv' has no header"},
        {"shop/shop.json", R"({"_shopItems": [{"Reward": {"$type": "ChestReward", "_id": "chest_x"}}]})",
         "shop/shop.json: there is no chest 'chest_x'"},
        {"shop/shop.json", R"({"_shopItems": [{"Price": {"$type": "HardCurrencyPrice", "_amount": -5}}]})",
         "_shopItems[0].Price._amount: would pay the player"},
        {"shop/shop.json", R"({"_shopItems": [{"Reward": {"$type": "IdleTimeReward", "_brought": 99}}]})",
         "_shopItems[0].Reward._brought: is for saves only"},
        {"player/player.json", R"({"Soft": "much"})", "player/player.json:1: Soft: expected a number"},
        {"player/player.json", R"({"Sofd": 60})", "player/player.json:1: Sofd: nobody reads this"},
        {"managers/managers.csv", "_id,_levels\nMilk,none\n", "There is no table 'none'"},
    };
    for (const auto& [file, text, mistake] : cases) {
        const std::string whole = data.folder.Read(file).value();
        data.folder.Write(file, text);
        const std::vector<std::string> mistakes = ImportData(data.folder).mistakes;
        ASSERT_EQ(mistakes.size(), 1u) << mistake;
        EXPECT_THAT(mistakes[0], testing::HasSubstr(mistake));
        data.folder.Write(file, whole);
    }
}

}  // namespace
