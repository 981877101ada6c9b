#include "engine/core/Log.h"
#include "engine/stage/Assets.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;

TEST(Assets, ShareOneObjectAndLetGoByCategory) {
    Assets assets;
    int made = 0;
    assets.Register<std::string>([&](std::string_view address) {
        return address == "missing"
                   ? nullptr
                   : std::make_shared<const std::string>(std::string(address) + std::to_string(++made));
    });
    const std::weak_ptr<const std::string> cow = assets.Load<std::string>("cow", "Level");
    EXPECT_EQ(assets.Load<std::string>("cow", "Persistent"), cow.lock());
    const std::weak_ptr<const std::string> pig = assets.Load<std::string>("pig", "Level");
    assets.Release("Level");
    EXPECT_TRUE(pig.expired());
    EXPECT_FALSE(cow.expired());
    EXPECT_EQ(*assets.Load<std::string>("pig", "Level"), "pig3");

    LogCapture log;
    assets.Label("Animals", {"pig", "missing", "cow"});
    EXPECT_THAT(assets.AddressesOf("Animals"), ElementsAre("pig", "missing", "cow"));
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(assets.Load<std::string>("missing", "Level"), nullptr);
    }
    EXPECT_THAT(log.Take(), testing::SizeIs(1));
    EXPECT_TRUE(assets.AddressesOf("Plants").empty());
    EXPECT_THAT(log.Take(), testing::SizeIs(1));
}

}  // namespace
