#pragma once

#include "engine/core/DateTime.h"

#include <string>

class IDeviceClock;
class Localisation;

namespace foundation {
class LocalNotificationsService;
}

namespace services {

struct Reminder;

// Reminds absent players of the game. Nobody is woken: reminders that are due at night come in the morning.
class ProjectNotificationsService {
public:
    ProjectNotificationsService(foundation::LocalNotificationsService& notifications,
                                const IDeviceClock& clock, const Localisation& texts)
        : _notifications(notifications), _clock(clock), _texts(texts) {}

    // Each takes the time until the reminder, and returns an id for CancelNotification, or "" when it is too
    // soon for one.
    std::string SetComeBackNotification(int hours);  // 12, 20, 32 or 50
    std::string SetBoosterNotification(Duration after);
    std::string SetWelcomeBackNotification(Duration after);
    std::string SetFreeChestNotification(Duration after);
    void CancelNotification(const std::string& id);

private:
    std::string SetNotification(const Reminder& reminder, Duration after);

    foundation::LocalNotificationsService& _notifications;
    const IDeviceClock& _clock;
    const Localisation& _texts;
};

}  // namespace services
