#include "Town.h"

#include <gtest/gtest.h>
#include <malloc.h>

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

namespace {

std::size_t BytesInUse() {
#if __has_feature(address_sanitizer)
    return __sanitizer_get_current_allocated_bytes();
#else
    return mallinfo2().uordblks;
#endif
}

TEST(Memory, AnOldTownLeavesNothingBehind) {
    play::Town town;
    const auto changeTo = [&town](int level) {
        town.LeaveFor(level);
        ASSERT_TRUE(town.ToFarm());
    };
    changeTo(2);
    changeTo(1);
    const std::size_t before = BytesInUse();
    for (int i = 0; i < 2; ++i) {
        changeTo(2);
        changeTo(1);
    }
    EXPECT_LT(BytesInUse(), before + (64 << 10));
}

}  // namespace
