#include "engine/core/Csv.h"

#include <gtest/gtest.h>

namespace {

using Records = std::vector<std::vector<std::string>>;

Records Read(std::string_view text) {
    Records records;
    std::vector<std::string> fields;
    for (CsvReader reader(text); reader.Next(fields);) {
        records.push_back(fields);
    }
    return records;
}

TEST(CsvTest, ReadsRecords) {
    const std::pair<const char*, Records> cases[] = {
        {"a,,b c\r\nd,", {{"a", "", "b c"}, {"d", ""}}},
        {",\n\n  \n", {{"", ""}}},
        {"\"ab\"cd,a\"b", {{"abcd", "a\"b"}}},
        {"\"\"\"a\"\"\"", {{"\"a\""}}},
        {"  a , \" b\" ", {{"a ", " b "}}},
        {"\"\"\n\"\",x", {{"", "x"}}},
        {"\"a,b\nc\r\nd\",e", {{"a,b\nc\r\nd", "e"}}},
        {"\"never closed\na", {{"never closed\na"}}},
        {"\ra\rb", {{"a\rb"}}},
        {"\uFEFF\"a\",b", {{"a", "b"}}},
    };
    for (const auto& [text, records] : cases) {
        EXPECT_EQ(Read(text), records) << text;
    }
}

TEST(CsvTest, ReadsWhatItWrites) {
    const std::vector<std::string> fields{"", "a", "b,\"c\"", " d", "e\r\nf\r", ""};
    EXPECT_EQ(Read(CsvLine({fields[0], fields[1], fields[2], fields[3], fields[4], fields[5]}) + "g"),
              (Records{fields, {"g"}}));
}

}  // namespace
