#include "services/ProjectNotificationsService.h"

#include "engine/core/Needs.h"
#include "engine/device/DeviceClock.h"
#include "engine/device/Localisation.h"
#include "engine/device/Notifications.h"
#include "foundation/DayTime.h"
#include "foundation/LocalNotificationsService.h"

#include <cstdint>

namespace services {

struct Reminder {
    std::string name;
    std::string channel;
    std::string term;
};

namespace {

const Duration hour = Duration::Seconds(Duration::secondsInHour);
const Duration soon = Duration::Seconds(60);  // reminders that are due sooner are left out

// The same in every run, so that a later run can cancel the reminders of this one.
int IdOf(const std::string& text) {
    std::uint32_t hash = 2166136261;
    for (const char letter : text) {
        hash = (hash ^ static_cast<unsigned char>(letter)) * 16777619;
    }
    return static_cast<int>(hash & 0x7FFFFFFF);
}

}  // namespace

std::string ProjectNotificationsService::SetComeBackNotification(int hours) {
    return SetNotification(
        {"ComeBackNotification", "default", "PushNotification/ComeBack" + std::to_string(hours)},
        Duration{hours * hour.ticks});
}
// Says the same as the welcome-back notification, and replaces it when both would wait for the same morning.
std::string ProjectNotificationsService::SetBoosterNotification(Duration after) {
    return SetNotification({"WelcomeBackNotification", "game_events", "PushNotification/WelcomeBack"}, after);
}
std::string ProjectNotificationsService::SetWelcomeBackNotification(Duration after) {
    return SetNotification({"WelcomeBackNotification", "default", "PushNotification/WelcomeBack"}, after);
}
std::string ProjectNotificationsService::SetFreeChestNotification(Duration after) {
    return SetNotification({"FreeChestNotification", "default", "PushNotification/FreeChest"}, after);
}

// Reminders that are due at night wait for the morning. foundation/DayTime says when that is.
std::string ProjectNotificationsService::SetNotification(const Reminder& reminder, Duration after) {
    const DateTime now = _clock.LocalNow();
    DateTime at = now + after;
    if (foundation::IsNight(at)) {
        at = foundation::ToMorningTime(at);
    }
    if (at <= now + soon) {
        return "";
    }
    const std::string id = reminder.name + std::to_string(at.ticks);
    _notifications.Schedule({.id = IdOf(id),
                             .channel = reminder.channel,
                             .title = _texts.Translate(reminder.term + "/Title"),
                             .text = _texts.Translate(reminder.term + "/Body"),
                             .smallIcon = "android_native_notification_small_icon",
                             .largeIcon = "android_native_notification_large_icon",
                             .at = {}},
                            static_cast<int>((at - now).ticks / Duration::perSecond));
    return id;
}

void ProjectNotificationsService::CancelNotification(const std::string& id) {
    if (!id.empty()) {
        _notifications.CancelSingleNotification(IdOf(id));
    }
}

}  // namespace services

template<>
Type Describe<services::ProjectNotificationsService>() {
    return Class<services::ProjectNotificationsService>("Services.ProjectNotificationsService")
        .Needs<foundation::LocalNotificationsService, IDeviceClock, Localisation>();
}
