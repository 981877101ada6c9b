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

// What the services on a phone know of this installation, as soon as they tell. Elsewhere nobody does.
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

// What the program around it lends to the SDK. All of it outlives the SDK.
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
    Signal<bool>& focused;  // the player turned to it, or away
    Signal<>& closing;

    // The addresses that failed when they were asked last: the log tells of each trouble once.
    std::shared_ptr<std::set<std::string>> failing = std::make_shared<std::set<std::string>>();
};

}  // namespace sdk
