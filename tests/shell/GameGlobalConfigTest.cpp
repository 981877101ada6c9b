#include "engine/core/Log.h"
#include "engine/device/TempFolder.h"
#include "shell/GameGlobalConfig.h"
#include "shell/ReskinTypeInfo.h"

#include <gmock/gmock.h>

using namespace shell;

namespace {

TEST(GameGlobalConfig, TakesTheSettingsOfABuildFromItsFile) {
    const TempFolder settings;
    EXPECT_TRUE(GameGlobalConfig::Load(settings.folder).IsGeneralBuild());
    settings.folder.Write("settings.json",
                          R"({"BuildType": "China", "SDKSettings": {"AdMediation": {"SdkKey": "k"}}})");
    const GameGlobalConfig config = GameGlobalConfig::Load(settings.folder);
    EXPECT_FALSE(config.IsGeneralBuild());
    EXPECT_EQ(config.sdk.adMediation.sdkKey, "k");
    EXPECT_EQ(config.applicationId, "games.barnroad.idlefarm");
}

TEST(GameGlobalConfig, RefusesATimeServerWithoutHttps) {
    const TempFolder settings;
    LogCapture console;
    settings.folder.Write("settings.json", R"({"UriConfig": {"URLTimespan": "http://time.example/"}})");
    EXPECT_EQ(GameGlobalConfig::Load(settings.folder).uris.timeServer, "");
    EXPECT_THAT(console.Take(), testing::SizeIs(1));
}

TEST(ReskinTypeInfo, IsToldByTheApplicationsId) {
    EXPECT_EQ(ReskinTypeInfo::Get(GameGlobalConfig().applicationId), ReskinTypeInfoList::Farm);
    EXPECT_EQ(ReskinTypeInfo::Get("games.farm.IdleZombie"), ReskinTypeInfoList::Zombie);
    EXPECT_THROW(ReskinTypeInfo::Get("games.idle"), std::runtime_error);
}

}  // namespace
