#pragma once

#include "app/Platform.h"
#include "engine/device/Application.h"
#include "engine/device/FakeDevice.h"
#include "engine/device/FakeDeviceClock.h"
#include "engine/device/Notifications.h"
#include "engine/device/TempFolder.h"
#include "engine/device/Web.h"
#include "shell/GameGlobalConfig.h"

namespace workbench {

// A device for running the game unseen: no window, an empty folder for the player, and a clock that is set by
// hand.
struct Machine {
    explicit Machine(Folder::Watcher watcher = nullptr) : temp(std::move(watcher)) {}

    FakeDeviceClock clock;
    TempFolder temp;
    Application application{.id = "games.barnroad.idlefarm", .name = "Barnroad"};
    shell::GameGlobalConfig config;
    FakeDevice device;
    DesktopNotifications notifications{[](const Notification&) {}};
    Web web;
    app::Platform platform{application, config, device, clock, notifications, web};
};

}  // namespace workbench
