#pragma once

#include "engine/device/Folder.h"

struct Application;
class IDevice;
class IDeviceClock;
class INotifications;
class Web;

namespace economy {
class IInappController;
}
namespace sdk {
class IPlatformSDK;
}
namespace services {
class IMediation;
}
namespace shell {
struct GameGlobalConfig;
}

namespace app {

// The game's surroundings: the device, and everything that is particular to this build.
struct Platform {
    Application& application;
    shell::GameGlobalConfig& config;
    IDevice& device;
    IDeviceClock& clock;
    INotifications& notifications;
    Web& web;
    Folder documents = Folder::Documents();
    sdk::IPlatformSDK* sdk = nullptr;            // of the platform that the game is published on, if any
    economy::IInappController* store = nullptr;  // without these, a local one stands in
    services::IMediation* ads = nullptr;
};

}  // namespace app
