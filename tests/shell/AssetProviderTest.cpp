#include "engine/core/Log.h"
#include "engine/device/Folder.h"
#include "engine/draw/Kit.h"
#include "engine/stage/Assets.h"
#include "shell/AssetProvider.h"

#include <gmock/gmock.h>

using namespace shell;

namespace {

TEST(AssetProvider, LetsGoOfOneCategoryAndKeepsTheOthers) {
    Assets assets;
    assets.Register<std::string>(
        [](std::string_view key) { return std::make_shared<const std::string>(key); });
    assets.Label("Animals", {"cow", "pig"});
    const Kit kit(Folder::Assets());
    AssetProvider provider(assets, Folder::Assets(), kit);
    const std::weak_ptr<const std::string> persistent = provider.Load<std::string>("cow");
    const std::weak_ptr<const std::string> level =
        provider.LoadByLabel<std::string>("Animals", AssetCategory::Level).back();
    EXPECT_EQ(*level.lock(), "pig");
    provider.Unload(AssetCategory::Level);
    EXPECT_FALSE(persistent.expired());
    EXPECT_TRUE(level.expired());
}

TEST(AssetProvider, KnowsASpriteInAnyLetterCase) {
    Assets assets;
    const Kit kit(Folder::Assets());
    AssetProvider provider(assets, Folder::Assets(), kit);
    const std::shared_ptr<const Sprite> city = provider.Load<Sprite>("city_1");
    EXPECT_EQ(city->picture, "city-1");
    EXPECT_EQ(provider.Load<Sprite>("City_1"), city);
    provider.Unload(AssetCategory::Persistent);
    EXPECT_EQ(provider.Load<Sprite>("CITY_1"), city);
    EXPECT_EQ(provider.Load<Sprite>("shelter-defender-corn")->picture, "shelter-defender-corn");
}

TEST(AssetProvider, ReadsArtBeforeItIsSeen) {
    Assets assets;
    const Kit kit(Folder::Assets());
    AssetProvider provider(assets, Folder::Assets(), kit);
    LogCapture log;
    provider.Preload(std::vector<std::string>{"City_1", "nowhere"});
    EXPECT_EQ(log.Take(), std::vector<std::string>{"Error: No picture \"nowhere\""});
    kit.Find("nowhere");  // was read already
    EXPECT_THAT(log.Take(), testing::IsEmpty());
}

}  // namespace
