#include "engine/device/DeviceClock.h"
#include "engine/device/Notifications.h"

#include <gtest/gtest.h>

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

}  // namespace
