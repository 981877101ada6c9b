#include "Town.h"

#include <gtest/gtest.h>

namespace play {

Town::Town(int level) : Session(static_cast<Machine&>(*this)) {
    EXPECT_TRUE(ToFarm());
    if (level != 1) {
        LeaveFor(level);
        EXPECT_TRUE(ToFarm());
    }
}

}  // namespace play
