#pragma once

class IDeviceClock;
class INotifications;
struct Notification;

namespace foundation {

// Reminders for players who are away. Each call is logged under "Notifications".
class LocalNotificationsService {
public:
    LocalNotificationsService(INotifications& device, const IDeviceClock& clock)
        : _device(device), _clock(clock) {}

    void Schedule(Notification notification, int triggerInSec);  // replaces the one with the same id
    void CancelSingleNotification(int notificationId);
    void CancelAll();

private:
    INotifications& _device;
    const IDeviceClock& _clock;
};

}  // namespace foundation
