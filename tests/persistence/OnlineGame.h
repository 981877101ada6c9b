#pragma once

#include "../engine/device/Until.h"
#include "SavedGame.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/Scope.h"
#include "engine/device/Application.h"
#include "engine/device/FakeDevice.h"
#include "engine/device/FakeDeviceClock.h"
#include "engine/device/TempFolder.h"
#include "engine/device/Web.h"
#include "persistence/Classes.h"
#include "persistence/ProfileController.h"
#include "persistence/SerializationService.h"
#include "server/GameServer.h"
#include "shell/GameGlobalConfig.h"

// A player who asks for another attempt at once.
struct PatientPlayer final : persistence::IReconnectWindow {
    Promise<> WaitForPlayer(double leastSeconds) override {
        waits.push_back(leastSeconds);
        return {};
    }
    std::vector<double> waits;
};

// One run of the program with the classes that keep the player's profile. Its clocks stand still until Play
// is called; the network takes the time it needs.
class OnlineGame {
public:
    OnlineGame(const Folder& player, const std::string& server) {
        config.uris.authServerUriProd = server;
        scope.Give(_application).Give(config).Give<IDevice>(_device).Give<IDeviceClock>(clock);
        scope.Give(_background).Give(web).Give(_clock).Give<persistence::IReconnectWindow>(window);
        scope.Give(std::make_shared<persistence::JsonStorageFormat>(TypeList()))
            .Give<persistence::ILocalStorageService>(std::make_shared<persistence::FileStorageService>(
                _background, persistence::ReleaseStorageOptions(player, SavedGame::cipher)));
        scope.Add<persistence::PlayerProfileService, persistence::SerializationService>();
        scope.Add(persistence::NetworkClasses());
        scope.Start();
    }
    ~OnlineGame() {
        scope.End();
        _background.Finish(600);
    }

    template<class T>
    T& Get() {
        return scope.Get<T>();
    }

    template<class T>
    T End(Promise<T> promise) {
        Until([&] { return !promise.Pending(); });
        return promise.Value();
    }

    void Load() { End(Get<persistence::ProfileController>().LoadAsync()); }
    const std::shared_ptr<persistence::ProfileData>& Profile() {
        return Get<persistence::PlayerProfileService>().LocalRawData();
    }

    // As the game does when something has happened that must not get lost.
    void Save() {
        Get<persistence::SerializationService>().Serialize(true);
        _background.Finish(600);
        EndFrame();
    }

    // The scheduler checks once in this time.
    void Play(double seconds) {
        for (int frame = 0; frame < 100; ++frame) {
            clock.sinceBoot += seconds / 100;
            _clock.Step(seconds / 100);
            EndFrame();
        }
    }

    Scope scope{"a run"};
    shell::GameGlobalConfig config;
    FakeDeviceClock clock;
    PatientPlayer window;
    Web web;

private:
    Application _application{.version = "1.0.3"};
    FakeDevice _device;
    Background _background;
    Clock _clock;
};
