#include "engine/core/Base64.h"

#include <gtest/gtest.h>

namespace {

TEST(Base64Test, GoesBothWays) {
    const std::pair<std::string, std::string> cases[] = {{"", ""},
                                                         {std::string(1, '\0'), "AA=="},
                                                         {std::string("\xFF\0", 2), "/wA="},
                                                         {"\x40\x42\x0F", "QEIP"}};
    for (const auto& [bytes, text] : cases) {
        EXPECT_EQ(Base64Encoder::Default.ToBase(bytes), text);
        EXPECT_EQ(Base64Encoder::Default.FromBase(text), bytes);
    }
}

}  // namespace
