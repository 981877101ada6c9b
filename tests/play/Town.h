#pragma once

#include "../engine/device/TempFolder.h"
#include "../foundation/FakeDeviceClock.h"
#include "app/ApplicationScope.h"
#include "app/Engine.h"
#include "app/LevelScopes.h"
#include "app/Platform.h"
#include "engine/core/Frame.h"
#include "engine/core/Scope.h"
#include "engine/device/Application.h"
#include "engine/device/Device.h"
#include "engine/device/Notifications.h"
#include "engine/device/Web.h"
#include "shell/GameGlobalConfig.h"
#include "world/EcsWorlds.h"

#include <string>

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
    app::Engine engine{nullptr, temp.folder};
};

// A town with all its rules, as a new player finds it. Nothing is drawn, and time passes only when it is told
// to:
//
//     Town town;              // the first city
//     town.Play(60);          // seconds
//     EXPECT_EQ(town.Game().Get<SoftCurrency>().value, 120);
//     town.Get<BuildingsUpgradeController>().Upgrade(...);
class Town {
public:
    explicit Town(int level = 1);
    ~Town();

    void Play(double seconds, float frame = .1f);

    world::GameWorld& Game();

    template<class T>
    T& Get() {
        return _levels->Game()->Get<T>();
    }

    Machine machine;

private:
    Scope _application{"the application"};
    app::LevelScopes* _levels = nullptr;
};

}  // namespace play
