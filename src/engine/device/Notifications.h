#pragma once

#include "engine/core/Callback.h"
#include "engine/core/DateTime.h"

#include <memory>
#include <string>
#include <vector>

struct Application;

struct NotificationChannel {
    std::string id;
    std::string name;
    std::string description;
};

struct Notification {
    int id = 0;
    std::string channel;
    std::string title;
    std::string text;
    std::string smallIcon;
    std::string largeIcon;
    DateTime at;  // universal time
};

// Reminders that the device shows by itself at their time, even while the game is set aside.
class INotifications {
public:
    virtual ~INotifications() = default;

    virtual std::vector<NotificationChannel> Channels() const = 0;
    virtual void AddChannel(NotificationChannel channel) = 0;

    virtual void Schedule(Notification notification) = 0;  // replaces the one with the same id
    virtual void Cancel(int id) = 0;
    virtual void CancelAll() = 0;
    virtual std::vector<Notification> Pending() const = 0;  // the next one first
};

// The desktop's timers (systemd's) keep the reminders, so that they come even after the program has ended.
// Where there are no such timers, the reminders wait in a thread of their own and end with the program.
class DesktopNotifications final : public INotifications {
public:
    // The application that reminds, and the file of the picture that its reminders carry.
    DesktopNotifications(const Application& application, std::string icon);
    // Reminders are shown by this function, while the program runs.
    explicit DesktopNotifications(Callback<void(const Notification&)> show);
    ~DesktopNotifications() override;

    std::vector<NotificationChannel> Channels() const override { return _channels; }
    void AddChannel(NotificationChannel channel) override { _channels.push_back(std::move(channel)); }
    void Schedule(Notification notification) override;
    void Cancel(int id) override;
    void CancelAll() override;
    std::vector<Notification> Pending() const override;

private:
    struct Thread;

    std::vector<NotificationChannel> _channels;
    std::unique_ptr<Thread> _thread;
};
