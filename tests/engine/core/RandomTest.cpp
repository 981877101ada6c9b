#include "engine/core/Geometry.h"
#include "engine/core/Random.h"

#include <gtest/gtest.h>

#include <array>

namespace {

struct Drawn final : IRandom {
    explicit Drawn(double value) : next(value) {}
    double Next() override { return next; }
    double next;
};

TEST(RandomTest, IsTheSameOnEveryMachine) {
    Random random(7);
    std::array<int, 8> drawn{};
    for (int& number : drawn) {
        number = random.Int(1, 100);
    }
    EXPECT_EQ(drawn, (std::array{39, 2, 91, 59, 46, 25, 47, 33}));
}

TEST(RandomTest, ReachesBothEnds) {
    const double highest = 1 - 0x1p-53;
    EXPECT_EQ(Drawn(0).Int(-3, 3), -3);
    EXPECT_EQ(Drawn(highest).Int(-3, 3), 3);
    EXPECT_EQ(Drawn(0).Int(INT32_MIN, INT32_MAX), INT32_MIN);
    EXPECT_EQ(Drawn(highest).Int(INT32_MIN, INT32_MAX), INT32_MAX);
    EXPECT_EQ(Drawn(highest).Long(1, 10'000'000'000), 10'000'000'000);
    EXPECT_EQ(Drawn(.5).Float(2, 4), 3);
    EXPECT_FLOAT_EQ(Drawn(.3).OnUnitCircle().Length(), 1);
}

TEST(RandomTest, DrawsAllNumbersEquallyOften) {
    Random random(1);
    std::array<int, 6> times{};
    for (int i = 0; i < 60000; ++i) {
        ++times[static_cast<std::size_t>(random.Int(0, 5))];
    }
    for (const int count : times) {
        EXPECT_NEAR(count, 10000, 400);
    }
}

}  // namespace
