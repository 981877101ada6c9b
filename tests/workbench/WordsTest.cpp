#include "engine/core/Text.h"
#include "workbench/Words.h"

#include <gmock/gmock.h>

namespace {

TEST(Words, ReportUnknownWordsAndWrongValues) {
    const struct {
        std::vector<std::string> words;
        const char* told;
    } cases[] = {
        {{}, ""},
        {{"farm", "--days", "3"}, ""},
        {{"--days", "4", "farm", "--days", "3"}, ""},
        {{"--dyas", "3"}, "unknown word \"--dyas\"; did you mean \"--days\"?\nusage\n"},
        {{"farm", "cow"}, "unknown word \"cow\"\nusage\n"},
        {{"--days"}, "--days lacks its value\nusage\n"},
        {{"--days", "--days", "3"}, ""},
        {{"--days", "3d"}, "--days can't be \"3d\"\nusage\n"},
    };
    for (const auto& [typed, told] : cases) {
        workbench::Words words(typed, "usage");
        int days = 3;
        testing::internal::CaptureStderr();
        words.Option("--days", days, ToNumber<int>);
        words.Next();
        EXPECT_EQ(words.AreUnderstood(), told[0] == '\0');
        EXPECT_EQ(testing::internal::GetCapturedStderr(), told);
        EXPECT_EQ(days, 3);
    }
}

}  // namespace
