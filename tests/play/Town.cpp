#include "Town.h"

#include "progression/ChangeLevelController.h"

#include <gtest/gtest.h>

namespace play {

Town::Town(int level) : Session(static_cast<Machine&>(*this)) {
    EXPECT_TRUE(ToFarm());
    if (level != 1) {
        Get<progression::ChangeLevelController>().StartNewLevel(level);
        Play(.1);
        EXPECT_TRUE(ToFarm());
    }
}

}  // namespace play
