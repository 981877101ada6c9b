#include "Town.h"

#include "persistence/PlayerProfileService.h"
#include "persistence/SerializationService.h"
#include "shell/DefinitionsHolder.h"
#include "world/EcsRunner.h"

namespace play {

Town::Town(int level) {
    InstallApplication(_application, machine.engine, machine.platform);
    _application.Start();
    _application.Get<shell::DefinitionsHolder>().Load(machine.platform.documents);
    _application.Get<persistence::PlayerProfileService>().LoadOrCreateLocalProfileAsync();
    machine.engine.background.Finish();
    EndFrame();

    auto& saves = _application.Get<persistence::SerializationService>();
    saves.AddLocation(std::to_string(level), false);
    saves.SetLocationToLoad(std::to_string(level));
    _application.Get<world::EcsWorlds>().InitializeGameWorlds();
    _levels = &_application.Get<app::LevelScopes>();
    _levels->OpenValley("Valley");
    _levels->OpenGame("Game");
    auto& runner = Get<world::EcsRunner>();
    runner.Initialise();
    runner.SetAvailable(true);
}

Town::~Town() {
    machine.engine.background.Finish();
    EndFrame();
}

world::GameWorld& Town::Game() { return Get<world::GameWorld>(); }

void Town::Play(double seconds, float frame) {
    for (double left = seconds; left > 0; left -= frame) {
        _application.Tick(frame);
        machine.engine.clock.Step(frame);
        _application.LateTick(frame);
        EndFrame();
    }
}

}  // namespace play
