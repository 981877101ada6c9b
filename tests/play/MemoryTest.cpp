#include "BytesInUse.h"
#include "Town.h"

#include <gtest/gtest.h>

namespace {

TEST(Memory, AnOldTownLeavesNothingBehind) {
    play::Town town;
    const auto changeTo = [&town](int level) {
        town.LeaveFor(level);
        ASSERT_TRUE(town.ToFarm());
    };
    changeTo(2);
    changeTo(1);
    const std::size_t before = play::BytesInUse();
    for (int i = 0; i < 2; ++i) {
        changeTo(2);
        changeTo(1);
    }
    EXPECT_LT(play::BytesInUse(), before + (64 << 10));
}

}  // namespace
