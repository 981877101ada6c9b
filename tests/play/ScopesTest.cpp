#include "Town.h"

#include "engine/core/Log.h"

#include <gmock/gmock.h>

using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

namespace {

TEST(Scopes, HaveAllThatTheirObjectsNeed) {
    LogCapture log;
    play::Town town;
    EXPECT_THAT(log.Take(), Each(Not(HasSubstr("is left out of"))));
    EXPECT_THAT(town.game.Services().Check(), IsEmpty());
    EXPECT_THAT(town.Get<app::LevelScopes>().Game()->Check(), IsEmpty());
}

}  // namespace
