#include "foundation/LocalNotificationsService.h"

#include "engine/core/Log.h"
#include "engine/core/Needs.h"
#include "engine/device/DeviceClock.h"
#include "engine/device/Notifications.h"

#include <fmt/format.h>

#include <algorithm>

namespace foundation {

namespace {

void Log(std::string_view text) { LogTagged("Notifications", LogLevel::Log, text); }

}  // namespace

void LocalNotificationsService::Schedule(Notification notification, int triggerInSec) {
    if (std::ranges::count(_device.Channels(), notification.channel, &NotificationChannel::id) == 0) {
        _device.AddChannel({notification.channel, "Default", "Basic game notifications"});
    }
    notification.at = _clock.Now() + Duration::Seconds(triggerInSec);
    _device.Schedule(notification);
    Log(
        fmt::format("Schedule notificationId: {}, channelId: {}, smallIcon: {}, largeIcon: {}, "
                    "triggerInSec: {}, title: {}, body: {}",
                    notification.id, notification.channel, notification.smallIcon, notification.largeIcon,
                    triggerInSec, notification.title, notification.text));
}

void LocalNotificationsService::CancelSingleNotification(int notificationId) {
    _device.Cancel(notificationId);
    Log(fmt::format("Cancel notificationId: {}", notificationId));
}

void LocalNotificationsService::CancelAll() {
    _device.CancelAll();
    Log("Canceling All Notifications");
}

}  // namespace foundation

template<>
Type Describe<foundation::LocalNotificationsService>() {
    return Class<foundation::LocalNotificationsService>("Foundation.LocalNotificationsService")
        .Needs<INotifications, IDeviceClock>();
}
