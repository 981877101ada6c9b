#pragma once

#include "../engine/device/TempFolder.h"
#include "../foundation/FakeDeviceClock.h"
#include "app/Engine.h"
#include "app/Platform.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/Notifications.h"
#include "engine/device/Web.h"
#include "shell/GameGlobalConfig.h"

namespace play {

// What the game runs on in tests: no window, an empty folder for the player, and a clock that is set by hand.
struct Machine {
    TempFolder temp;
    FakeDeviceClock clock;
    Application application{.id = "games.barnroad.idlefarm", .name = "Barnroad"};
    shell::GameGlobalConfig config;
    Device device{temp.folder};
    DesktopNotifications notifications{[](const Notification&) {}};
    Web web;
    app::Platform platform{application, config, device, clock, notifications, web};
};

}  // namespace play
