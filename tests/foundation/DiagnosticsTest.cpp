#include "engine/core/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/FakeDeviceClock.h"
#include "engine/device/Notifications.h"
#include "engine/device/TempFolder.h"
#include "foundation/BuildInfo.h"
#include "foundation/Diagnostics.h"
#include "foundation/LocalNotificationsService.h"

#include <gmock/gmock.h>

using namespace foundation;

namespace {

using Lines = std::vector<std::string>;

TEST(DiagnosticsTest, BeginTheLogWithTheBuildAndTheDevice) {
    const LogCapture console;
    const TempFolder files;
    const FakeDeviceClock clock;
    files.folder.Write("BuildInfo.json", R"({"BuildNumber": 7, "BuildDefines": ["A", "B"]})");
    const Application application{
        .id = "games.idle.idlefarm.test", .name = "", .version = "", .development = true};
    const DeviceFacts device{.model = "Phone",
                             .processors = 8,
                             .memory = 4096,
                             .graphics = {.type = "opengl", .maxTextureSize = 8192}};
    const Diagnostics diagnostics(application, "General", device, clock, files.folder,
                                  BuildInfo::Load(files.folder));
    EXPECT_EQ(files.folder.Read("Log_General Build_idlefarm_2026_01_09_09_00_00_1.log"),
              "BuildType: GeneralBuild, Reskin: idlefarm\n"
              "DeviceModel: Phone\nDeviceName: \nOperating System: \nProcessor Name: \nProcessor Count: 8\n"
              "System Memory Size: 4096 MB\nGraphics Device Type: opengl\nGraphics Device Name: \n"
              "Graphics Device Vendor: \nGraphics Device Version: \nGraphics Memory Size: \n"
              "Graphics Max Cubemap Size: \nGraphics Max Texture Size: 8192\n\n"
              " BuildInfo: BundleIdentifier: Unknown\nBundleVersion: Unknown\nSourceCodeVersion: Unknown\n"
              "BuildJob: Manual build\nIsDevelopmentBuild: True\nBuildNumber: 7\nBuildDefines: A, B\n"
              "MilestoneCodename: Unknown");
}

TEST(NotificationsTest, AreScheduledOnAChannelThatIsMadeOnce) {
    LogCapture console;
    FakeDeviceClock clock;
    clock.now = clock.now + Duration::Seconds(1e9);
    DesktopNotifications device{[](const Notification&) {}};
    LocalNotificationsService service(device, clock);
    service.Schedule({.id = 1, .channel = "away", .title = "Come", .text = "back"}, 60);
    service.Schedule({.id = 2, .channel = "away"}, 30);
    EXPECT_EQ(device.Channels().size(), 1u);
    EXPECT_EQ(device.Pending().back().at, clock.now + Duration::Seconds(60));
    service.CancelSingleNotification(2);
    service.CancelAll();
    EXPECT_THAT(device.Pending(), testing::IsEmpty());
    EXPECT_EQ(
        console.Take(),
        (Lines{"Log: [Notifications] Schedule notificationId: 1, channelId: away, smallIcon: , largeIcon: , "
               "triggerInSec: 60, title: Come, body: back",
               "Log: [Notifications] Schedule notificationId: 2, channelId: away, smallIcon: , largeIcon: , "
               "triggerInSec: 30, title: , body: ",
               "Log: [Notifications] Cancel notificationId: 2",
               "Log: [Notifications] Canceling All Notifications"}));
}

}  // namespace
