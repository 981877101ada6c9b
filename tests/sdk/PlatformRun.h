#pragma once

#include "../engine/device/Until.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/device/Application.h"
#include "engine/device/Background.h"
#include "engine/device/FakeDevice.h"
#include "engine/device/FakeDeviceClock.h"
#include "engine/device/Preferences.h"
#include "engine/device/TempFolder.h"
#include "engine/device/Web.h"
#include "sdk/PlatformSdkRoot.h"
#include "server/GameServer.h"
#include "shell/GameGlobalConfig.h"

// One run of a program that uses the platform. Its clocks stand still until Play is called; the network takes
// the time it needs.
class PlatformRun {
public:
    PlatformRun(const Folder& player, const std::string& server)
        : _folder(player), preferences(_folder, _background, _clock) {
        config.endpoints = {.platformUris = {server + "platform/", server + "proxy/"},
                            .configUris = {server + "config/"}};
        preferences.Set("PlatformSDK_TrackInstall", 1);
    }
    ~PlatformRun() {
        root.reset();
        Finish();
    }

    void Start() {
        root.emplace(Host());
        root->Start({.useDefault = true, .useLastSaved = true, .defaultConfig = "{}"});
    }

    sdk::Host Host() {
        return {application, config, _device, clock,  _phone,  _folder, preferences,
                _background, _clock, _web,    paused, focused, closing};
    }

    void Play(double seconds) {
        for (double left = seconds; left > 0; left -= .25) {
            clock.Pass(.25);
            _clock.Step(.25);
            EndFrame();
        }
    }

    void Finish() {
        _background.Finish(600);
        EndFrame();
    }

private:
    Folder _folder;
    Background _background;
    Clock _clock;
    FakeDevice _device;
    sdk::PhoneFacts _phone;
    Web _web;

public:
    Application application{.id = "games.example.farm", .version = "1.0.3", .development = true};
    shell::GameGlobalConfig config;
    FakeDeviceClock clock;
    Preferences preferences;
    Signal<bool> paused;
    Signal<bool> focused;
    Signal<> closing;
    std::optional<sdk::PlatformSdkRoot> root;
};
