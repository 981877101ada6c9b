#include "engine/core/Base64.h"
#include "engine/core/BaseEncoder.h"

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

TEST(BaseEncoder, GoesBothWaysWithAnyDigits) {
    const std::string bytes("\n\xFF\0", 3);
    EXPECT_EQ(BaseEncoder::Base16.ToBase(bytes), "0AFF00");
    EXPECT_EQ(BaseEncoder::Base10.ToBase(bytes), "010255000");
    for (const BaseEncoder& encoder : {BaseEncoder::Base7, BaseEncoder::Base10, BaseEncoder::Base16,
                                       BaseEncoder::Base52, BaseEncoder::Base62}) {
        EXPECT_EQ(encoder.FromBase(encoder.ToBase(bytes)), bytes);
    }
}

}  // namespace
