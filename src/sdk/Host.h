#pragma once

#include "engine/core/Signal.h"

#include <memory>
#include <optional>
#include <set>
#include <string>
#include <vector>

class Background;
class Clock;
class Folder;
class IDevice;
class IDeviceClock;
class Preferences;
class Web;
struct Application;

namespace shell {
struct GameGlobalConfig;
}

namespace sdk {

// Facts about this installation that the services on a phone report. Empty on other devices.
struct PhoneFacts {
    struct AdapterInfo {
        std::string name;
        std::string version;
    };

    std::string attributionVersion;
    std::string mediationVersion;
    std::vector<AdapterInfo> mediationAdapters;
    std::string advertisingId;
    std::optional<std::string> installerName;
};

// The parts of the program that the SDK uses. All of them outlive the SDK.
struct Host {
    const Application& application;
    const shell::GameGlobalConfig& config;
    const IDevice& device;
    const IDeviceClock& deviceClock;
    const PhoneFacts& phone;
    const Folder& folder;  // the player's
    Preferences& preferences;
    Background& background;
    Clock& clock;
    Web& web;
    Signal<bool>& paused;   // the game was hidden, or came back
    Signal<bool>& focused;  // the player turned to the game, or away
    Signal<>& closing;

    // The addresses that failed when last asked, so that the log reports each failure only once.
    std::shared_ptr<std::set<std::string>> failing = std::make_shared<std::set<std::string>>();
};

}  // namespace sdk
