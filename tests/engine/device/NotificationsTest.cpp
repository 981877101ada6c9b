#include "engine/device/Application.h"
#include "engine/device/DeviceClock.h"
#include "engine/device/Notifications.h"
#include "engine/device/TempFolder.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <filesystem>
#include <future>

namespace {

std::vector<int> Ids(const INotifications& notifications) {
    std::vector<int> ids;
    for (const Notification& one : notifications.Pending()) {
        ids.push_back(one.id);
    }
    return ids;
}

TEST(NotificationsTest, ShowsWhatIsDueAndKeepsTheRest) {
    std::promise<std::string> shown;
    DesktopNotifications notifications([&](const Notification& one) { shown.set_value(one.title); });
    const DateTime now = DeviceClock().Now();
    notifications.Schedule({.id = 1, .title = "never", .at = DateTime::Of({9999})});
    notifications.Schedule({.id = 2, .title = "soon", .at = now + Duration::Seconds(3600)});
    notifications.Schedule({.id = 3, .title = "now", .at = now + Duration::Seconds(.02)});
    EXPECT_EQ(shown.get_future().get(), "now");
    EXPECT_EQ(Ids(notifications), (std::vector{2, 1}));
}

TEST(NotificationsTest, CancelsAndReplacesById) {
    DesktopNotifications notifications([](const Notification&) {});
    const DateTime later = DeviceClock().Now() + Duration::Seconds(3600);
    for (const int id : {1, 2, 3, 2}) {
        notifications.Schedule({.id = id, .at = later});
    }
    EXPECT_EQ(Ids(notifications), (std::vector{1, 3, 2}));
    notifications.Cancel(1);
    EXPECT_EQ(Ids(notifications), (std::vector{3, 2}));
    notifications.CancelAll();
    EXPECT_EQ(Ids(notifications), std::vector<int>{});
}

// Stands in for the desktop's timers: writes down what it is asked for.
class Timers : private TempFolder {
public:
    Timers() {
        for (const std::string name : {"systemd-run", "systemctl"}) {
            folder.Write(name, "#!/bin/sh\necho \"${0##*/} $*\" >> " + folder.Path() + "/calls\n");
            std::filesystem::permissions(folder.Path() + "/" + name, std::filesystem::perms::owner_all);
        }
        setenv("PATH", (folder.Path() + ":" + _path).c_str(), 1);
    }
    ~Timers() { setenv("PATH", _path.c_str(), 1); }

    std::string Calls() const { return folder.Read("calls").value_or(""); }

private:
    const std::string _path = std::getenv("PATH");
};

TEST(NotificationsTest, OutliveTheProgram) {
    const Timers timers;
    {
        DesktopNotifications notifications({.id = "example.farm", .name = "Farm"}, "icon.svg");
        const DateTime later = *DateTime::Parse("2198-01-09T09:00:00Z");
        notifications.CancelAll();
        notifications.Schedule({.id = 7, .title = "Free chest!", .text = "Ready", .at = later});
        notifications.Schedule({.id = 8, .title = "Not this one", .at = later});
        notifications.Cancel(8);
    }
    const std::string calls = timers.Calls();
    EXPECT_THAT(calls, testing::HasSubstr("stop example.farm-reminder-*.timer"));
    EXPECT_NE(calls.find("--unit=example.farm-reminder-7 --on-calendar=@7195770000 notify-send "
                         "--app-name=Farm --icon=icon.svg -- Free chest! Ready"),
              calls.npos)
        << calls;
    EXPECT_THAT(calls, testing::HasSubstr("stop example.farm-reminder-8.timer"));
}

}  // namespace
