#include "engine/motion/Spline.h"

#include <gtest/gtest.h>

namespace {

TEST(Spline, FindsPointsByPartsOfItsLength) {
    const Vec2 line[] = {{0, 0}, {10, 0}, {90, 0}, {100, 0}};
    const Spline straight = Spline::Bezier(line);
    EXPECT_FLOAT_EQ(straight.Length(), 100);
    EXPECT_NEAR(straight.Point(.25f).x, 25, .001f);  // equal parts are equally long, whatever the handles say
    EXPECT_NEAR(straight.Move(.25f, 50), .75f, .001f);
    EXPECT_NEAR(straight.Nearest({40, 30}), .4f, .001f);
    EXPECT_EQ(straight.Tangent(1), Vec2(1, 0));

    const Vec2 road[] = {{0, 0}, {0, 100}, {100, 100}, {100, 0}};
    const Spline bent = Spline::Bezier(road);
    EXPECT_NEAR(bent.Point(bent.Nearest({50, 100})).x, 50, .01f);
    EXPECT_EQ(Spline::Bezier({}).Point(.5f), Vec2());
}

}  // namespace
