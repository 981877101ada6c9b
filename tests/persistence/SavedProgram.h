#pragma once

#include "definitions/GlobalConstants.h"
#include "engine/core/Clock.h"
#include "engine/core/Scope.h"
#include "engine/device/Background.h"
#include "engine/device/FakeDevice.h"
#include "engine/device/FakeDeviceClock.h"
#include "engine/device/Preferences.h"
#include "engine/device/Web.h"
#include "engine/entity/System.h"
#include "foundation/TimeCheatPrevention.h"
#include "persistence/Classes.h"
#include "persistence/FileStorageService.h"
#include "persistence/PlayerGlobalsService.h"
#include "persistence/PlayerProfileService.h"
#include "persistence/SerializationService.h"
#include "shell/DefinitionTable.h"
#include "shell/DefinitionsHolder.h"
#include "world/EcsWorlds.h"
#include "world/ISaveGate.h"
#include "world/Offers.h"

namespace world {
class GameSerializationEcsSystem;
}

// A run of the program with a level in it.
class SavedProgram {
public:
    SavedProgram(const Folder& player, FakeDeviceClock& deviceClock)
        : _preferences(player, _background, _clock) {
        _definitions.Replace("GlobalConstants", "{}");
        app.Give(_background).Give(_clock).Give(_preferences).Give(_web).Give<IDevice>(_device);
        app.Give<IDeviceClock>(deviceClock).Give(_definitions).Give(worlds);
        app.Give(std::make_shared<persistence::JsonStorageFormat>(persistence::SavedTypes()));
        app.Give<persistence::ILocalStorageService>(std::make_shared<persistence::FileStorageService>(
            _background, persistence::DevelopmentStorageOptions(player)));
        app.Add<foundation::TimeCheatPrevention>().Add(persistence::Services());
        app.Start();
        saving().Resolve(app);
        saving().EnableTag(persistence::SerializationTag::DisableByGameplay, persistence::Operation::Write,
                           false);
        Load();
    }
    ~SavedProgram() { _level.reset(); }

    world::GameWorld& Enter(const std::string& city) {
        saving().SetLocationToLoad(city);
        _level.reset();
        worlds.InitializeGameWorlds();
        _level = std::make_unique<Scope>("level", &app);
        _level->Give(*worlds.Game()).Give<world::ISaveGate>(_gate).Add(persistence::LevelSerializers());
        _level->Add<world::GameSerializationEcsSystem>();
        _level->Start();
        saving().Resolve(*_level);
        worlds.Game()->Set<world::LevelOfferAvailable>(true);
        saving().Deserialize();
        return *worlds.Game();
    }
    void Load() {
        app.Get<persistence::PlayerProfileService>().LoadOrCreateLocalProfileAsync();
        Wait();
    }
    void Pass() { _level->Get<System>().Execute(); }

    std::string Save() {
        saving().Serialize(false);
        Wait();
        return app.Get<persistence::PlayerProfileService>().SerializeProfileToJson();
    }
    void Wait() {
        _background.Finish(600);
        EndFrame();
    }
    persistence::SerializationService& saving() { return app.Get<persistence::SerializationService>(); }

private:
    struct Gate final : world::ISaveGate {
        explicit Gate(Scope& scope) : app(scope) {}
        bool AutoEcsSerialization() const override {
            return app.Get<persistence::PlayerGlobalsService>().Data()->autoEcsSerialization;
        }
        void AllowWriting(bool allowed) override {
            app.Get<persistence::SerializationService>().EnableTag(
                persistence::SerializationTag::DisableByGameplay, persistence::Operation::Write, allowed);
        }
        Scope& app;
    };
    static constexpr shell::DefinitionTable tables[] = {
        shell::One<definitions::GlobalConstants>("GlobalConstants")};

    Background _background;
    Clock _clock;
    Preferences _preferences;
    Web _web;
    FakeDevice _device;
    const TypeList _types;
    shell::DefinitionsHolder _definitions{tables, _types};

public:
    world::EcsWorlds worlds;
    Scope app{"application"};

private:
    Gate _gate{app};
    std::unique_ptr<Scope> _level;
};
